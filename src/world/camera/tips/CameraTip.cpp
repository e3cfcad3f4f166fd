/*
 * Decides for the tips which ids and states match, and measures how far a point is from the middle
 * of the view.
 */
#include "world/camera/tips/CameraTip.h"

#include <algorithm>

#include "core/G.h"
#include "world/camera/Camera.h"

namespace fern {

CameraTip::CameraTip(Ids ids, States states) : ids_(std::move(ids)), states_(std::move(states)) {}

bool CameraTip::acceptsId(std::string_view id) const {
    return ids_.empty() || std::ranges::any_of(ids_, [&](const std::string& own) { return own == id || own == ANY; });
}

bool CameraTip::acceptsState(std::string_view state) const {
    // A list that is present but empty accepts no state, whereas an empty list of ids accepts all.
    return !states_ || std::ranges::find(*states_, state) != states_->end();
}

double CameraTip::distanceFromView(Point point) { return distance(G::camera->getCenterPosition(), point); }

}  // namespace fern
