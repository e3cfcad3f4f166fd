#pragma once

#include <string>

#include "characters/land/EnemiesFormation.h"
#include "characters/land/LandArea.h"

namespace fern {

class ExpansionView;

// One piece of land. It lies under fog, can be bought once it touches the village, is guarded then, and becomes part of
// the village when the server says that the guards are gone.
class SingleExpansion : public Object {
public:
    enum State { EXPANSION_STATE_NOT_BOUGHT, EXPANSION_STATE_BOUGHT, EXPANSION_STATE_UNLOCKED };
    struct StateData {
        int hp = 0;  // of its guards, from 0 to `maxHp`
        int maxHp = 0;
        std::int64_t refill = 0;  // server time of the last change of `hp`; 0 for none
    };
    static constexpr std::string_view NEIGHBOURS_LOCKED = "neighbours_locked";

    explicit SingleExpansion(const Value& row);
    ~SingleExpansion() override;

    const std::string id;
    const Value data;  // its row
    const LandArea area;
    Ref<EnemiesFormation> enemyFormation;  // while it is guarded

    // --- State

    bool isBought() const { return state_ == EXPANSION_STATE_BOUGHT; }
    bool isUnlocked() const { return state_ == EXPANSION_STATE_UNLOCKED; }
    const StateData& expStateData() const { return expStateData_; }
    Value getLockObj() const;    // why it cannot be bought, as {type, value, lock_type}, or nothing
    bool isUnderClouds() const;  // else one sees what stands there

    void resetState() { state_ = EXPANSION_STATE_NOT_BOUGHT; }
    void setupState(int hp, int maxHp, std::int64_t refill, bool inTutorVillage = false);
    void onBought(const Value& message);
    void updateState(const Value& message);
    void onUnlocked();  // the guards go at once, the rest when the quests hear of it

    // --- On the map

    void applyState() { isUnlocked() ? hide() : show(); }
    void show();
    void hide();
    void destroy();  // only the guards: the rest goes with the layers

    Ref<lumencore::Node> getNode() const;  // empty while it is hidden
    Point getAnchor() const { return {double(area.left), double(area.top)}; }
    bool hasTileBelongToExpansion(const Tile& tile) const { return area.holds(tile); }
    Ref<Tile> getWalkableEdgeTile() const;  // from where it is fought; empty when there is none

    // --- Taps

    void performExpansionAction();
    bool hasBeenPointed() const;
    void enable() const { setTouchEnabled(true); }
    void disable() const { setTouchEnabled(false); }

private:
    bool isOpaque() const;
    void listenToLocks(bool listens);
    void updatePreview();
    void showEnemies();
    void checkUnlockment(const std::string& unlockedId);
    void removeView();
    void setTouchEnabled(bool enabled) const;
    void openWindow() const;

    State state_ = EXPANSION_STATE_NOT_BOUGHT;
    StateData expStateData_;
    Ref<ExpansionView> view_;
};

}  // namespace fern
