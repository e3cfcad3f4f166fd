#pragma once

#include <string>

#include "buildings/decorations/DecoBehaviour.h"

namespace fern {

// A box that the hero opens once. When it has sprung open and the server has said what is inside, that decoration takes
// its place.
class DecoGiftBoxBehaviour : public DecoBehaviour {
public:
    explicit DecoGiftBoxBehaviour(Decoration& owner);

    void performAction(const Value& boostData) override;
    void setIndicator() override;
    bool isPlayersActionAvailable() const override { return true; }
    bool canBeMoved() const override { return !isOpened_; }  // the answer names the tile where it was opened
    void handleData(const Value& data) override;

private:
    void open();
    void onClipCompleted();
    void addSnow();
    void trySwap();

    bool isOpened_ = false;
    bool isClipCompleted_ = false;
    std::string rewardId_;  // empty until the server has named it
};

}  // namespace fern
