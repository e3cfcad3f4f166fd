#include <algorithm>
#include <bit>
#include <cmath>
#include <set>

#include "platform/base/Value.h"
#include "platform/io/Formats.h"
#include "sandbox/packer/clips/Clip.h"
#include "sandbox/packer/Parallel.h"
#include "sandbox/packer/texture/Atlas.h"
#include "sandbox/packer/texture/Texture.h"

namespace fern::packer {
namespace {

constexpr int mipLevels = 3;
constexpr int gap = 4;     // between pictures: one texel in the smallest level, and blocks of their own
constexpr int margin = 8;  // of what lies around a picture that meets its neighbours

// A picture on its page. `area` is what a quad covers, in the clip's units; the texture coordinates fit it.
struct Placed {
    Rectangle area;
    double u0 = 0, v0 = 0, u1 = 0, v1 = 0;
};

struct Page {
    Atlas atlas;
    std::vector<std::pair<const Picture*, Atlas::Place>> pictures;
};

int roundedUp(int size) { return (size + gap + 3) / 4 * 4; }

Picture compose(const Page& page, int width, int height) {
    Picture sheet(width, height);
    for (auto& [picture, place] : page.pictures) sheet.put(*picture, place.x + gap / 2, place.y + gap / 2);
    return sheet;
}

// --- The outline that answers touches: the reach of what is solid, in bands from top to bottom.

Value hitMask(const Frame& frame, const std::vector<Picture>& pictures, double scale) {
    constexpr int solid = 150;  // shadows are fainter
    constexpr double band = 8;
    std::map<int, std::pair<double, double>> reach;
    for (auto& sprite : frame) {
        auto& picture = pictures[std::size_t(sprite.picture)];
        for (int y = 0; y < picture.height; y += 3) {
            for (int x = 0; x < picture.width; x += 3) {
                if (Picture::alpha(picture.at(x, y)) < solid) continue;
                const Point p = sprite.place.apply(Point{(picture.left + x) / scale, (picture.top + y) / scale});
                auto [row, isNew] = reach.try_emplace(int(std::floor(p.y / band)), p.x, p.x);
                row->second.first = std::min(row->second.first, p.x);
                row->second.second = std::max(row->second.second, p.x);
            }
        }
    }
    Value path = Value::list();
    auto add = [&](double x, double y) {
        path.push(std::round(x));
        path.push(std::round(y));
    };
    for (auto& [row, ends] : reach) add(ends.first, (row + 0.5) * band);
    for (auto i = reach.rbegin(); i != reach.rend(); ++i) add(i->second.second, (i->first + 0.5) * band);
    return {{"path", path}, {"indices", Value::list()}};
}

Value pointTracks(const std::vector<ClipPoint>& points) {
    Value tracks = Value::list();
    for (auto& point : points) {
        auto one = [](Value value) { return Value::list({std::move(value)}); };
        tracks.push({{"name", point.name},
                     {"keyFramesNumbers", one(0)},
                     {"x", one(point.at.x)},
                     {"y", one(point.at.y)},
                     {"scaleX", one(point.scaleX)},
                     {"scaleY", one(point.scaleY)},
                     {"visible", one(true)}});
    }
    return tracks;
}

class ClipWriter {
public:
    ClipWriter(const Clip& clip, const std::vector<Picture>& pictures, const std::vector<Placed>& placed,
               std::string texture, double scale)
        : clip_(clip), pictures_(pictures), placed_(placed), texture_(std::move(texture)), scale_(scale) {}

    Value write() {
        Value animations = Value::object();
        for (auto& [name, animation] : clip_.animations) animations.set(name, writeAnimation(animation));
        Value bounds = Value::list({bounds_.x, bounds_.y, bounds_.right(), bounds_.bottom()});
        return {{"name", clip_.name}, {"bounds", bounds}, {"animations", animations}};
    }

private:
    Value writeAnimation(const Animation& animation) {
        Value vertices = Value::list(), indices = Value::list();
        Value vertexBegin = Value::list(), vertexLength = Value::list();
        Value indexBegin = Value::list(), indexLength = Value::list(), textures = Value::list();
        int first = 0;
        for (auto& frame : animation.frames) {
            for (auto& sprite : frame) writeQuad(sprite, vertices);
            const int count = int(vertices.size()) / 5 - first;
            for (int quad = first; quad < first + count; quad += 4) {
                for (int corner : {0, 1, 2, 1, 2, 3}) indices.push(quad + corner);
            }
            vertexBegin.push(first);
            vertexLength.push(count);
            indexBegin.push(first * 3 / 2);
            indexLength.push(count * 3 / 2);
            textures.push(texture_);
            first += count;
        }
        Value labels = Value::list();
        for (auto& [frame, label] : animation.labels) labels.push(Value::list({frame, label}));
        return {{"totalFrames", animation.frames.size()},
                {"vertexData", vertices},
                {"indexData", indices},
                {"frameVertexRangeBegin", vertexBegin},
                {"frameVertexRangeLength", vertexLength},
                {"frameIndexRangeBegin", indexBegin},
                {"frameIndexRangeLength", indexLength},
                {"frameTexture", textures},
                {"hitmask", hitMask(animation.frames.front(), pictures_, scale_)},
                {"labels", labels},
                {"metaNodes", pointTracks(animation.points)}};
    }

