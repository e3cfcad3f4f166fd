#pragma once

#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "platform/device/Device.h"

namespace fern {

// Questions in the operating system's own dialog boxes, one at a time. Reloads leave them alone.
class NativeDialogManager : public Object {
public:
    using Answer = Callback<const std::string&>;  // the label that was chosen

    NativeDialogManager();

    // False without a title, a message or a label. A dialog may wait until no window is open, and may come back until
    // it is answered.
    bool addDialog(bool waitForPopups, std::string_view title, std::string_view message,
                   std::vector<std::string> buttons, std::string_view cancel = {}, const Answer& callback = {},
                   bool isUserAnswerRequired = false);

    // Asks who has played for a while to rate the game: at most once a day, and never again once they did.
    void showRateDialogIfAvailable();

private:
    struct DialogData {
        std::string title;
        std::string message;
        std::vector<std::string> buttons;
        std::string cancel;
        Answer callback;
        bool waitForPopups;
        bool isUserAnswerRequired;
    };

    bool isHeldBack(const DialogData& dialog) const;
    void showNext();
    void show();
    void open();
    void onStatus(platform::StatusEvent& event);
    void onNothingOpened();
    void onRateAnswer(const std::string& answer);

    std::deque<DialogData> queue_;  // the first is on screen, or comes next
    bool pending_ = false;
};

}  // namespace fern
