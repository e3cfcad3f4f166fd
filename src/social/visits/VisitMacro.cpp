/*
 * Replays the help of one visitor through a single marker that is led along a list of tiles. The
 * marker's signals drive everything: acceptance starts the work on the first tile, `idle` sends
 * the marker on, a completed action asks the server for its reward, and a refusal drops the help.
 * While the marker is open, the objects concerned pulse and the tiles after the first carry signs.
 */
#include "social/visits/VisitMacro.h"

#include <algorithm>

#include "core/G.h"
#include "hud/indicators/TileHudIndicator.h"
#include "link/ClientToServer.h"
#include "social/visits/ActionMarker.h"
#include "world/effects/TweenUtil.h"
#include "world/WorldObject.h"

namespace fern {

namespace {
constexpr TweenUtil::Color pulseColor{0.3, 0.3, 0};
}  // namespace

VisitMacro::VisitMacro(std::vector<Ref<Tile>> tiles, std::string visitorId)
    : actionTiles(std::move(tiles)), friendPartnerId(std::move(visitorId)) {}

VisitMacro::~VisitMacro() = default;

void VisitMacro::showMacroMarker() {
    actionMarker = make<ActionMarker>(friendPartnerId, actionTiles.front(), macroEnded);
    actionMarker->accepted.add(bind(this, &VisitMacro::playMacro));
    actionMarker->declined.add(bind(this, &VisitMacro::decline));
    actionMarker->idle.add(bind(this, &VisitMacro::moveMarker));
    actionMarker->actionCompleted.add(bind(this, &VisitMacro::notifyServer));
    actionMarker->onRevealed.add(bind(this, &VisitMacro::highlight));
    actionMarker->onHidden.add(bind(this, &VisitMacro::endHighlight));
    markerPosition_ = 0;
}

void VisitMacro::stopAndHide() {
    endHighlight();
    if (actionMarker) actionMarker->destroy();
    forgetMarker();
}

void VisitMacro::forgetMarker() {
    isPlaying_ = false;
    actionMarker = nullptr;
}

void VisitMacro::decline() {
    deleteOnServer();
    forgetMarker();
}

// To the server this alone means "declined". Help that is accepted stays there until its first reward is asked for, so
// that it is offered again when the game ends before that.
void VisitMacro::deleteOnServer() {
    if (!std::exchange(isDeleted_, true)) G::c2s->deleteVisitMacro(friendPartnerId);
}

// --- The replay

void VisitMacro::playMacro() {
    isPlaying_ = true;
    removeIndicators();
    actionMarker->performAssociatedAction();
}

// Position 0 was already served by `playMacro`, hence the increment before the first test. Of
// tiles 0, 1 and 2 with 1 busy, the marker goes from 0 straight to 2, and the next `idle` ends the
// replay.
void VisitMacro::moveMarker() {
    while (++markerPosition_ < actionTiles.size())
        if (!ActionMarker::isBusy(*actionTiles[markerPosition_]))
            return actionMarker->move(actionTiles[markerPosition_]);
    endReplay();
}

void VisitMacro::finishAtOnce() {
    if (!isPlaying_) return;
    // Starts with the tile where the marker stands, not with the next one, and unlike `moveMarker`
    // does not pass over busy tiles.
    for (; markerPosition_ < actionTiles.size(); ++markerPosition_)
        actionMarker->completeActionOn(*actionTiles[markerPosition_]);
    endReplay();
}

void VisitMacro::endReplay() {
    deleteOnServer();  // every tile may have been left to a hero
    // Listeners still find `actionMarker` set; it is let go only after them.
    macroEnded.dispatch();
    forgetMarker();
}

void VisitMacro::notifyServer(const TileCoords& tile) {
    // Comes before the reward request, and only the first of several rewards sends it.
    deleteOnServer();
    G::c2s->getFriendActionReward(tile);
}

// --- Showing what the help is

void VisitMacro::highlight() {
    for (std::size_t i = 0; i < actionTiles.size(); ++i) {
        const Ref<WorldObject>& object = actionTiles[i]->collider;
        // Two tiles may share one object, which must start to pulse only once.
        if (object && std::ranges::count(pulsing_, object) == 0) {
            pulsing_.push_back(object);
            TweenUtil::fadeIn(*object, pulseColor);
        }
        if (i == 0) continue;  // the marker stands there

        const auto& sign = indicators_.emplace_back(make<TileHudIndicator>(actionTiles[i]));
        sign->setPosition(sign->getPosition().x, sign->getPosition().y);
        sign->show(sign->getFriendActionIndicatorId());
        sign->enabled = sign->node->touchEnabled = false;
    }
}

void VisitMacro::endHighlight() {
    // The list is emptied first, so a second call finds nothing to stop.
    for (const Ref<WorldObject>& object : std::exchange(pulsing_, {}))
        if (!object->destroyed()) TweenUtil::stopEffect(*object);
    removeIndicators();
}

void VisitMacro::removeIndicators() {
    for (const Ref<TileHudIndicator>& sign : std::exchange(indicators_, {})) sign->destroy();
}

}  // namespace fern
