#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class ComboStar;
class GachaDrawAnimation;
class MobileGachaPopup;
class Stonehenge;
class StonehengeAnim;

// Where draws are made. Between draws it follows the circle, which is charged or empty:
//
//     charged, empty -> stopping (the reel slows down) -> rewardToClaim -> charged, empty (the reward flies)
class MobileStonehengeSlot : public GUIContainer {
public:
    MobileStonehengeSlot(const Ref<Stonehenge>& circle, MobileGachaPopup& window, double width);
    ~MobileStonehengeSlot() override;

    void rewardDrawn(const Value& reward);
    void cancelDraw();  // the server has drawn nothing
    void dispose() override;

private:
    enum class State { charged, empty, stopping, rewardToClaim };

    void enter(State state);
    void followCircle();
    void onBuildingStateChanged();
    void showCountdown();
    void userTriggered();

    void setupDrawAnim();
    void showGlowAtNextMenhir();
    void stopSpinning();
    void reveal();
    void collectReward();
    void pickUpCompleted(const Ref<GachaDrawAnimation>& reel);
    Point placeOfCounter() const;

    const Ref<Stonehenge> circle_;
    MobileGachaPopup& window_;  // its parent
    State currentState_ = State::empty;
    Value lastReward_;
    int lastDisplayedGlow_ = -1;

    Ref<GUITextField> topText_, timeLeftText_;
    Ref<StonehengeAnim> stonehengeAnim_;
    Ref<ComboStar> comboStar_;
    Ref<GUIButton> drawBtn_;
    Ref<GachaDrawAnimation> gachaDrawAnim_;  // none while the last one flies
};

}  // namespace fern
