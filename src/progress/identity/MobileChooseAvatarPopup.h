#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// He or she. A new player cannot leave it without a choice, and with that the tutorial begins.
class MobileChooseAvatarPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    MobileChooseAvatarPopup();
    ~MobileChooseAvatarPopup() override;

private:
    struct Avatar {
        std::string id;
        int facing;  // -1: mirrored
        Ref<GUIImage> shadow, figure;
    };

    void addAvatar(const std::string& id, int x, int facing);
    Ref<GUIImage> addAnswer(const char* id, const char* picture, const Place& place, const Callback<>& tapped);
    void pick(const std::string& id);  // empty for nobody
    void confirm();
    void onBackKey();

    std::vector<Avatar> avatars_;
    Ref<GUITextField> text_;
    Ref<GUIImage> confirmButton_, cancelButton_;
    std::string picked_;
};

}  // namespace fern
