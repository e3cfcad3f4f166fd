/*
 * Shows a building's clip, scaled to fit an area, with effects if it is at work. Without a symbol
 * or a clip the picture stays empty.
 */
#include "shop/BuildingPicture.h"

#include <algorithm>

#include "lumencore/clips/Clip.h"
#include "media/Clips.h"
#include "world/effects/AnimationFx.h"

namespace fern {

namespace {
constexpr double largestScale = 1.9;  // beyond which it looks blurred
}

BuildingPicture::BuildingPicture(const Value& building, const Rectangle& area, bool isAtWork)
    : area_(area), stand_(addGroup()) {
    setMouseEnabled(false);
    if (building["symbol_id"].isMissing()) return;
    guarded([&] { clip_ = Clips::make(building["symbol_id"].toText()); });
    if (!clip_) return;
    stand_->node->addRenderable(clip_);
    guarded([&] { clip_->playAnimation("work"); });
    if (isAtWork) {
        effects_ = make<AnimationFx>();
        effects_->setParent(stand_->node, clip_);
        effects_->enable();
    }
    // The bounds are needed for the fit, so it waits for the clip to load.
    clip_->callAfterLoad(bind(this, &BuildingPicture::fit));
}

BuildingPicture::~BuildingPicture() = default;

void BuildingPicture::fit() {
    // Loading may end after the picture has been disposed of.
    if (isDisposed()) return;
    const lumencore::Bounds bounds = clip_->getBounds();
    // An area of 200 by 100 and a clip of 80 by 40 would give 2.5, which is cut to 1.9.
    const double scale = std::min({largestScale, area_.width / bounds.width(), area_.height / bounds.height()});
    stand_->setScale(scale);
    // Centres the clip across the area and sets its lower edge on the area's bottom.
    stand_->setPosition(area_.x + (area_.width - (bounds.left + bounds.right) * scale) / 2,
                        area_.bottom() - bounds.bottom * scale);
}

void BuildingPicture::dispose() {
    if (const auto effects = std::exchange(effects_, nullptr)) effects->disable();
    GUIContainer::dispose();
}

}  // namespace fern
