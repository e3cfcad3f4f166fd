/*
 * Shows a thing of the map inside a given area, either as a thumbnail image or as its live clip.
 * The constructor picks the way: a thumbnail is placed at once, while a clip is hung into stand_
 * and placed by fit after it has loaded. Both are scaled to the tighter side of the area and set
 * on its lower edge. rightEdgeAt reads the position and scale that fit gave to stand_, so it has
 * to wait for callAfterLoad.
 */
#include "shop/MapPicture.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "buildings/decorations/Joint.h"
#include "core/content/Tables.h"
#include "economy/RewardUtil.h"
#include "gui/pictures/GUIAssets.h"
#include "lumencore/clips/Clip.h"
#include "lumencore/scene/Hitmask.h"
#include "media/Clips.h"
#include "world/effects/AnimationFx.h"

namespace fern {

namespace {

constexpr double largestScale = 1.9;  // beyond which it looks blurred
// Side of a thumbnail at scale 1. In an area of 220 by 165 the scale is min(1.9, 2, 1.5) = 1.5,
// and the middle lies 82.5 above the lower edge.
constexpr double thumbnailSize = 110;

// Fences and paths need several pieces to be told, and the clip of a present is its opening.
bool hasPictureOfItsOwn(std::string_view table, const Value& row) {
    return table == Tables::CROPS || jointOf(row) != Joint::none || row["behaviour"][0] == "gift_box";
}

}  // namespace

MapPicture::MapPicture(std::string_view table, const Value& row, const Rectangle& area, bool isAtWork)
    : area_(area), stand_(addGroup()) {
    setMouseEnabled(false);
    if (hasPictureOfItsOwn(table, row)) {
        addThumbnail(row[row["img"].isMissing() ? "id" : "img"].toText());
        return;
    }
    const std::string symbol = row[row["symbol_id"].isMissing() ? "img" : "symbol_id"].toText();
    if (symbol.empty()) return;
    guarded([&] { clip_ = Clips::make(symbol); });
    if (!clip_) return;
    stand_->node->addRenderable(clip_);
    guarded([&] { clip_->playAnimation(RewardUtil::getClipAnimationName(table)); });
    if (isAtWork) {
        effects_ = make<AnimationFx>();
        effects_->setParent(stand_->node, clip_);
        effects_->enable();
    }
    clip_->callAfterLoad(bind(this, &MapPicture::fit));
}

void MapPicture::addThumbnail(const std::string& name) {
    const double scale = std::min({largestScale, area_.width / thumbnailSize, area_.height / thumbnailSize});
    stand_->add(GUIAssets::getImage(name, "thumbnails/"),
                {area_.center().x, area_.bottom() - thumbnailSize / 2 * scale, scale});
}

MapPicture::~MapPicture() = default;

void MapPicture::fit() {
    // The clip may finish loading after the picture is gone.
    if (isDisposed()) return;
    const lumencore::Bounds bounds = clip_->getBounds();
    const double scale = std::min({largestScale, area_.width / bounds.width(), area_.height / bounds.height()});
    // The clip's origin need not be its middle, so the bounds correct for it. With an area 200
    // wide at x 0, bounds from -40 to 60 and a scale of 1.25, x becomes (200 - 20 * 1.25) / 2 =
    // 87.5, which leaves 37.5 free on both sides.
    stand_->setScale(scale);
    stand_->setPosition(area_.x + (area_.width - (bounds.left + bounds.right) * scale) / 2,
                        area_.bottom() - bounds.bottom * scale);
}

void MapPicture::callAfterLoad(const Callback<>& callback) {
    clip_ ? clip_->callAfterLoad(bind(this, [callback] { callback(); })) : callback();
}

double MapPicture::rightEdgeAt(double y) const {
    if (!clip_ || !clip_->getHitmask()) return area_.right();
    Point nearest{0, std::numeric_limits<double>::infinity()};
    // Turns y into the clip's own coordinates, in which the outline is given. With the stand at
    // 87.5 and a scale of 1.25, a y of 50 becomes -30.
    const double wanted = (y - stand_->y()) / stand_->scaleY();
    for (const Point& point : clip_->getHitmask()->outline()) {
        const double now = std::abs(nearest.y - wanted), next = std::abs(point.y - wanted);
        // Of two points equally near in height the right one wins, since the outline passes a
        // height on both sides.
        if (next < now || (next == now && point.x > nearest.x)) nearest = point;
    }
    return stand_->x() + nearest.x * stand_->scaleX();
}

void MapPicture::dispose() {
    // Emptying the field first keeps a second dispose from disabling the effects again. They are
    // stopped while the node they hang on still exists.
    if (const auto effects = std::exchange(effects_, nullptr)) effects->disable();
    GUIContainer::dispose();
}

}  // namespace fern
