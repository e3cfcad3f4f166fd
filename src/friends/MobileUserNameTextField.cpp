/*
 * Writes a player's name as one line of text and replaces it when the record behind it has been
 * filled. The constructor calls write() once, and the record's callback calls it again if the name
 * was not there yet. Each run throws the old text away and adds a new one through addName.
 */
#include "friends/MobileUserNameTextField.h"

#include "core/G.h"
#include "economy/Player.h"
#include "gui/widgets/IText.h"
#include "platform/base/Utf.h"
#include "social/neighbours/FriendData.h"

namespace fern {

MobileUserNameTextField::MobileUserNameTextField(const Ref<FriendData>& friendData, std::string_view style,
                                                 double width, double height, bool toUpperCase, int hAlign)
    : friendData_(friendData), style_(style), size_{width, height}, toUpperCase_(toUpperCase), hAlign_(hAlign) {
    write();
    // A record that is filled already is written just once, without a callback.
    if (friendData && !friendData->isNameAndAvatarFilled())
        friendData->callWhenNameAndAvatarFilled(bind(this, &MobileUserNameTextField::write));
}

MobileUserNameTextField::~MobileUserNameTextField() = default;

// As a parameter, in which no marker counts.
Ref<IText> MobileUserNameTextField::addName(GUIContainer& parent, std::string_view style, const TextBox& box,
                                            std::string_view name, int hAlign) {
    return parent.addForeignText(style, box, "%p{1}",
                                 {.parameters = {name}, .hAlign = hAlign, .vAlign = IText::MIDDLE, .multiline = false});
}

void MobileUserNameTextField::write() {
    // The record is shared and may be filled after this field has been disposed of.
    if (isDisposed()) return;
    const std::string name = friendData_ ? friendData_->firstName() : G::player->getPlayerNick();
    removeAllChildren(true);
    addName(*this, style_, {0, 0, size_.x, size_.y}, toUpperCase_ ? toUpper(name) : name, hAlign_);
}

}  // namespace fern
