#pragma once

#include <string>
#include <vector>

#include "platform/stage/Sprite.h"

namespace fern::platform {

class Stage;

// The picture of a dialog: a paper board with buttons in the middle of the stage. Nothing below it feels a finger.
class DialogBox : public Sprite {
public:
    Signal<int> answered;  // the number of the button
    Signal<> dismissed;    // a box without buttons is tapped away

    // The last label is the other way out when `lastCancels`.
    DialogBox(const Stage& stage, const std::string& title, const std::string& message,
              const std::vector<std::string>& labels, bool lastCancels);

private:
    double addButtons(Container& board, double top, const std::vector<std::string>& labels, bool lastCancels);
    void stayOnTop();
};

}  // namespace fern::platform
