/*
 * Grows a crop on a field by a state machine that runs from seeds to a grown plant and, after the
 * harvest, back to an empty field. The stages table gives each state its picture and the work that
 * the owner or a visitor can do there. A tap queues that work, its completion triggers the
 * machine, and onStateEntered() brings crop, action and icon into line with the new state. Sowing
 * goes round the transitions: plantCrop() pays, sets id and data and puts the machine straight
 * into SEEDS. The crop has a node of its own, beside the soil's, so its position and touches must
 * be kept in step by hand.
 */
#include "buildings/plants/CropField.h"

#include <algorithm>

#include "buildings/Look.h"
#include "buildings/Purchase.h"
#include "buildings/SavedTime.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/CostUtil.h"
#include "economy/GameUtil.h"
#include "gui/IndicatorIcon.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "lumencore/clips/ClipDataManager.h"
#include "lumencore/Device.h"
#include "lumencore/scene/NodeTouchEvent.h"
#include "media/Layers.h"
#include "media/SoundEffectManager.h"
#include "platform/stage/Stage.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/GameState.h"
#include "world/ObjectManager.h"
#include "world/placement/BuyPlacement.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

using lumencore::Node;

namespace {

constexpr int harvestingText = 117;
constexpr int cleaningText = 118;
constexpr int fertilizingText = 306;
constexpr int revivingText = 307;

constexpr const char* soilClip = "cropfield";

struct Action {
    std::string_view command = {};
    int labelText = 0;
};

// An empty Action means that there is no work in this state for that person, and a null sign that
// visitors see no icon.
struct Stage {
    std::string_view state;
    const char* animation;
    Action own;
    Action visitors;
    const char* visitorsSign;
};

constexpr Action harvest{WorldObjectCommandEnum::HARVEST_CROP, harvestingText},
    fertilize{WorldObjectCommandEnum::FERTILIZE_CROP, fertilizingText};
constexpr Stage stages[] = {
    {CropField::SEEDS, "1", {}, fertilize, IndicatorIcon::FERTILIZE},
    {CropField::SPROUT, "2", {}, fertilize, IndicatorIcon::FERTILIZE},
    {CropField::GROWN, "3", harvest, harvest, nullptr},
    {CropField::WITHERED,
     "4",
     {WorldObjectCommandEnum::CLEAN_WITHERED_CROP, cleaningText},
     {WorldObjectCommandEnum::REVIVE_CROP, revivingText},
     IndicatorIcon::REVIVE},
    {CropField::EMPTY, "", {}, {}, nullptr},
};

// There is no check for a missing row, so each state given to the machine needs one in the table.
const Stage& stageOf(std::string_view state) { return *std::ranges::find(stages, state, &Stage::state); }

// The row counts all times from the sowing.
struct Waits {
    // Turns times counted from the sowing into the length of each stage: 60, 300 and 900 become
    // waits of 60, 240 and 600 seconds.
    explicit Waits(const Value& crop)
        : sprouting(crop["sprout_time"].toUnsigned()), growing(between(crop["sprout_time"], crop["grow_time"])),
          withering(between(crop["grow_time"], crop["wither_time"])) {}

    static unsigned between(const Value& from, const Value& to) {
        // If the later time is the smaller one, the result is 0 instead of an unsigned wrap to a
        // huge wait: from 300 to 200 gives 200 - 200.
        return to.toUnsigned() - std::min(from.toUnsigned(), to.toUnsigned());
    }

    unsigned sprouting, growing, withering;
};

}  // namespace

CropField::CropField(const std::string& cropId) : Plant(Tables::CROPS, cropId) {
    setClip(Look{soilClip}.clip());
    tutorialInfiniteWaitState = SEEDS;
}

void CropField::created() {
    Plant::created();
    nodeModified.add(bind(this, &CropField::updateNode));
    // The machine has to exist before makeEvergreen() can mark one of its states. The first state
    // is entered last, when transitions and mark are ready.
    buildMachine();
    makeEvergreen();
    dfa->changeState(id == EMPTY ? EMPTY : SEEDS);
}

Ref<WorldObject> CropField::createFromSaved(int column, int row, const Value& saved) {
    const Ref<CropField> field = make<CropField>(saved["id"].toText());
    field->setFromSavedData(column, row, saved["state"]);
    return field;
}

Ref<WorldObject> CropField::createNew(const std::string& id, const Ref<AbstractPlacementBehaviour>& placement) {
    const Ref<CropField> field = make<CropField>(id);
    field->startMove(placement);
    return field;
}

