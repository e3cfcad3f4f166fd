/*
 * Blurs pictures in place and lays soft coloured glows or shadows beneath them. `applyFilters`
 * runs the filters in order, each on the result of the one before. Both effects end in
 * `blurAlong`, which averages along the rows and then along the columns; a glow feeds it only the
 * alpha channel and uses the outcome as a mask. `load` and `store` are overloaded for whole pixels
 * and single floats, so the same templates serve both.
 */
#include "platform/stage/Filter.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

#include "platform/stage/Canvas.h"

namespace fern::platform {

namespace {

// Four channels at once.
using Color = float __attribute__((vector_size(16)));

// Adding a half makes the cast round to nearest: 99.6 becomes 100, while 255 stays 255.
std::uint32_t toByte(float value) { return std::uint32_t(std::clamp(value, 0.0f, 255.0f) + 0.5f); }

// How pixels are calculated with: whole colours, or shapes of one channel.
Color load(std::uint32_t pixel) {
    return Color{float(pixel & 255), float(pixel >> 8 & 255), float(pixel >> 16 & 255), float(pixel >> 24)};
}
void store(Color color, std::uint32_t& pixel) {
    pixel = toByte(color[0]) | toByte(color[1]) << 8 | toByte(color[2]) << 16 | toByte(color[3]) << 24;
}
float load(float value) { return value; }
void store(float value, float& pixel) { pixel = value; }

// Every row becomes the average of its neighbours over a window of `size`, which need not be whole.
template<class Value>
void average(const std::vector<Value>& from, std::vector<Value>& to, int rows, int width, double size) {
    // A size of 4 gives reach 1 and rest 0.5: three full rows and two halves, 4 in all, which
    // `scale` divides out.
    const int reach = int((size - 1) / 2);             // rows on each side that count in full
    const float rest = float((size - 1) / 2 - reach);  // share of the next ones
    const float scale = float(1 / size);
    std::vector<Value> sum(from.size() / std::size_t(rows));
    const auto add = [&](Value* target, int row, float share) {
        // Rows beyond the edge count as zero but still weigh in the divisor, so colour fades
        // towards the border.
        if (row < 0 || row >= rows) return;
        const Value* source = from.data() + std::ptrdiff_t(row) * width;
        for (int x = 0; x < width; ++x) target[x] += share * source[x];
    };

    // `sum` slides along with the rows, gaining one in front and losing one behind, so the cost
    // does not grow with the window.
    for (int row = 0; row < reach; ++row) add(sum.data(), row, 1);
    for (int row = 0; row < rows; ++row) {
        add(sum.data(), row + reach, 1);
        Value* target = to.data() + std::ptrdiff_t(row) * width;
        for (int x = 0; x < width; ++x) target[x] = sum[std::size_t(x)] * scale;
        // The partial rows go into the result only, since `sum` adds and removes whole rows.
        add(target, row - reach - 1, rest * scale);
        add(target, row + reach + 1, rest * scale);
        add(sum.data(), row - reach, -1);
    }
}

struct Direction {
    int length;               // pixels along it
    std::ptrdiff_t step;      // from one to the next
    int lines;                // side by side
    std::ptrdiff_t lineStep;  // from one line to the next
};

// Works on a few lines at a time, which stay in the processor's cache.
template<class Pixel>
void blurAlong(Pixel* picture, const Direction& direction, double size, int passes) {
    if (size <= 1) return;
    constexpr int linesAtOnce = 16;
    std::vector<decltype(load(*picture))> strip(std::size_t(direction.length) * linesAtOnce), next(strip.size());
    for (int first = 0; first < direction.lines; first += linesAtOnce) {
        const int count = std::min(linesAtOnce, direction.lines - first);
        // Packs the lines so that values at the same distance along them form one row, the layout
        // that `average` expects.
        const auto forEach = [&](auto&& action) {
            auto value = strip.begin();
            for (int i = 0; i < direction.length; ++i)
                for (int line = first; line < first + count; ++line)
                    action(*value++, picture[i * direction.step + line * direction.lineStep]);
        };
        forEach([](auto& value, Pixel& pixel) { value = load(pixel); });
        for (int pass = 0; pass < passes; ++pass) {
            average(strip, next, direction.length, count, size);
            std::swap(strip, next);
        }
        forEach([](auto& value, Pixel& pixel) { store(value, pixel); });
    }
}

template<class Pixel>
void blur(Pixel* picture, int width, int height, const Filter& filter, double scale) {
    blurAlong(picture, {width, 1, height, width}, filter.blurX * scale, filter.passes);
    blurAlong(picture, {height, width, width, 1}, filter.blurY * scale, filter.passes);
}

// Lays the blurred shape, in one colour, below the picture.
void glow(Canvas& picture, const Filter& filter, double scale) {
    const int width = picture.width(), height = picture.height();
    std::vector<float> shape(picture.pixels().size());
    std::ranges::transform(picture.pixels(), shape.begin(), [](std::uint32_t pixel) { return float(pixel >> 24); });
    blur(shape.data(), width, height, filter, scale);

    const double angle = filter.angle * std::numbers::pi / 180, distance = filter.distance * scale;
    const int right = int(std::lround(std::cos(angle) * distance)), down = int(std::lround(std::sin(angle) * distance));
    const float colors[] = {float(filter.color & 255), float(filter.color >> 8 & 255), float(filter.color >> 16 & 255),
                            255};

    auto pixel = picture.pixels().begin();
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x, ++pixel) {
            // Looks back by the offset: distance 4 at 45 degrees is 2.83 each way, rounded to 3
            // pixels right and 3 down.
            const int fromX = x - right, fromY = y - down;
            if (fromX < 0 || fromY < 0 || fromX >= width || fromY >= height) continue;
            // Strength lifts the soft edge before the cap: a value of 32 at strength 16 passes 255
            // and counts in full.
            const float mask = std::min(shape[std::size_t(fromY * width + fromX)] * float(filter.strength) / 255, 1.0f);
            // Only the room left by the picture's own alpha is filled: over alpha 200 a full mask
            // at filter alpha 1 adds 55, and opaque pixels stay as they are.
            const float share = mask * float(filter.alpha) * float(255 - (*pixel >> 24)) / 255;
            if (share <= 0) continue;
            for (int i = 0; i < 4; ++i) *pixel += toByte(colors[i] * share) << 8 * i;
        }
    }
}

}  // namespace

// The reaches add up because each filter works on the output of the last. A blur of 4 in 3 passes
// with distance 5 reaches 6 + 5 + 1 = 12.
double filterReach(std::span<const Filter> filters) {
    double reach = 0;
    for (const Filter& filter : filters)
        reach += std::max(filter.blurX, filter.blurY) * filter.passes / 2 + std::abs(filter.distance) + 1;
    return reach;
}

void applyFilters(Canvas& picture, std::span<const Filter> filters, double scale) {
    for (const Filter& filter : filters) {
        if (filter.kind == Filter::Kind::blur)
            blur(picture.pixels().data(), picture.width(), picture.height(), filter, scale);
        else
            glow(picture, filter, scale);
    }
}

}  // namespace fern::platform
