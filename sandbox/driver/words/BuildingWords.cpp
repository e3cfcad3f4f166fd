#include "buildings/production/CraftingBehaviour.h"
#include "buildings/production/HeroProduction.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/collections/CollectionsManager.h"
#include "economy/Player.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "sandbox/driver/Places.h"
#include "sandbox/driver/Words.h"

namespace fern::sandbox {

namespace {

// Of the first building with this id that has one of this class.
template<class Behaviour>
Ref<Behaviour> behaviourOf(std::string_view id) {
    for (const Ref<WorldObject>& object : objectsOnMap())
        if (const auto building = refCast<Building>(object); building && building->id == id)
            if (const auto behaviour = refCast<Behaviour>(building->buildingBehaviour)) return behaviour;
    throw Error("No \"" + std::string(id) + "\" on the map can do that.");
}

// --- What the buttons of windows do

void craft(Playground&, Line& line) {
    const auto workshop = behaviourOf<CraftingBehaviour>(line.takeWord("a workshop"));
    workshop->startCrafting(line.takeWord("a recipe"));
}

void startJob(Playground&, Line& line) {
    const Value job = G::cnt->getData(Tables::HERO_PRODUCTION, line.takeWord("a job"));
    const Ref<HeroProduction> production = HeroProduction::ofHero(job["hero"].text());
    if (!production || !production->isIdle() || !G::player->checkAndCharge(job["cost"]))
        throw Error("The job cannot be started.");
    production->startProduction(job["id"].toText());
}

void tradeIn(Playground&, Line& line) { G::collectionsManager->tradeInCollection(line.takeWord("a collection")); }

// "bakery=tooltip_bread", or "bakery=" for none
bool showsSign(Playground&, std::string_view detail) {
    const std::size_t equals = detail.find('=');
    if (equals == detail.npos) throw Error("Ask for ID=SIGN.");
    const auto& sign = behaviourOf<IBuildingBehaviour>(detail.substr(0, equals))->getOwner()->hudIndicator;
    return (sign->visible() ? sign->getName() : "") == detail.substr(equals + 1);
}

}  // namespace

extern const Words buildingWords = {
    .lines = {{"craft", craft}, {"job", startJob}, {"trade-in", tradeIn}},
    .states = {{"sign", showsSign}},
};

}  // namespace fern::sandbox
