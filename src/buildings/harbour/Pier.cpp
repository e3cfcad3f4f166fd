/*
 * Puts crates on the named points of a harbour's clip and replaces them whenever the count
 * changes.
 */
#include "buildings/harbour/Pier.h"

#include <algorithm>

#include "lumencore/clips/MetaNodes.h"
#include "media/Clips.h"

namespace fern {

using lumencore::MetaNode;

Pier::Pier(const Ref<lumencore::Node>& harbour, const Ref<lumencore::Clip>& clip, std::string crateClip)
    : harbour_(harbour), clip_(clip), crateClip_(std::move(crateClip)) {
    // The points can be read only once the clip has loaded. A count given earlier is kept in
    // `count_` and shown then.
    clip_->callAfterLoad(bind(this, &Pier::findPlaces));
}

void Pier::findPlaces() {
    places_.clear();
    for (const MetaNode& point : metaNodes(*clip_))
        if (point.name.find(crateClip_) != std::string::npos) places_.push_back(point);
    // Sorted by name, so that crates fill the places in a fixed order.
    std::ranges::sort(places_, {}, &MetaNode::name);
    showCrates(count_);
}

void Pier::showCrates(int count) {
    count_ = count;
    // The old crates are all taken down first, so a smaller count, or zero, works the same way.
    for (const auto& crate : std::exchange(crates_, {})) crate->detachFromParent();
    for (const MetaNode& place : places_) {
        if (int(crates_.size()) >= count) return;
        crates_.push_back(Clips::effectAt(place, crateClip_));
        crates_.back()->touchEnabled = false;
        harbour_->addChild(crates_.back());
    }
}

}  // namespace fern