Ref<Node> CropField::getPreviewNode(const Value& crop, int dt) {
    const Ref<Node> field = Look{soilClip}.preview();
    // An empty field shows bare soil, so its row is not needed.
    if (crop["id"] == EMPTY) return field;
    const Value row = G::cnt->getData(Tables::CROPS, crop["id"]);
    // With sprouting at 60 and growth at 300, a dt of 60 still shows seeds, 61 to 299 a sprout,
    // and 300 or more the grown crop. The preview never shows a withered one.
    const char* state = dt <= row["sprout_time"].toInt() ? SEEDS : dt < row["grow_time"].toInt() ? SPROUT : GROWN;
    field->addRenderable(Look{crop["id"].toText(), stageOf(state).animation}.foggyClip());
    return field;
}

void CropField::setFromSavedData(int column, int row, const Value& state) {
    addToMap(column, row);
    const Value& sown = state["plant_time"];
    // A sowing time of -1 stops the clock. Otherwise the machine, which created() has put into
    // SEEDS, is moved on by all the seconds since the sowing.
    dfa->advance(sown == -1 ? DFA::FREEZE : secondsSince(sown));
}

Ref<Node> CropField::getLayer() const { return G::layers->paths; }

// In the shape of the field, where the package has such a glow.
void CropField::addGlow(const std::string& glowType, int count) {
    const std::string ofField = glowType + "_field";
    addGlowAt({{}}, G::device->clipDataMgr->serves(ofField) ? ofField : glowType, count);
}

// --- Growing

void CropField::buildMachine() {
    setMachine(make<DFA>(std::vector<std::string>{SEEDS, SPROUT, GROWN, WITHERED, EMPTY}));
    Waits waits(data);
    // An empty field has no crop to take times from, so the waits are only placeholders until
    // plantCrop() sets the real ones through updateTimeout().
    if (id == EMPTY) waits.sprouting = waits.growing = waits.withering = DFA::DEFAULT_TIMEOUT;
    // Withering is allowed only while the parameters of GROWN lack the EVERGREEN mark, which
    // makeEvergreen() puts there.
    const Comparison canWither({{"name", EVERGREEN}}, "name", Comparison::NOT_IN,
                               {{"parameters", dfa->getStateParams(GROWN)}}, "parameters");

    // The transitions with a timeout of 0 wait for a trigger, so harvesting and cleaning need
    // somebody's work. No transition leads out of EMPTY. Fertilizing is a mark on SEEDS or SPROUT
    // and leaves the state as it is.
    dfa->addTransition(SPROUTING, SEEDS, SPROUT, waits.sprouting)
        .addTransition(GROWING, SPROUT, GROWN, waits.growing)
        .addTransition(COLLECTING, GROWN, EMPTY, 0)
        .addTransition(WITHERING, GROWN, WITHERED, waits.withering, canWither)
        .addTransition(CLEANING, WITHERED, EMPTY, 0)
        .addMetaTrigger(SEEDS, FERTILIZED, true)
        .addMetaTrigger(SPROUT, FERTILIZED, true);
    dfa->metaChanged.add(bind(this, &CropField::onMetaChanged));
}

void CropField::makeEvergreen() { dfa->getStateParams(GROWN).set(EVERGREEN, true); }

void CropField::advanceTime() {
    // The mark must be there before the base class lets time pass, or the crop could wither in
    // that step.
    makeEvergreen();
    Plant::advanceTime();
}

// What has sprouted meanwhile stays out.
void CropField::infiniteWait() {
    if (!isIn(SPROUT)) return Plant::infiniteWait();
    dfa->advance(DFA::FREEZE);
}

void CropField::onStateEntered() {
    const Stage& stage = stageOf(dfa->getCurrentState());
    const bool isVisit = G::stateMgr->isInFriendMode();
    if (isIn(EMPTY)) {
        removeCrop();
        // id and data always change together with the crop. From here on the field counts as the
        // row of the empty crop, so whoever needs the old id must read it before the state
        // changes.
        id = EMPTY;
        data = G::cnt->getData(Tables::CROPS, id);
        G::emptyFieldAmountChange.dispatch(1, this);
    } else {
        showCrop(stage.animation);
        G::emptyFieldAmountChange.dispatch(-1, this);
        if (isVisit || isIn(GROWN)) actionComponent->resetMultistepCounter();
    }
    updateAction();
    // The icon of the last state is hidden first, because the new state may have none to replace
    // it.
    hudIndicator->hide();
    if (isVisit && stage.visitorsSign) hudIndicator->show(stage.visitorsSign);
}

