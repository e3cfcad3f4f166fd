#pragma once

#include <vector>

#include "lumencore/render/Vertex.h"
#include "tests/bench/Bench.h"

// What the time of a frame is compared with: a full map, drawn with no renderer.
namespace fern::bench {

using lumencore::Vertex;

constexpr int NODES = 2500;
constexpr int QUADS = 4;
constexpr int TEXTURES = 8;

// Where object `i` of the map stands, and its texture.
struct Place {
    explicit Place(int i) : x(i % 50 * 20), y(i / 50 * 15), texture(i * 5 % TEXTURES) {}
    int x, y, texture;
};

constexpr int VERTICES = QUADS * 4;  // of one object

inline Vertex vertexOfClip(int i) {
    return {float(i % 2 * 20), float(i / 2 % 2 * 20), float(i % 2), float(i / 2 % 2), 1};
}

// The least that must be done: every vertex scaled, moved and written.
class BareLoop {
public:
    static double seconds() {
        BareLoop loop;
        int shift = 0;
        return Bench::secondsOf([&] { loop.run(float(shift++ % 20)); }, 2000);
    }

    BareLoop() {
        for (int i = 0; i < NODES * VERTICES; ++i) in_.push_back(vertexOfClip(i));
        out_.resize(in_.size());
    }
    [[gnu::noinline]] void run(float x) {
        const Vertex* from = in_.data();
        Vertex* to = out_.data();
        for (const Place& place : places_) {
            const float left = float(place.x) + x, top = float(place.y);
            for (int i = 0; i < VERTICES; ++i, ++from, ++to)
                *to = {from->x * scale_ + left, from->y * scale_ + top, from->u, from->v, from->alpha};
        }
    }
    const std::vector<Vertex>& result() const { return out_; }

private:
    static std::vector<Place> allPlaces() {
        std::vector<Place> places;
        for (int i = 0; i < NODES; ++i) places.emplace_back(i);
        return places;
    }

    const std::vector<Place> places_ = allPlaces();
    float scale_ = 1;
    std::vector<Vertex> in_;
    std::vector<Vertex> out_;
};

}  // namespace fern::bench
