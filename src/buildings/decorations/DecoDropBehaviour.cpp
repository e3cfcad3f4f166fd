/*
 * Queues the hero's work on each tap and shows the water icon. The action component comes from
 * offerWork in the constructor.
 */
#include "buildings/decorations/DecoDropBehaviour.h"

#include "buildings/decorations/Decoration.h"
#include "gui/IndicatorIcon.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "world/tasks/WorldObjectActionComponent.h"

namespace fern {

void DecoDropBehaviour::performAction(const Value& boostData) { decoration.actionComponent->queueAction(boostData); }

void DecoDropBehaviour::setIndicator() { decoration.hudIndicator->show(IndicatorIcon::WATER); }

}  // namespace fern
