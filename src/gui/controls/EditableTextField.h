#pragma once

#include <string>
#include <string_view>

#include "platform/base/Signal.h"
#include "platform/stage/Geometry.h"

namespace fern {

namespace platform {
class KeyEvent;
class Sprite;
class TextField;
}  // namespace platform
class MobilePopupWindow;

// Where the player types. It lies on the display list, above the whole scene, so its window has to destroy it:
//
//     name_ = listeners.own(EditableTextField::over(*this, "dog_name", {-100, 40, 200, 44}, bind(this,
//     &Kennel::rename)));
//
// A tap begins an edit. Enter or a touch elsewhere finishes it, Escape breaks it off.
class EditableTextField : public Object {
public:
    using Changed = Callback<const std::string&>;  // after every finished edit that has changed the text

    // The box begins at a place of the stage, and its sides are scaled.
    EditableTextField(std::string_view style, const Rectangle& box, Point scale, Changed changed = {});
    // The box is in the window's units. The field shows while the window stands and no other one covers it.
    static Ref<EditableTextField> over(MobilePopupWindow& window, std::string_view style, const Rectangle& box,
                                       Changed changed = {});
    ~EditableTextField() override;

    Signal<> textInput;  // the player types

    void setMaxChars(int count);  // limits typing only
    void allowSeveralLines();     // from the left; Enter then breaks the line
    void setText(std::string_view text);
    const std::string& getText() const;  // finished or not

    void destroy();  // what was typed counts

private:
    void leaveStage();
    void follow(const WeakRef<MobilePopupWindow>& window, Point place);
    void beginEditing();
    void onKey(platform::KeyEvent& key);
    void finishEditing();
    void leaveInputMode();

    const Ref<platform::Sprite> holder_;  // its unseen drawing catches the taps beside the text
    const Ref<platform::TextField> field_;
    const Changed changed_;
    std::string savedText_;
    bool hasSeveralLines_ = false;
    bool isEditing_ = false;
};

}  // namespace fern
