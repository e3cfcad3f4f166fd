/*
 * Wraps a clip, looked up by name, as a widget that stays hidden until it is played.
 */
#include "workshop/stonehenge/ClipWidget.h"

#include "core/G.h"
#include "lumencore/clips/ClipDataManager.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"

namespace fern {

ClipWidget::ClipWidget(const std::string& name)
    : clip_(make<lumencore::VariableSpeedClip>(G::device->clipDataMgr->getClipData(name),
                                               G::device->materialMgr->materialBasicAlphaDefault)) {
    node->addRenderable(clip_);
    setMouseEnabled(false);
    setVisible(false);
}

// Nothing here hides the widget again, not even after a single run; that is up to its owner.
void ClipWidget::play(bool once, double step) {
    setVisible(true);
    clip_->playAnimationWithStep(step, "1", 0, once ? 1 : -1);
}

}  // namespace fern
