#include "friends/picker/SingleFriendSlot.h"

#include "friends/MobileUserNameTextField.h"
#include "gui/widgets/Widgets.h"

namespace fern {

SingleFriendSlot::SingleFriendSlot(const Value& user)
    : uid(user["uid"].toText()), isSocialFriend(user.has("first_name")),
      name_(isSocialFriend ? user["first_name"].toText() + " " + user["last_name"].toText() : user["name"].toText()) {}

SingleFriendSlot::~SingleFriendSlot() = default;

void SingleFriendSlot::build() {
    addImage("picker_card")->addListener("touchTap", bind(this, [this] { tapped.dispatch(); }));
    selection_ = addGroup();
    selection_->addImage("picker_card_selected");
    selection_->addImage("thick_green_ipad", {-100, -4, 0.75});
    selection_->setMouseEnabled(false);
    selection_->setVisible(isSelected_);
    MobileUserNameTextField::addName(*this, "hint_2", {-70, -30, 196, 60}, name_);
}

void SingleFriendSlot::release() {
    selection_ = nullptr;
    BaseSlot::release();
}

void SingleFriendSlot::setSelected(bool selected) {
    isSelected_ = selected;
    if (selection_) selection_->setVisible(selected);
}

}  // namespace fern
