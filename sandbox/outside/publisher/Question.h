#pragma once

#include <string>

#include "platform/stage/InputEvents.h"

namespace fern::platform {
class DialogBox;
}

namespace fern::sandbox {

// A service's own question to the player, above the game and apart from the game's dialogs. The back key says no. When
// the game is closed meanwhile, it is never answered.
class Question : public Object {
public:
    Question();
    ~Question() override;

    void ask(const std::string& title, const std::string& text, const std::string& yesLabel, Callback<bool> answered);
    bool isOpen() const;
    void answer(bool yes);

private:
    void onKey(platform::KeyEvent& key);

    WeakRef<platform::DialogBox> box_;  // the stage keeps it
    Callback<bool> answered_;
};

}  // namespace fern::sandbox
