/*
 * Shows a looping arrow effect at a target node and follows that node on every frame. The
 * constructor hooks update() to the frame event and destroy() to the target's DESTROY event.
 * destroy() undoes both hooks before it takes the node off the layer.
 */
#include "quests/tutorial/TutorialArrow.h"

#include <cmath>

#include "core/G.h"
#include "lumencore/scene/NodeTouchEvent.h"
#include "media/Clips.h"
#include "media/Layers.h"

namespace fern {

using lumencore::NodeTouchEvent;

TutorialArrow::TutorialArrow(const Ref<lumencore::Node>& target, const Value& options, double scaleFactor)
    : target_(target), offset_{options[0].toReal() * scaleFactor, options[1].toReal() * scaleFactor} {
    const std::string kind = options[2].toText();
    // Only the part before the first underscore picks the effect: "corner_left" and "corner_right"
    // both load fx_tutorial_arrow_corner, which a negative x scale mirrors for the left.
    node->addRenderable(Clips::loopingEffect("fx_tutorial_arrow_" + kind.substr(0, kind.find('_'))));
    node->setScaleX(kind == CORNER_LEFT ? -scaleFactor : scaleFactor);
    node->setScaleY(scaleFactor);
    node->touchEnabled = false;
    G::layers->tutorialLayer->addChild(node);
    update();
    G::enterFrame.add(bind(this, &TutorialArrow::update));
    target->addListener(NodeTouchEvent::DESTROY, bind(this, &TutorialArrow::destroy));
}

// A target that no frame has drawn yet has no place.
void TutorialArrow::update() {
    node->setVisible(!std::isnan(target_->derivedScaleX()));
    node->setPosition(target_->derivedX() + offset_.x, target_->derivedY() + offset_.y);
}

void TutorialArrow::destroy() {
    G::enterFrame.remove(bind(this, &TutorialArrow::update));
    target_->removeListener(NodeTouchEvent::DESTROY, bind(this, &TutorialArrow::destroy));
    node->detachFromParent();
}

}  // namespace fern
