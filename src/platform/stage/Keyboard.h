#pragma once

#include <string_view>

#include "platform/stage/InputEvents.h"

namespace fern::platform {

class TextField;

// Changes a text field as its user types. The application calls it for the field that has the focus, after the events
// of the key were sent and unless a listener prevented their default action.
class Keyboard {
public:
    static void type(TextField& field, std::string_view text);
    // Keys that move or delete: backspace, delete, arrows, home, end; with the control key A selects all.
    static void press(TextField& field, const KeyEvent& key);
    // What an input method is still working on: shown at the caret, part of the text only once it is typed.
    static void compose(TextField& field, std::string_view text);

private:
    static void replaceSelection(TextField& field, std::string_view text);
};

}  // namespace fern::platform
