#include "sandbox/packer/texture/Atlas.h"

#include <algorithm>
#include <climits>
#include <numeric>

namespace fern::packer {

bool Atlas::add(const std::vector<Size>& sizes, std::vector<Place>& places) {
    std::vector<std::size_t> order(sizes.size());
    std::iota(order.begin(), order.end(), 0u);
    std::stable_sort(order.begin(), order.end(), [&](auto a, auto b) { return sizes[a].height > sizes[b].height; });

    const auto before = skyline_;
    places.assign(sizes.size(), {});
    for (auto i : order) {
        if (place(sizes[i], places[i])) continue;
        skyline_ = before;
        return false;
    }
    return true;
}

bool Atlas::place(Size size, Place& found) {
    int best = INT_MAX;
    for (std::size_t i = 0; i < skyline_.size(); ++i) {
        const int x = skyline_[i].x;
        if (x + size.width > side_) break;
        int y = 0;
        for (std::size_t j = i; j < skyline_.size() && skyline_[j].x < x + size.width; ++j) {
            y = std::max(y, skyline_[j].y);
        }
        if (y + size.height <= side_ && y < best) best = y, found = {x, y};
    }
    if (best == INT_MAX) return false;

    std::vector<Step> raised;
    const int right = found.x + size.width;
    for (auto& step : skyline_) {
        const int end = step.x + step.width;
        if (step.x < found.x) raised.push_back({step.x, step.y, std::min(end, found.x) - step.x});
        if (step.x <= found.x && end > found.x) raised.push_back({found.x, found.y + size.height, size.width});
        if (end > right) raised.push_back({std::max(step.x, right), step.y, end - std::max(step.x, right)});
    }
    skyline_ = std::move(raised);
    return true;
}

int Atlas::usedHeight() const {
    int height = 0;
    for (auto& step : skyline_) height = std::max(height, step.y);
    return height;
}

}  // namespace fern::packer
