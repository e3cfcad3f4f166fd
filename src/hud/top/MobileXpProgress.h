#pragma once

#include "hud/top/MobileProgressBoard.h"

namespace fern {

// The board that says how much experience the next level still needs.
class MobileXpProgress : public MobileProgressBoard {
public:
    MobileXpProgress();
    ~MobileXpProgress() override;

    void update() override;

private:
    Ref<GUITextField> amount_;
};

}  // namespace fern
