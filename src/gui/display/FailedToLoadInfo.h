#pragma once

#include "gui/display/VekMovieClip.h"

namespace fern {

// Stands where a symbol was to be, and says which.
class FailedToLoadInfo : public VekMovieClip {
public:
    FailedToLoadInfo(const std::string& symbolId, const std::string& path);
};

}  // namespace fern
