/*
 * Packs rectangles onto a page by trying many page widths and keeping the result with the smallest
 * area. For each width a fresh skyline takes the rectangles from the tallest to the shortest and
 * remembers only the upper outline of what is placed. Places are stored under the original index,
 * so the order of packing does not show outside.
 */
#include "sandbox/packer/texture/Atlas.h"

#include <algorithm>
#include <climits>
#include <numeric>

namespace fern::packer {
namespace {

// Puts each rectangle into the lowest gap that is wide enough.
class Skyline {
public:
    // The steps run from left to right and cover the whole width without gaps; add and raise rely
    // on that.
    explicit Skyline(int width) : width_(width), steps_{{0, 0, width}} {}

    bool add(Atlas::Size size, Atlas::Place& found) {
        found.y = INT_MAX;
        for (std::size_t i = 0; i < steps_.size() && steps_[i].x + size.width <= width_; ++i) {
            const int x = steps_[i].x;
            int y = 0;
            // A rectangle rests on the highest step beneath it. Of equally low places the leftmost
            // wins.
            for (std::size_t j = i; j < steps_.size() && steps_[j].x < x + size.width; ++j) {
                y = std::max(y, steps_[j].y);
            }
            if (y < found.y) found = {x, y};
        }
        if (found.y == INT_MAX) return false;
        raise(found.x, found.x + size.width, found.y + size.height);
        return true;
    }

    int height() const { return std::ranges::max(steps_, {}, &Step::y).y; }

private:
    struct Step {
        int x, y, width;
    };

    void raise(int left, int right, int y) {
        std::vector<Step> raised;
        for (auto& step : steps_) {
            const int end = step.x + step.width;
            if (step.x < left) raised.push_back({step.x, step.y, std::min(end, left) - step.x});
            // Only one step contains the left edge, so the new step goes in once and in order. On
            // a width of 10, a 4 x 3 rectangle leaves steps at height 3 from 0 to 4 and 0 from 4
            // to 10.
            if (step.x <= left && end > left) raised.push_back({left, y, right - left});
            if (end > right) raised.push_back({std::max(step.x, right), step.y, end - std::max(step.x, right)});
        }
        steps_ = std::move(raised);
    }

    int width_;
    std::vector<Step> steps_;
};

}  // namespace

std::optional<Atlas> Atlas::make(const std::vector<Size>& sizes, int largestSide) {
    std::vector<std::size_t> order(sizes.size());
    std::iota(order.begin(), order.end(), 0u);
    std::ranges::stable_sort(order, std::greater(), [&](auto i) { return sizes[i].height; });

    std::optional<Atlas> best;
    const int step = std::max(largestSide / 64, 1);
    for (int width = largestSide; width > 0; width -= step) {
        Skyline skyline(width);
        Atlas atlas{{}, std::vector<Place>(sizes.size())};
        // The first width that fails ends the search, and narrower ones are not tried.
        if (!std::ranges::all_of(order, [&](auto i) { return skyline.add(sizes[i], atlas.places[i]); })) break;
        atlas.page = {width, skyline.height()};
        if (atlas.page.height > largestSide) break;
        if (!best || width * atlas.page.height < best->page.width * best->page.height) best = std::move(atlas);
    }
    return best;
}

}  // namespace fern::packer
