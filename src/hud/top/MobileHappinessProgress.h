#pragma once

#include "hud/top/MobileProgressBoard.h"

namespace fern {

class GUIProgressBar;

// The board that shows how far happiness is from allowing another building. Every change brings it down.
class MobileHappinessProgress : public MobileProgressBoard {
public:
    explicit MobileHappinessProgress(const Ref<MobileProgressBoard>& xpBoard);  // the board of experience goes first
    ~MobileHappinessProgress() override;

    void update() override;

private:
    const Ref<MobileProgressBoard> xpBoard_;
    Ref<GUIProgressBar> bar_;
    int lastHappiness_ = 0;
};

}  // namespace fern
