/*
 * Creates decorations from a save, from the shop or as a preview, and follows each one from
 * placement to removal. The table row decides both the class, plain or joined up, and the
 * behaviour that taps are passed to. That behaviour is made in created, so whatever uses it has to
 * come later. Every way into the village reports to the building manager, and leaveVillage takes
 * the report back.
 */
#include "buildings/decorations/Decoration.h"

#include "buildings/decorations/DecoDropBehaviour.h"
#include "buildings/decorations/DecoGiftBoxBehaviour.h"
#include "buildings/decorations/DecoSetNameBehaviour.h"
#include "buildings/decorations/SequentialDecoration.h"
#include "buildings/Look.h"
#include "buildings/Purchase.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/village/BuildingManager.h"
#include "media/SoundEffectManager.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/effects/AnimationFx.h"
#include "world/GameState.h"
#include "world/map/BuildingsUtil.h"
#include "world/placement/BuyPlacement.h"

namespace fern {

namespace {

Ref<Decoration> makeDecoration(const std::string& id) {
    const Value row = G::cnt->getData(Tables::DECORATIONS, id);
    // A row with a joint gets the class whose pieces connect to their neighbours.
    if (jointOf(row) != Joint::none) return make<SequentialDecoration>(row);
    return make<Decoration>(row);
}

// A visitor can only walk there.
Ref<DecoBehaviour> makeBehaviour(Decoration& decoration) {
    const std::string_view name = G::stateMgr->isInFriendMode() ? "default" : decoration.data["behaviour"][0].text();
    if (name == "set_name") return make<DecoSetNameBehaviour>(decoration);
    if (name == "drop") return make<DecoDropBehaviour>(decoration);
    if (name == "gift_box") return make<DecoGiftBoxBehaviour>(decoration);
    // Any name not matched above, "default" included, gets the plain walk.
    return make<DecoBehaviour>(decoration);
}

}  // namespace

Decoration::Decoration(const Value& row) : animationFx_(make<AnimationFx>()) {
    data = row;
    id = row["id"].toText();
    setClip(Look{row["symbol_id"].toText(), joinedAnimation(jointOf(row), {})}.clip(0));
}

Decoration::~Decoration() = default;

void Decoration::created() {
    WorldObject::created();
    G::bldgsUtil->addWorldObjectToDictionary(this);
    behaviour_ = makeBehaviour(*this);
    // The effects are attached to the clip, so they wait until it has loaded.
    getClip()->callAfterLoad(bind(this, &Decoration::startEffects));
    setupIndicator();
}

void Decoration::startEffects() {
    // The decoration may have been destroyed while its clip was loading.
    if (destroyed()) return;
    animationFx_->setParent(node, getClip());
    animationFx_->enable();
}

Ref<WorldObject> Decoration::createFromSaved(int column, int row, const Value& objectInfo) {
    const Ref<Decoration> decoration = makeDecoration(objectInfo["id"].toText());
    decoration->setStateFromSaved(column, row, objectInfo);
    return decoration;
}

Ref<WorldObject> Decoration::createNew(const std::string& id, const Ref<AbstractPlacementBehaviour>& placement) {
    const Ref<Decoration> decoration = makeDecoration(id);
    decoration->startMove(placement);
    return decoration;
}

void Decoration::createForBuyPlacement(const std::string& id) {
    createNew(id, Purchase::placementFor(id, BuyPlacementTypes::DECORATION));
}

Ref<lumencore::Node> Decoration::getPreviewNode(const Value& state, int) {
    const Value row = G::cnt->getData(Tables::DECORATIONS, state["id"]);
    const TileCoords tile{state["row"].toInt(), state["col"].toInt()};
    return Look{row["symbol_id"].toText(), SequentialDecoration::previewAnimation(jointOf(row), tile)}.preview();
}

void Decoration::performAction(const Value& boostData) {
    // Outside move mode a tap belongs to the behaviour. In move mode the behaviour can still
    // refuse, as a gift box does once it is opened.
    if (!G::stateMgr->isInMoveMode()) return behaviour_->performAction(boostData);
    if (behaviour_->canBeMoved()) startMovePlaced();
}

// --- Coming and going

void Decoration::setStateFromSaved(int column, int row, const Value&) {
    G::bldgMgr->decorationPlaced(*this);
    addToMap(column, row);
    // The indicator comes last, because behaviour_ is null until created has run.
    behaviour_->setIndicator();
}

void Decoration::onPlacedFromStash(const TileCoords& anchor) {
    G::bldgMgr->decorationPlaced(*this);
    WorldObject::onPlacedFromStash(anchor);
    behaviour_->setIndicator();
}

// Unlike a decoration from a save or the stash, a bought one also counts for quests: once as a
// purchase, and once with its happiness reward as the amount gained.
void Decoration::onBought(const TileCoords& anchor, const std::string& command) {
    WorldObject::onBought(anchor, command);
    G::bldgMgr->decorationPlaced(*this);
    behaviour_->setIndicator();
    G::questReqDispatcher->update(QuestRequirementType::BUY_DECORATION, id);
    G::questReqDispatcher->update(QuestRequirementType::SPECIAL_ACTION, "gain_happiness",
                                  data["happiness_reward"].toInt());
    G::sndEffectMgr->playEffect("put_foundation");
    Purchase::goOnAfter(*this, BuyPlacementTypes::DECORATION);
}

Value Decoration::createStashDataObject() const { return stashRecord(Tables::STASH_DECORATIONS, Tables::DECORATIONS); }

// What was not bought after all must not count towards a limit.
void Decoration::removeFromLayer() {
    // A decoration can leave its layer without being destroyed, so the effects and the dictionary
    // entry are dropped here as well as in destroy.
    animationFx_->disable();
    G::bldgsUtil->removeWorldObjectFromDictionary(this);
    WorldObject::removeFromLayer();
}

void Decoration::leaveVillage(Leaving how) {
    // This gives back the happiness that the decoration's row grants, and does so before the base
    // class takes the decoration away.
    G::bldgMgr->decorationRemoved(data["happiness_reward"].toInt());
    WorldObject::leaveVillage(how);
}

void Decoration::destroy() {
    // behaviour_ doubles as the mark of a living decoration. It is null before created and after
    // the first destroy, so a repeated or nested call returns here.
    if (!behaviour_) return;
    const Ref<Decoration> self = this;  // the register may hold the last reference
    // Cleared before the rest of the teardown, so that a call back into destroy from there stops
    // at the check above.
    behaviour_ = nullptr;
    animationFx_->disable();
    G::bldgsUtil->removeWorldObjectFromDictionary(this);
    WorldObject::destroy();
}

}  // namespace fern
