#pragma once

#include <array>
#include <vector>

#include "characters/enemies/Opponent.h"
#include "characters/land/ExpansionFightComponent.h"

namespace fern {

class SingleExpansion;

// The guards of bought land: up to four tiers of figures that share one health. A tier runs away when the damage has
// passed its share, and is back when the health is.
class EnemiesFormation : public Opponent {
public:
    explicit EnemiesFormation(SingleExpansion& land);  // from its state as it is now
    ~EnemiesFormation() override;

    const WeakRef<SingleExpansion> expansion;
    Ref<ExpansionFightComponent> fightComponent;

    void onClick();
    void performAction(const Value& boostData = {}) override;
    void syncGUI();  // after the server has changed the land's state
    void setEnemiesVisibility(bool visible);
    std::vector<Ref<lumencore::Node>> figures() const override;  // that stand, the front tier first
    void destroy();

    static std::string_view getBoostActionName() { return "attack_formation"; }
    std::string getActionName() const override { return "attack_enemy_formation"; }
    std::string getId() const override { return row_["id"].toText(); }
    Value getUId() const override { return row_["id"]; }
    const Ref<lumencore::Node>& getNode() const override { return node_; }
    int getGuiX() const override { return node_->x(); }
    int getGuiY() const override { return node_->y(); }
    Ref<Tile> getTile() const override;  // from where it is fought, if there is such a tile
    Point getPosition() const override;
    bool hasBeenPointed() const override;

private:
    using Nodes = std::vector<Ref<lumencore::Node>>;
    struct Tier {
        Value entries;       // [enemy, [column, row, orientation]]
        int healthStep = 0;  // the damage at which it is passed
        Nodes figures = {};  // empty once the tier is passed
    };

    int damage() const { return fightComponent->multistepComponent->currentStep; }
    int computeTier() const;  // the one in which the damage falls; the number of tiers beyond the last
    void moveFrontTo(int tier);
    void addFigures(Tier& tier);
    void releaseEnemies();
    void onHealthLost();
    void onHealthRestore();

    const Value row_;
    const Ref<lumencore::Node> node_;
    std::array<Tier, 4> tiers_;
    int currentTier_ = int(tiers_.size());
    Nodes toRelease_;  // beaten, and waiting for the player's last queued step
};

}  // namespace fern
