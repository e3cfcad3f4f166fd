#include "platform/stage/Filter.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

#include "platform/stage/Canvas.h"

namespace fern::platform {

namespace {

// One channel of a picture, as numbers from 0 to 255.
struct Plane {
    Plane(int width, int height) : width(width), height(height), values(std::size_t(width) * std::size_t(height)) {}

    float* row(int y) { return values.data() + std::ptrdiff_t(y) * width; }
    const float* row(int y) const { return values.data() + std::ptrdiff_t(y) * width; }

    int width;
    int height;
    std::vector<float> values;
};

Plane channel(Canvas& picture, int shift) {
    Plane plane(picture.width(), picture.height());
    std::ranges::transform(picture.pixels(), plane.values.begin(),
                           [&](std::uint32_t pixel) { return float(pixel >> shift & 255); });
    return plane;
}

void turn(const Plane& from, Plane& to) {
    to.width = from.height;
    to.height = from.width;
    for (int y = 0; y < from.height; ++y)
        for (int x = 0; x < from.width; ++x) to.row(x)[y] = from.row(y)[x];
}

// Every value becomes the average over a window of `size`, which need not be whole.
void blurDown(const Plane& from, Plane& to, double size) {
    const int reach = int((size - 1) / 2);             // rows on each side that count in full
    const float rest = float((size - 1) / 2 - reach);  // share of the next ones
    const float scale = float(1 / size);
    std::vector<float> sum(std::size_t(from.width));
    const auto add = [&](float* target, int y, float share) {
        if (y < 0 || y >= from.height) return;
        const float* row = from.row(y);
        for (int x = 0; x < from.width; ++x) target[x] += share * row[x];
    };

    for (int y = 0; y < reach; ++y) add(sum.data(), y, 1);
    for (int y = 0; y < from.height; ++y) {
        add(sum.data(), y + reach, 1);
        float* target = to.row(y);
        for (int x = 0; x < from.width; ++x) target[x] = sum[std::size_t(x)] * scale;
        add(target, y - reach - 1, rest * scale);
        add(target, y + reach + 1, rest * scale);
        add(sum.data(), y - reach, -1);
    }
}

Plane blurred(Plane plane, const Filter& filter, double scale) {
    Plane next(plane.width, plane.height);
    const auto blurTimes = [&](double size) {
        for (int pass = 0; pass < filter.passes && size > 1; ++pass) {
            blurDown(plane, next, size);
            std::swap(plane, next);
        }
    };
    const auto turnOver = [&] {
        turn(plane, next);
        std::swap(plane, next);
        std::swap(next.width, next.height);
    };
    blurTimes(filter.blurY * scale);
    turnOver();
    blurTimes(filter.blurX * scale);
    turnOver();
    return plane;
}

std::uint32_t toByte(float value) { return std::uint32_t(std::clamp(value, 0.0f, 255.0f) + 0.5f); }

void blur(Canvas& picture, const Filter& filter, double scale) {
    for (int shift = 0; shift < 32; shift += 8) {
        const Plane plane = blurred(channel(picture, shift), filter, scale);
        auto pixel = picture.pixels().begin();
        for (const float value : plane.values) {
            *pixel = (*pixel & ~(255u << shift)) | toByte(value) << shift;
            ++pixel;
        }
    }
}

// Lays the blurred shape, in one colour, below the picture.
void glow(Canvas& picture, const Filter& filter, double scale) {
    const Plane shape = blurred(channel(picture, 24), filter, scale);
    const double angle = filter.angle * std::numbers::pi / 180, distance = filter.distance * scale;
    const int right = int(std::lround(std::cos(angle) * distance)), down = int(std::lround(std::sin(angle) * distance));
    const float colors[] = {float(filter.color & 255), float(filter.color >> 8 & 255), float(filter.color >> 16 & 255),
                            255};

    auto pixel = picture.pixels().begin();
    for (int y = 0; y < shape.height; ++y) {
        for (int x = 0; x < shape.width; ++x, ++pixel) {
            const int fromX = x - right, fromY = y - down;
            if (fromX < 0 || fromY < 0 || fromX >= shape.width || fromY >= shape.height) continue;
            const float mask = std::min(shape.row(fromY)[fromX] * float(filter.strength) / 255, 1.0f);
            const float share = mask * float(filter.alpha) * float(255 - (*pixel >> 24)) / 255;
            if (share <= 0) continue;
            for (int i = 0; i < 4; ++i) *pixel += toByte(colors[i] * share) << 8 * i;
        }
    }
}

}  // namespace

double filterReach(std::span<const Filter> filters) {
    double reach = 0;
    for (const Filter& filter : filters)
        reach += std::max(filter.blurX, filter.blurY) * filter.passes / 2 + std::abs(filter.distance) + 1;
    return reach;
}

void applyFilters(Canvas& picture, std::span<const Filter> filters, double scale) {
    for (const Filter& filter : filters) {
        if (filter.kind == Filter::Kind::blur)
            blur(picture, filter, scale);
        else
            glow(picture, filter, scale);
    }
}

}  // namespace fern::platform
