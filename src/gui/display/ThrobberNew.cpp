#include "gui/display/ThrobberNew.h"

#include "gui/display/Throbber.h"

namespace fern {

namespace {

std::vector<platform::TimelineClip::Frame> stillRing() {
    const auto ring = make<Throbber>();
    ring->stop();
    return {{"", {ring}}};
}

}  // namespace

ThrobberNew::ThrobberNew(std::string_view id, bool switches)
    : TimelineClip(stillRing()), symbolId(id), switchAsset(switches) {}

}  // namespace fern
