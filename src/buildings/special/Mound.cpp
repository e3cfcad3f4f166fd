/*
 * Puts a mound on the map in the layer of the paths and lets the hero search it. A queued search
 * locks the mouse out. It then ends either in `collect`, which destroys the mound, or in
 * `cancelCollect`, which lets the mouse in again.
 */
#include "buildings/special/Mound.h"

#include "buildings/Look.h"
#include "characters/heroes/HeroState.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "link/ClientToServer.h"
#include "media/Layers.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/GameState.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

namespace {

constexpr int searchingText = 124;

const Look hillock{"hillock"};

}  // namespace

Ref<WorldObject> Mound::createFromSaved(int column, int row, const Value&) {
    const auto mound = make<Mound>();
    mound->addToMap(column, row);
    return mound;
}

Ref<lumencore::Node> Mound::getPreviewNode(const Value&, int) { return hillock.preview(); }

void Mound::created() {
    WorldObject::created();
    id = "mound";
    data = {{"id", id}};
    timeToDestroy_ = G::cnt->getParameter("mound_active_timeout").toInt();
    actionComponent = make<WorldObjectActionComponent>(
        *this, make<ActionDataObject>(HeroState::CROP, 2, WorldObjectCommandEnum::COLLECT_MOUND, searchingText));
    actionComponent->commandCompleted.add(bind(this, &Mound::collect));
    setClip(hillock.clip());
    setupIndicator();
}

Ref<lumencore::Node> Mound::getLayer() const { return G::layers->paths; }

void Mound::setupIndicator() {
    WorldObject::setupIndicator();
    // A visitor gets no sign, since the search is not his to make.
    if (!G::stateMgr->isInFriendMode()) hudIndicator->show(IndicatorIcon::MAGNIFIER);
}

void Mound::performAction(const Value& boostData) {
    // In move mode a tap must not send the hero to work.
    if (G::stateMgr->isInMoveMode()) return;
    playTapAnimation();
    // The mouse is locked only once the search is really queued. After a refusal no command would
    // be there to complete or cancel, and the mound would stay locked.
    if (!actionComponent->queueAction(boostData)) return;
    actionComponent->commandCanceled.add(bind(this, &Mound::cancelCollect));
    switchMouseAvailability(false);
}

void Mound::collect() {
    // The quests are told before the mound is gone.
    G::questReqDispatcher->update(QuestRequirementType::SPECIAL_ACTION, "search_mound");
    destroy();
}

void Mound::cancelCollect() {
    switchMouseAvailability(true);
    if (timeToDestroy_ >= 0) return;
    G::c2s->timeoutMound(getAnchor());
    destroy();
}

}  // namespace fern