void CropField::onMetaChanged(const std::string&, const std::string& name) {
    // Fertilizing does not change the state, so onStateEntered() does not run and the icon has to
    // be hidden here.
    if (name == FERTILIZED) hudIndicator->hide();
}

// --- Work

void CropField::updateAction() {
    const Stage& stage = stageOf(dfa->getCurrentState());
    // The action depends on the mode as well as on the state, which is why onFriendAction() works
    // it out again before queueing.
    const Action& action = G::stateMgr->isInFriendMode() ? stage.visitors : stage.own;
    actionComponent->updateActionDataProperties(
        {{"worldObjectCommandType", action.command}, {"lockit", action.labelText}});
}

void CropField::onTapped(const Value& boostData) {
    // This test comes first so that a tap while sowing never opens the shop. On a field with a
    // crop, plantCrop() simply returns.
    if (G::stateMgr->isInPlantMode()) return plantCrop();
    if (isIn(EMPTY)) return openCropList();
    if (dfa->awaitsTrigger() && !getActionName().empty())
        actionComponent->queueAction(boostData);
    else
        attemptShowingStateChangeDialog();
}

void CropField::onFriendAction() {
    if (isIn(EMPTY)) return;
    playTapAnimation();
    updateAction();
    actionComponent->queueAction();
}

void CropField::onActionCompleted() {
    // The quests must hear of the work before the trigger: harvesting leads to EMPTY, where
    // onStateEntered() overwrites id, and the harvested crop would be lost.
    if (isIn(GROWN)) G::questReqDispatcher->update(QuestRequirementType::HARVEST_CROP, id);
    if ((isIn(SEEDS) || isIn(SPROUT)) && G::stateMgr->isInFriendMode())
        G::questReqDispatcher->update(QuestRequirementType::FERTILIZE_CROP, id);
    dfa->trigger();
}

// --- Sowing

// The crop that the player chooses there is sown here first.
void CropField::openCropList() {
    if (!G::stateMgr->isInNormalMode()) return;
    const Ref<MobilePopupWindow> shop =
        G::popwMgr->addPopup(PopupEnum::SHOP_POPUP, {getBackendType(), Tables::CROPS_SHOP, -1});
    if (!shop) return;
    // Choosing a crop changes the mode, and that change starts the sowing on this field. If the
    // shop closes without a choice, shopPopupClosed() takes the listener off again, so that a
    // later change of mode does not sow here.
    G::stateMgr->changed.addOnce(bind(this, &CropField::plantOnStateChanged));
    shop->removed.addOnce(bind(this, &CropField::shopPopupClosed));
}

// Waits for the next frame because plantCrop() may itself switch the mode, which should not happen
// while the listeners of the last switch are still being called.
void CropField::plantOnStateChanged() { G::enterFrame.addOnce(bind(this, &CropField::plantCrop)); }

void CropField::shopPopupClosed() {
    if (!G::stateMgr->isInPlantMode()) G::stateMgr->changed.remove(bind(this, &CropField::plantOnStateChanged));
}

void CropField::plantCrop() {
    // The call may come a frame after it was ordered, so the field can be gone, already sown or
    // out of plant mode by now.
    if (destroyed() || !isIn(EMPTY) || !G::stateMgr->isInPlantMode()) return;
    const bool isFromStash = G::stateMgr->isInPlantFromStashMode();
    const std::string cropId = G::stateMgr->extraStateInfo()["cropId"].toText();
    const Value crop = G::cnt->getData(Tables::CROPS, cropId);
    updateTimeout(crop);  // refuses a row without proper times, before anything is paid

    // The price may have changed since the player chose: if it is no longer within the one stored
    // with the mode, the crop is offered anew instead of being charged. A crop from the stash
    // costs nothing and skips this.
    if (!isFromStash && !CostUtil::isWithin(Purchase::priceOf(crop), G::stateMgr->extraStateInfo()["price"]))
        return Purchase::offerAnew(cropId);
    // data holds the new crop while charge() runs. If the payment fails, the old row returns and
    // the field is still empty, with id untouched.
    const Value bare = std::exchange(data, crop);
    if (!isFromStash && !charge(getChargeType(), getOrboStatName())) {
        data = bare;
        return G::stateMgr->switchToNormalMode();
    }
    // id must be set before SEEDS is entered, since showCrop() builds the clip from it.
    id = cropId;
    // The marks belong to the machine's states, not to the crop, so without this a new crop would
    // start out fertilized by the last one's help.
    for (const char* state : {SEEDS, SPROUT}) dfa->getStateParams(state).erase(FERTILIZED);
    dfa->changeState(SEEDS);
    placeObjectOnServer(isFromStash ? BuyPlacementTypes::PREMIUM : BuyPlacementTypes::CROPFIELD);
    G::questReqDispatcher->update(QuestRequirementType::PLANT_CROP, id);
    // Sowing goes on until no empty field is left or the player cannot pay for another of this
    // crop. For crops from the stash only the fields count here.
    if (G::objectMgr->emptyFieldsNumber() == 0 || (!isFromStash && !Purchase::canAfford(crop)))
        G::stateMgr->switchToNormalMode();
    G::sndEffectMgr->playEffect("plant_fruit_tree_or_crop");
}

