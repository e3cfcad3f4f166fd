/*
 * Shows the guards of a piece of land as tiers of figures that follow one number, the damage
 * counted by the fight component. Each tier has a threshold; computeTier turns the damage into the
 * index of the front tier, and moveFrontTo adds or takes away figures until they match it. Lost
 * health, regained health and a sync with the server all go through these two. Beaten figures
 * first wait in toRelease_ and run away when no step is queued or a step is cancelled.
 */
#include "characters/land/EnemiesFormation.h"

#include <algorithm>

#include "characters/heroes/HeroState.h"
#include "characters/land/SingleExpansion.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/magic/BoostManager.h"
#include "gui/widgets/GUIFloatingText.h"
#include "hud/ribbons/HudRibbon.h"
#include "media/Clips.h"
#include "media/Layers.h"
#include "platform/base/Numbers.h"
#include "world/map/TransformationUtil.h"

namespace fern {

using lumencore::Clip;
using lumencore::Node;

namespace {

constexpr int recoveredText = 6736;

Value enemyOf(const Value& entry) { return G::cnt->getData(Tables::ENEMY, entry[0]); }

}  // namespace

EnemiesFormation::EnemiesFormation(SingleExpansion& land) : expansion(&land), row_(land.data), node_(land.getNode()) {
    fightCost = row_["cost_per_hit"];
    // The sum is not reset between tiers, so each threshold includes the tiers before it: healths
    // of 3, 2, 0 and 4 give 3, 5, 5 and 9. An empty tier is passed together with the one before.
    std::int64_t health = 0;
    for (std::size_t i = 0; i < tiers_.size(); ++i) {
        tiers_[i].entries = row_["tier" + std::to_string(i + 1)];
        for (const Value& entry : tiers_[i].entries.items()) health += enemyOf(entry)["max_health"].toUnsigned();
        tiers_[i].healthStep = cutToInt(health);
    }

    // The component must exist before the front is computed and figures are added, since both ask
    // it about the fight.
    fightComponent = make<ExpansionFightComponent>(*this, row_["refill_time"].toInt());
    fightComponent->stepCancelled.add(bind(this, &EnemiesFormation::releaseEnemies));
    fightComponent->commandCompleted.add(bind(this, &EnemiesFormation::onHealthLost));
    fightComponent->healthRefilled.add(bind(this, &EnemiesFormation::onHealthRestore));

    // When the server counts more health than the tiers have, all of them stand: somebody has to be there to be fought.
    const int front = computeTier();
    // The front starts beyond the last tier, so moving it down creates the figures. With
    // thresholds 3, 5, 5 and 9, a damage of 4 gives front 1, and tiers 3, 2 and 1 are filled while
    // tier 0 stays empty.
    if (front < currentTier_)
        moveFrontTo(front);
    else
        for (Tier& tier : tiers_) addFigures(tier);
}

EnemiesFormation::~EnemiesFormation() = default;

void EnemiesFormation::destroy() {
    fightComponent->destroy();
    // The figures are children of the object layer and not of this node, so they have to be
    // detached one by one.
    for (const Ref<Node>& figure : std::exchange(toRelease_, {})) figure->detachFromParent();
    for (Tier& tier : tiers_)
        for (const Ref<Node>& figure : std::exchange(tier.figures, {})) figure->detachFromParent();
    // Announced last, when the fight has ended and the figures are off the map.
    announceDestruction();
}

// --- Tiers

int EnemiesFormation::computeTier() const {
    // The count serves as an index because thresholds do not fall from one tier to the next.
    // Damage equal to a threshold already passes it.
    return int(std::ranges::count_if(tiers_, [&](const Tier& tier) { return damage() >= tier.healthStep; }));
}

void EnemiesFormation::moveFrontTo(int tier) {
    while (currentTier_ < tier)
        for (const Ref<Node>& figure : std::exchange(tiers_[std::size_t(currentTier_++)].figures, {}))
            toRelease_.push_back(figure);
    while (currentTier_ > tier) addFigures(tiers_[std::size_t(--currentTier_)]);
    // With steps still queued, the beaten stay until a later call finds the queue empty or a step
    // is cancelled.
    if (fightComponent->multistepComponent->stepQueue.empty()) releaseEnemies();
}

void EnemiesFormation::addFigures(Tier& tier) {
    // A tier can have its figures already, as when the constructor put up all of them with the
    // front left beyond the last. Without this check they would be doubled.
    if (!tier.figures.empty()) return;
    const LandArea area(row_);
    for (const Value& entry : tier.entries.items()) {
        const Value& offset = entry[1];
        // The offset lists the column first and counts from the land's corner: [2, 3] on land with
        // top 10 and left 20 means row 13, column 22.
        const Point place = TransformationUtil::tileCoordsToWorld(
            {.row = area.top + offset[1].toInt(), .column = area.left + offset[0].toInt()});
        const Ref<Clip> clip = Clips::make(enemyOf(entry)["symbol_id"].toText());
        clip->playAnimation(HeroState::ENEMY_STAND);

        const Ref<Node> figure = tier.figures.emplace_back(make<Node>());
        figure->addRenderable(clip);
        figure->setPosition(place.x, place.y);
        figure->setScaleX(offset[2].toInt() < 0 ? -1 : 1);
        // A tier that comes back during a step starts hidden, like the fighters in the cloud.
        figure->setVisible(!fightComponent->stepInProgress());
        figure->addListener("touchTap", bind(this, &EnemiesFormation::onClick));
        G::layers->object->addChild(figure);
    }
}

// The layer keeps them until they have run away.
void EnemiesFormation::releaseEnemies() {
    for (const Ref<Node>& figure : std::exchange(toRelease_, {})) {
        const auto clip = refCast<Clip>(figure->getRenderable(0));
        clip->playAnimation(HeroState::ESCAPE, 0, 1);
        // Bound to the figure and not to the formation, which has let go of it by now, so the
        // figure leaves the layer by itself.
        clip->addSingleTimeListener(Clip::ANIMATION_FINISHED, bind(figure, &Node::detachFromParent));
    }
}

std::vector<Ref<Node>> EnemiesFormation::figures() const {
    Nodes all;
    for (const Tier& tier : tiers_) all.insert(all.end(), tier.figures.begin(), tier.figures.end());
    return all;
}

void EnemiesFormation::setEnemiesVisibility(bool visible) {
    // The beaten who wait to run away are still on the layer, so they must be switched too.
    for (const Nodes& list : {figures(), toRelease_})
        for (const Ref<Node>& figure : list) figure->setVisible(visible);
}

// --- Health

void EnemiesFormation::onHealthLost() { moveFrontTo(computeTier()); }

void EnemiesFormation::onHealthRestore() {
    const LandArea area(row_);
    const Value cost = fightCost[0];
    const std::string icon = cost.isList() ? G::cnt->getData(Tables::RESOURCES, cost[0])["img"].toText() : "";
    GUIFloatingText::show(G::cnt->getLockit(recoveredText) + " +" + std::to_string(cost[1].toInt(1)),
                          TransformationUtil::tileCoordsToWorld({.row = area.top + 1, .column = area.left + 1}),
                          {.icon = icon});
    moveFrontTo(computeTier());
}

void EnemiesFormation::syncGUI() {
    fightComponent->syncData();
    // The damage was taken over just above, and computeTier reads it from the component. With no
    // health left in the land's state the figures stay as they are.
    if (expansion.lock()->expStateData().hp > 0) moveFrontTo(computeTier());
}

// --- Taps

void EnemiesFormation::onClick() {
    if (!takesTapsNow()) return;
    // The first tap opens the ribbon; a tap while it is open at this formation strikes.
    if (HudRibbon::isAtObject(this)) return performAction();
    HudRibbon::createExpansionRibbon(
        this, G::boostMgr->getAvailableBoosts({this}, getBoostActionName(), fightComponent->healthLeft()));
}

void EnemiesFormation::performAction(const Value& boostData) { fightComponent->queueAction(boostData); }

bool EnemiesFormation::hasBeenPointed() const {
    return std::ranges::any_of(figures(), isUnderPointer) || expansion.lock()->hasBeenPointed();
}

Ref<Tile> EnemiesFormation::getTile() const { return expansion.lock()->getWalkableEdgeTile(); }

Point EnemiesFormation::getPosition() const {
    // Land without a walkable tile at its edge answers with its own middle.
    const Ref<Tile> tile = getTile();
    return tile ? tile->transformedCenter : LandArea(row_).middle();
}

}  // namespace fern
