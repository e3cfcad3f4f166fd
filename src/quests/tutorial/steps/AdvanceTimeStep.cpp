/*
 * Plays a clock in the middle of the stage while the server is asked to advance time. The request
 * goes out at once, without waiting for the clip to load. When the clip has finished,
 * onCompleting() advances the matching objects on the map, and onReleased() then removes the clock
 * and the blocker.
 */
#include "quests/tutorial/steps/AdvanceTimeStep.h"

#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/MobileUIScale.h"
#include "link/ClientToServer.h"
#include "lumencore/Device.h"
#include "media/Clips.h"
#include "platform/base/Utf.h"
#include "platform/stage/Stage.h"
#include "world/ObjectManager.h"

namespace fern {

void AdvanceTimeStep::onStart() {
    clip_ = Clips::make("fx_solar_clock");
    clock_->addRenderable(clip_);
    clock_->setPosition(G::stage->stageWidth() / 2.0, G::stage->stageHeight() / 2.0);
    clock_->setScale(G::uiScale->popupsScale);
    G::device->rootNode->addChild(clock_);
    clip_->callAfterLoad(bind(this, &AdvanceTimeStep::playClock));

    const Value specific = getSpecific();
    const std::string type = toLower(specific[0].toText());
    // "Building" is sent as "distribution_building", other classes in lower case; onCompleting()
    // looks objects up by the unchanged text.
    G::c2s->tutorialAdvanceTime(type == "building" ? "distribution_building" : type, specific[1].text());
}

void AdvanceTimeStep::playClock() {
    G::popwMgr->showBlocker();
    // A count of 0 still plays the clock once.
    clip_->playAnimation("1", 0, std::max(1, getSpecific()[3].toInt()));
    clip_->addSingleTimeListener(lumencore::Clip::ANIMATION_FINISHED, bind(this, &AdvanceTimeStep::onCompleted));
}

void AdvanceTimeStep::onCompleting() {
    const Value specific = getSpecific();
    for (const auto& object : G::objectMgr->getObjectTypeListById(specific[0].text(), specific[1].text()))
        object->advanceTime();
}

void AdvanceTimeStep::onReleased() {
    clock_->detachFromParent();
    G::popwMgr->hideBlocker();
}

}  // namespace fern
