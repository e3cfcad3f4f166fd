/*
 * Tints an object's clip by giving it a new additive material on each update. Every half pulse is
 * a tween whose completion starts the opposite half, so the pulse goes on until stopEffect kills
 * the tweens of the node.
 */
#include "world/effects/TweenUtil.h"

#include "core/G.h"
#include "lumencore/clips/Clip.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "platform/run/Clock.h"
#include "platform/run/Tween.h"
#include "world/WorldObject.h"

namespace fern {

using platform::Clock;
using platform::Tween;

namespace {

constexpr double halfPulseSeconds = 1;

void pulse(WorldObject& object, TweenUtil::Color color, bool rises) {
    const auto tint = [&object, color, rises, begin = Clock::preciseNow()] {
        // Capped because the last frame may come late: 1200 ms count as 1, not 1.2.
        const double elapsed = std::min((Clock::preciseNow() - begin) / 1000 / halfPulseSeconds, 1.0);
        const double share = rises ? elapsed : 1 - elapsed;
        // Fetched on each update, since the object may have no clip at that moment.
        if (const auto& clip = object.getClip())
            clip->material = G::device->materialMgr->getMaterialTexAddConst(color.red * share, color.green * share,
                                                                            color.blue * share, 0);
    };
    // Without targets the tween changes nothing itself and serves as a clock for the callbacks.
    Tween::to(object.node, halfPulseSeconds, {},
              {.onUpdate = bind(&object, tint),
               .onComplete = bind(&object, [&object, color, rises] { pulse(object, color, !rises); })});
}

}  // namespace

void TweenUtil::fadeIn(WorldObject& object, Color color) { pulse(object, color, true); }
void TweenUtil::fadeOut(WorldObject& object, Color color) { pulse(object, color, false); }

void TweenUtil::stopEffect(WorldObject& object) {
    if (const auto& clip = object.getClip()) clip->material = G::device->materialMgr->materialBasicDefault;
    // The pulse leaves alpha alone, but other tweens killed here may have stopped halfway through
    // a fade.
    object.node->setAlpha(1);
    Tween::killOf(object.node.get());
}

}  // namespace fern
