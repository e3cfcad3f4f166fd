#pragma once

#include <string_view>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

// The game mode, which says what a tap on the map means. It alone begins and ends one; windows, grid and touches
// follow. The bottom panel and what is in the player's hand listen to `changed`.
//
// While a friend's village stands no other mode begins, whoever asks: it would be taken for the player's own.
class GameState : public Object {
public:
    // Analytics knows them by their numbers. Nothing enters the modes for selling and storing: the ribbon does both.
    enum Mode {
        NORMAL_MODE = 0,
        BUILD_MODE = 1,  // something that was bought is being placed
        MOVE_MODE = 2,
        SELL_MODE = 3,
        STASH_MODE = 4,
        PLACE_FROM_STASH_MODE = 5,
        FRIEND_VISIT_MODE = 6,
        WAND_MODE = 9,
        PLANT_MODE = 12,
        PLANT_FROM_STASH_MODE = 13,
        FRIEND_VISIT_MARKERS = 14,  // the player is at home, and looks at the help that a friend has left
    };

    Signal<> changed;  // a listener may change the mode again

    Mode state() const { return state_; }
    Mode previousState() const { return previousState_; }
    const Value& extraStateInfo() const { return extraStateInfo_; }  // {cropId, price} while planting

    bool isInNormalMode() const { return state_ == NORMAL_MODE; }
    bool isInBuildMode() const { return state_ == BUILD_MODE; }
    bool isInMoveMode() const { return state_ == MOVE_MODE; }
    bool isInSellMode() const { return state_ == SELL_MODE; }
    bool isInStashMode() const { return state_ == STASH_MODE; }
    bool isInPlaceFromStashMode() const { return state_ == PLACE_FROM_STASH_MODE; }
    bool isInFriendMode() const { return state_ == FRIEND_VISIT_MODE; }  // see also `VisitManager::isAway`
    bool isInWandMode() const { return state_ == WAND_MODE; }
    bool isInPlantMode() const { return state_ == PLANT_MODE || isInPlantFromStashMode(); }
    bool isInPlantFromStashMode() const { return state_ == PLANT_FROM_STASH_MODE; }
    bool isInTutorial() const;

    int panelMode() const;      // the mode of the bottom panel that belongs to it, a `MobileMode::Id`
    bool allowsFights() const;  // enemies and guards take taps

    // --- Beginning one. Those that give an answer say whether the game is in that mode now.

    // Does nothing at all for the present mode. From planting it leads to the normal one, whichever is asked for.
    bool changeState(Mode mode, const Value& extraStateInfo = {});

    // Begin the mode first, and make the placement after: any change of mode ends it.
    bool activateBuildMode() { return begin(BUILD_MODE); }
    bool activatePlaceFromStashMode() { return begin(PLACE_FROM_STASH_MODE); }
    bool activateMoveMode();  // not during the tutorial, nor while it is locked

    bool activatePlantMode(std::string_view cropId, bool fromStash);  // again for another crop
    bool activateVisitMarkersMode() { return changeState(FRIEND_VISIT_MARKERS); }
    void activateFriendVisitMode();  // again for the next friend

    // --- Ending it

    void switchToNormalMode() { changeState(NORMAL_MODE); }
    void deactivateBuildMode() { switchToNormalMode(); }
    void deactivateVisitMarkersMode() { switchToNormalMode(); }
    void leaveVillage();  // ends any mode, even that of a visit: the way home and a reload need it

private:
    bool begin(Mode mode, const Value& extraStateInfo = {});
    void enter(Mode mode, const Value& extraStateInfo = {});

    Mode state_ = NORMAL_MODE;
    Mode previousState_ = NORMAL_MODE;
    Value extraStateInfo_;
};

}  // namespace fern
