#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class FriendData;

// A player's first name, in a box from the origin on. It is written anew when the social network has told it.
class MobileUserNameTextField : public GUIContainer {
public:
    // Without a record it is the player's own nick.
    MobileUserNameTextField(const Ref<FriendData>& friendData, std::string_view style, double width, double height,
                            bool toUpperCase = false, int hAlign = TextOptions().hAlign);
    ~MobileUserNameTextField() override;

    // Any name that a player has chosen, letter for letter on one line.
    static Ref<IText> addName(GUIContainer& parent, std::string_view style, const TextBox& box, std::string_view name,
                              int hAlign = TextOptions().hAlign);

private:
    void write();

    const Ref<FriendData> friendData_;
    const std::string style_;
    const Point size_;
    const bool toUpperCase_;
    const int hAlign_;
};

}  // namespace fern
