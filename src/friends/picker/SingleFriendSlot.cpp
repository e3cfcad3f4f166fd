/*
 * Draws a tappable card in one of two forms: a tall one with face and name, or, when the uid is
 * empty, a wide one with an icon. The selection lives in isSelected_, apart from the picture of
 * it, so it outlasts release and the next build restores it.
 */
#include "friends/picker/SingleFriendSlot.h"

#include "core/Config.h"
#include "friends/FriendParts.h"
#include "friends/MobileUserNameTextField.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

// A user with a first_name counts as a social friend. name_ reads isSocialFriend, so that member
// has to be declared before it.
SingleFriendSlot::SingleFriendSlot(const Value& user, Point size)
    : uid(user["uid"].toText()), isSocialFriend(user.has("first_name")),
      name_(isSocialFriend ? user["first_name"].toText() + " " + user["last_name"].toText() : user["name"].toText()),
      size_(size) {}

SingleFriendSlot::~SingleFriendSlot() = default;

void SingleFriendSlot::build() {
    const Rectangle area{-size_.x / 2, -size_.y / 2, size_.x, size_.y};
    addStretched(*this, "card", area)->addListener("touchTap", bind(this, [this] { tapped.dispatch(); }));
    const Ref<GUIContainer> face = addGroup();
    face->setMouseEnabled(false);
    if (uid.empty()) {
        face->addImage("icon_friends", {area.x + 56, 0, 0.66});
        MobileUserNameTextField::addName(*this, "ink", {area.x + 110, -30, size_.x - 220, 60}, name_);
    } else {
        const std::string playerId = isSocialFriend ? Config::convertToPortalPartner(uid) : uid;
        FriendParts::addFramedAvatar(*face, playerId, {0, area.y + 96, 1.4});
        // A long name takes two lines.
        addForeignText("ink_small", {area.x + 8, area.y + 178, size_.x - 16, 54}, "%p{1}",
                       {.parameters = {name_}, .vAlign = IText::MIDDLE});
    }
    // A wide card of 866 by 76 has its tick at x 385, a face card 300 high has it at y 106.
    const Point tick = uid.empty() ? Point{area.right() - 48, 0} : Point{0, area.bottom() - 44};
    face->addImage("tick_off", tick);
    selection_ = addGroup();
    addStretched(*selection_, "picker_selected", area);
    selection_->addImage("tick_on", tick);
    // It covers the card, so taps must pass through it.
    selection_->setMouseEnabled(false);
    selection_->setVisible(isSelected_);
}

void SingleFriendSlot::release() {
    // setSelected checks this pointer, so a choice made while there is no content is just
    // remembered.
    selection_ = nullptr;
    BaseSlot::release();
}

void SingleFriendSlot::setSelected(bool selected) {
    isSelected_ = selected;
    if (selection_) selection_->setVisible(selected);
}

}  // namespace fern
