#pragma once

#include <string>

#include "platform/base/Signal.h"
#include "platform/stage/TimelineClip.h"

namespace fern {

// A still ring of dots that stands in for a symbol which the package lacks.
//
// Placeholder: turning, keeping listeners for the symbol, and giving way to it when it comes.
class ThrobberNew : public platform::TimelineClip {
public:
    ThrobberNew(std::string_view id, bool switches);

    const std::string symbolId;
    const bool switchAsset;  // the symbol is to take its place; otherwise it goes inside
    Signal<> loaded;
    Callback<const Ref<platform::TimelineClip>&> updateReference;  // hears of the symbol that took its place
};

}  // namespace fern
