/*
 * Stamps an event with the current time when it is created, not when it is dispatched or sent.
 */
#include "core/events/IngameEvent.h"

#include "core/G.h"
#include "core/time/TimeManager.h"

namespace fern {

IngameEvent::IngameEvent(std::string type) : Event(std::move(type)), timestamp_(G::timeMgr->getCurrentTime()) {}

Value IngameEvent::getServerFormat() const {
    return {{"type", type}, {"timestamp", timestamp_}, {"data", getAdditionalServerData()}};
}

}  // namespace fern
