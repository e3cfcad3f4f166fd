/*
 * Walks a worker to a tile and completes on arrival.
 */
#include "world/tasks/WalkToTileCommand.h"

#include "platform/run/Tween.h"

namespace fern {

void WalkToTileCommand::execute() {
    // Listens before setting out, so that even an immediate arrival is heard.
    hero_->arrived.addOnce(bind(this, &WalkToTileCommand::onArrived));
    hero_->walkTo(*targetTile, std::exchange(path_, std::nullopt));
}

void WalkToTileCommand::onArrived() { complete(); }

void WalkToTileCommand::cancel() {
    if (!hero_) return;
    hero_->arrived.remove(bind(this, &WalkToTileCommand::onArrived));
    platform::Tween::killOf(hero_->node.get());
}

}  // namespace fern
