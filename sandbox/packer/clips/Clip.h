#pragma once

#include <map>
#include <string>
#include <vector>

#include "sandbox/packer/paint/Drawing.h"
#include "sandbox/packer/Plan.h"

namespace fern::packer {

inline Matrix placedAt(double x, double y, double scale = 1) { return {scale, 0, 0, scale, x, y}; }

// One of a clip's pictures, as it lies in one frame.
struct Sprite {
    int picture = 0;
    Matrix place;
    double alpha = 1;
};
using Frame = std::vector<Sprite>;

// A named place on a clip, to which the game attaches things.
struct ClipPoint {
    std::string name;
    Point at;
    double scaleX = 1;
    double scaleY = 1;
    std::vector<Point> onwards = {};  // of one that moves: its places from the second frame on
};

struct Animation {
    std::vector<Frame> frames;
    std::map<int, std::string> labels;
    std::vector<ClipPoint> points;
};

// Pictures, and how animations move them. Frames cost no texture.
struct Clip {
    std::string name;
    std::vector<Drawing> pictures;
    std::map<std::string, Animation> animations;

    // Of these pictures only a part is shown, to meet its neighbours without a seam; what lies around the part keeps
    // the edge clean.
    std::map<int, Rectangle> windows;

    int add(Drawing picture) {
        pictures.push_back(std::move(picture));
        return int(pictures.size()) - 1;
    }
    int add(Drawing picture, const Rectangle& window) {
        windows[int(pictures.size())] = window;
        return add(std::move(picture));
    }
    // An animation of one frame that shows one picture.
    void addStill(const std::string& animation, Drawing picture, std::vector<ClipPoint> points = {}) {
        animations[animation] = {{{{add(std::move(picture)), {}}}}, {}, std::move(points)};
    }
};

inline Clip named(const std::string& name) {
    Clip clip;
    clip.name = name;
    return clip;
}

inline void drawFrame(Drawing& drawing, const Clip& clip, const Frame& frame, const Matrix& place) {
    for (auto& sprite : frame) {
        drawing.draw(clip.pictures[std::size_t(sprite.picture)], sprite.place.then(place), sprite.alpha);
    }
}

enum class Texels { plain, blocks };  // 4 bytes a texel, or 1 with slight losses

struct ClipGroup {
    std::string name;  // of its textures: name_1, name_2 …
    std::string folder = "our_assets";
    Texels texels = Texels::blocks;
    double scale = 1.3;  // texels for each unit, for the largest zoom
    int pageSide = 2048;
};

// Writes the clip files and as few textures as hold them.
void packClips(Output& output, const ClipGroup& group, const std::vector<Clip>& clips);

}  // namespace fern::packer