    void writeQuad(const Sprite& sprite, Value& vertices) {
        auto& place = placed_[std::size_t(sprite.picture)];
        for (int corner = 0; corner < 4; ++corner) {
            const bool isRight = corner % 2, isLow = corner / 2;
            const Point p = sprite.place.apply(
                Point{isRight ? place.area.right() : place.area.x, isLow ? place.area.bottom() : place.area.y});
            for (double value : {p.x, p.y, isRight ? place.u1 : place.u0, isLow ? place.v1 : place.v0, sprite.alpha}) {
                vertices.push(std::round(value * 1e5) / 1e5);
            }
            bounds_ = bounds_.united({p.x, p.y, 0.01, 0.01});
        }
    }

    const Clip& clip_;
    const std::vector<Picture>& pictures_;
    const std::vector<Placed>& placed_;
    std::string texture_;
    double scale_;
    Rectangle bounds_;
};

std::vector<std::vector<Picture>> renderAll(const std::vector<Clip>& clips, double scale) {
    std::vector<std::vector<Picture>> pictures(clips.size());
    inParallel(clips.size(), [&](std::size_t i) {
        auto& clip = clips[i];
        for (int p = 0; p < int(clip.pictures.size()); ++p) {
            auto window = clip.windows.find(p);
            const auto& drawing = clip.pictures[std::size_t(p)];
            pictures[i].push_back(window == clip.windows.end()
                                      ? drawing.render(scale)
                                      : drawing.render(scale, window->second.grown(margin / scale)));
        }
    });
    return pictures;
}

}  // namespace

void packClips(Output& output, const ClipGroup& group, const std::vector<Clip>& clips) {
    const auto pictures = renderAll(clips, group.scale);

    // All pictures of a clip lie on one page, since a frame has one texture.
    std::vector<Page> pages;
    std::vector<std::size_t> pageOf(clips.size());
    std::vector<std::vector<Atlas::Place>> places(clips.size());
    for (std::size_t i = 0; i < clips.size(); ++i) {
        std::vector<Atlas::Size> sizes;
        for (auto& picture : pictures[i]) sizes.push_back({roundedUp(picture.width), roundedUp(picture.height)});
        std::size_t page = 0;
        while (page < pages.size() && !pages[page].atlas.add(sizes, places[i])) ++page;
        if (page == pages.size() && !pages.emplace_back(Atlas(group.pageSide)).atlas.add(sizes, places[i])) {
            throw std::runtime_error("the pictures of " + clips[i].name + " are too large for a texture");
        }
        pageOf[i] = page;
        for (std::size_t p = 0; p < sizes.size(); ++p) pages[page].pictures.push_back({&pictures[i][p], places[i][p]});
    }

    std::vector<int> heights;
    for (auto& page : pages) heights.push_back(int(std::bit_ceil(unsigned(page.atlas.usedHeight()))));
    auto textureName = [&](std::size_t page) { return group.name + "_" + std::to_string(page + 1); };
    inParallel(pages.size(), [&](std::size_t i) {
        const Picture sheet = compose(pages[i], group.pageSide, heights[i]);
        const bool isPlain = group.texels == Texels::plain;
        output.write(group.folder + "/textures/" + textureName(i) + ".atf",
                     isPlain ? plainTexture(sheet, mipLevels) : blockTexture(sheet, mipLevels));
    });

    inParallel(clips.size(), [&](std::size_t i) {
        std::vector<Placed> placed;
        for (int p = 0; p < int(pictures[i].size()); ++p) {
            // A quad reaches one texel beyond its picture, so that the edge fades out.
            auto& picture = pictures[i][std::size_t(p)];
            auto window = clips[i].windows.find(p);
            const double k = group.scale, wide = group.pageSide, high = heights[pageOf[i]];
            const Rectangle area = window != clips[i].windows.end()
                                       ? window->second
                                       : Rectangle{(picture.left - 1) / k, (picture.top - 1) / k,
                                                   (picture.width + 2) / k, (picture.height + 2) / k};
            const double x = places[i][std::size_t(p)].x + gap / 2 + area.x * k - picture.left;
            const double y = places[i][std::size_t(p)].y + gap / 2 + area.y * k - picture.top;
            placed.push_back({area, x / wide, y / high, (x + area.width * k) / wide, (y + area.height * k) / high});
        }
        ClipWriter writer(clips[i], pictures[i], placed, textureName(pageOf[i]), group.scale);
        output.write(group.folder + "/clips/" + clips[i].name + ".amf", writeAmf3(writer.write()));
    });
}

}  // namespace fern::packer
