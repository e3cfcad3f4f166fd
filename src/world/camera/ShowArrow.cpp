/*
 * Puts one arrow on the indicator layer, over an object or beside a point of the map, and takes it
 * away again. Both ways of showing go through showAt, which first removes the arrow from where it
 * was, with its listeners. An object is remembered by a weak reference and a point by an id, and
 * the report of a quest requirement can end either.
 */
#include "world/camera/ShowArrow.h"

#include "core/G.h"
#include "core/GameEnum.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "link/ClientToServer.h"
#include "lumencore/clips/Clip.h"
#include "media/Clips.h"
#include "media/Layers.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "quests/tutorial/Tutorial.h"
#include "world/IActionObject.h"

namespace fern {

ShowArrow::ShowArrow() {
    arrowNode_->addListener("touchTap", bind(this, &ShowArrow::onTap));
    G::c2s->gameWillReload.add(bind(this, &ShowArrow::removeArrow));
}

ShowArrow::~ShowArrow() = default;

bool ShowArrow::isShown() const { return arrowNode_->parent() != nullptr; }

void ShowArrow::showArrowOnGameObject(IActionObject& target) {
    if (!Tutorial::isCompleted()) return;
    // This has to come first: it calls removeArrow, which would let go of the target again if that
    // were already set.
    showAt({double(target.getGuiX()), double(target.getGuiY())}, true);
    currentTarget_ = &target;
    if (target.getIndicator()) target.getIndicator()->hideForArrow();
    target.getNode()->addListener("touchTap", bind(this, &ShowArrow::removeArrow));
    target.getDestroyedSignal().add(bind(this, &ShowArrow::removeArrow));
}

void ShowArrow::showArrowOnMap(Point point, std::string_view id) {
    if (!Tutorial::isCompleted()) return;
    showAt({point.x + 90, point.y}, false);
    // Set after showAt, which clears the id of an arrow that was still up.
    removalId_ = id;
}

void ShowArrow::showAt(Point point, bool takesTaps) {
    removeArrow();
    if (!arrowClip_) {
        arrowClip_ = Clips::make(std::string(GameEnum::ARROW_SHOW_PATH));
        arrowNode_->addRenderable(arrowClip_);
    }
    // On the map there is no target to pass a tap on to, so the arrow takes none there.
    arrowNode_->touchEnabled = takesTaps;
    arrowNode_->setPosition(point.x, point.y);
    G::layers->indicator->addChild(arrowNode_);
    arrowClip_->playAnimation("1");
    arrowClip_->callAfterAnimationFixed(bind(this, &ShowArrow::coverHops));
}

// The outline is that of the arrow at its highest. A finger that aims at it meets it wherever it is.
void ShowArrow::coverHops() {
    constexpr double halfWidth = 44, height = 116, belowTip = 14;
    // With the tip at 0, the box is 88 wide and goes from 116 above to 14 below.
    arrowClip_->getHitmask()->setBox(-halfWidth, -height, halfWidth, belowTip);
}

void ShowArrow::onTap(const lumencore::Parameter& tap) {
    // A tap on the arrow counts as one on the object, whose listeners include removeArrow. The
    // local reference keeps the object alive while they run.
    if (const Ref<IActionObject> target = currentTarget_.lock()) target->getNode()->dispatch("touchTap", tap);
}

void ShowArrow::removeArrow() {
    if (isShown()) {
        arrowNode_->parent()->removeChild(arrowNode_);
        removeWhenReqDone({});
        removalId_.clear();
    }
    // The member is emptied before anything else is called, so a nested call finds no target and
    // returns.
    const Ref<IActionObject> target = std::exchange(currentTarget_, {}).lock();
    if (!target || !target->getNode()) return;
    target->getNode()->removeListener("touchTap", bind(this, &ShowArrow::removeArrow));
    // Makes up for hideForArrow, called when the arrow was put there.
    if (target->getIndicator()) target->getIndicator()->recoverFromArrow();
    target->getDestroyedSignal().remove(bind(this, &ShowArrow::removeArrow));
}

void ShowArrow::removeFrom(const IActionObject& target) {
    if (currentTarget_ == &target) removeArrow();
}

void ShowArrow::removeFromMap(std::string_view id) {
    // An arrow over an object has an empty id, which an empty argument would otherwise match.
    if (!removalId_.empty() && removalId_ == id) removeArrow();
}

// Holds one type at a time: the old one is unregistered before the new one is taken, and an empty
// type only unregisters.
void ShowArrow::removeWhenReqDone(std::string_view reqType) {
    const QuestRequirementDispatcher::Listener remove = bind(this, &ShowArrow::removeArrow);
    if (!questReqType_.empty()) G::questReqDispatcher->unregisterFunctionOnDispatch(questReqType_, remove);
    questReqType_ = reqType;
    if (!questReqType_.empty()) G::questReqDispatcher->registerFunctionOnDispatch(questReqType_, remove);
}

}  // namespace fern
