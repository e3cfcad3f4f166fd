#pragma once

#include "hud/buttons/MobileHudAnimatedButton.h"

namespace fern {

// Asks the publisher for its window of other games, and keeps busy until there is an answer.
class MobileMoreGamesButton : public MobileHudAnimatedButton {
public:
    MobileMoreGamesButton();

    void reloadTextures() override;

private:
    void ask();
    void onAnimationFinished() override;
    void onOutcome(platform::Event& outcome);
    void stopWaiting();

    bool isWaiting_ = false;
};

}  // namespace fern
