/*
 * Two Euclidean distance transforms of the same mask, one to the nearest dot inside and one to the
 * nearest outside, are subtracted to give a signed distance. Each runs down the columns and then
 * along the rows, in place, so that the second pass builds on the squares that the first left.
 * Roots are taken after both passes, because the passes add squares.
 */
#include "sandbox/packer/fonts/DistanceField.h"

#include <algorithm>
#include <cmath>

namespace fern::packer {
namespace {

constexpr float far = 1e12f;

// Squared distances along one line, from values that stand for distances across it: the lower envelope of parabolas.
class LineTransform {
public:
    explicit LineTransform(int longest) : values_(longest), centres_(longest), borders_(longest + 1) {}

    void run(float* line, int count, int stride) {
        for (int i = 0; i < count; ++i) values_[i] = line[std::ptrdiff_t(i) * stride];
        int last = 0;
        centres_[0] = 0;
        borders_[0] = -far;
        borders_[1] = far;
        // Centre `centres_[k]` rules from `borders_[k]` to `borders_[k + 1]`. Values 0 at dot 0
        // and 4 at dot 1 meet at (4 - 0 + 1 - 0) / 2 = 2.5, so dot 2 still belongs to centre 0.
        for (int i = 1; i < count; ++i) {
            float border = meeting(i, centres_[last]);
            while (border <= borders_[last]) border = meeting(i, centres_[--last]);
            centres_[++last] = i;
            borders_[last] = border;
            borders_[last + 1] = far;
        }
        for (int i = 0, k = 0; i < count; ++i) {
            while (borders_[k + 1] < float(i)) ++k;
            const float away = float(i - centres_[k]);
            line[std::ptrdiff_t(i) * stride] = away * away + values_[centres_[k]];
        }
    }

private:
    float meeting(int a, int b) const {
        return (values_[a] - values_[b] + float(a) * float(a) - float(b) * float(b)) / float(2 * (a - b));
    }

    std::vector<float> values_;
    std::vector<int> centres_;
    std::vector<float> borders_;
};

std::vector<float> distancesTo(const Mask& mask, bool inside) {
    std::vector<float> squares(mask.inside.size());
    // A quarter of `far` keeps each meeting point above the first border, -far, which stops the
    // search in `run` at centre 0.
    for (std::size_t i = 0; i < squares.size(); ++i) squares[i] = mask.inside[i] == inside ? 0 : far / 4;
    LineTransform transform(std::max(mask.width, mask.height));
    for (int x = 0; x < mask.width; ++x) transform.run(&squares[std::size_t(x)], mask.height, mask.width);
    for (int y = 0; y < mask.height; ++y) transform.run(&squares[mask.index(0, y)], mask.width, 1);
    return squares;
}

}  // namespace

std::vector<float> distancesFromEdge(const Mask& mask) {
    const auto toInside = distancesTo(mask, true);
    auto distances = distancesTo(mask, false);
    for (std::size_t i = 0; i < distances.size(); ++i) distances[i] = std::sqrt(distances[i]) - std::sqrt(toInside[i]);
    return distances;
}

}  // namespace fern::packer