void CropField::updateTimeout(const Value& crop) {
    const Waits waits(crop);
    dfa->changeTransitionTimeout(SPROUTING, waits.sprouting);
    dfa->changeTransitionTimeout(GROWING, waits.growing);
    dfa->changeTransitionTimeout(WITHERING, waits.withering);
}

// --- The crop's node

void CropField::showCrop(const std::string& animation) {
    // A growing crop keeps its clip and changes only the animation. The clip cannot belong to
    // another crop, because removeCrop() clears it whenever the field becomes empty.
    if (cropClip_) return cropClip_->playAnimation(animation);
    cropClip_ = Look{id, animation}.clip();
    cropNode_ = make<Node>();
    cropNode_->addRenderable(cropClip_);
    cropNode_->addListener("touchTap", bind(this, &CropField::onCropClick));
    for (const lumencore::EventType type : {"touchBegin", "touchEnd"})
        cropNode_->addListener(type, bind(this, &CropField::passOn, type));
    updateNode();
}

void CropField::removeCrop() {
    if (!cropNode_) return;
    cropNode_->detachFromParent();
    // The listeners are bound to this field, so they are taken off before the node is let go.
    cropNode_->cleanListeners();
    cropNode_ = nullptr;
    cropClip_ = nullptr;
}

void CropField::updateNode() {
    if (!cropNode_) return;
    cropNode_->copyTransformationFrom(*node);
    if (!node->parent()) return;
    // While the field is being moved, the crop follows it into the move layer and ignores touches;
    // when it is set down, the crop returns to the object layer.
    const bool isInHand = G::layers->move == node->parent();
    const Ref<Node>& layer = isInHand ? G::layers->move : G::layers->object;
    cropNode_->touchEnabled = !isInHand;
    // A crop already in the right layer is not added again, which would put it last among the
    // layer's children.
    if (layer == cropNode_->parent()) return;
    cropNode_->detachFromParent();
    layer->addChild(cropNode_);
}

void CropField::passOn(const lumencore::Parameter& touch, lumencore::EventType type) { node->dispatch(type, touch); }

// Makes a new event with the field's own node as its target, so a tap on the plant is handled just
// like one on the soil.
void CropField::onCropClick(const lumencore::Parameter& tap) {
    const platform::TouchEvent& touch = tap;
    lumencore::NodeTouchEvent onSoil(node, "touchTap", touch.stageX, touch.stageY);
    node->dispatch("touchTap", onSoil);
}

bool CropField::hasBeenPointed() const {
    // The plant can reach beyond the soil, so a hit on either node counts.
    return (cropNode_ && cropNode_->getHitNode(G::stage->mouseX(), G::stage->mouseY())) || Plant::hasBeenPointed();
}

// --- Coming and going

void CropField::onBought(const TileCoords& anchor, const std::string& command) {
    Plant::onBought(anchor, command);
    G::questReqDispatcher->update(QuestRequirementType::PLANT_CROP, EMPTY);
    Purchase::goOnAfter(*this, BuyPlacementTypes::CROPFIELD);
}

void CropField::removeFromLayer() {
    GameUtil::removeEmptyCropField(*this);
    Plant::removeFromLayer();
}

void CropField::leaveVillage(Leaving how) {
    GameUtil::removeEmptyCropField(*this);
    Plant::leaveVillage(how);
}

void CropField::destroy() {
    // The crop's node is a child of a shared layer, not of the field's node, so it has to be
    // removed here separately. A plantCrop() already waiting for the next frame is not cancelled,
    // but its test of destroyed() stops it.
    removeCrop();
    G::stateMgr->changed.remove(bind(this, &CropField::plantOnStateChanged));
    Plant::destroy();
}

}  // namespace fern
