/*
 * Turns clips, which are drawings with animations that place them, into textures and clip files.
 * `packClips` first renders all pictures, then spreads them over sheets, and only then writes,
 * because texture coordinates depend on the final place and size of a sheet. `ClipWriter` lays out
 * the quads of each frame as plain vertices, and adds the touch outline, labels and named points.
 * Rendering and writing run in parallel over clips or sheets; the choice of sheets runs in order,
 * since each clip depends on the room that earlier ones left.
 */
#include <algorithm>
#include <cmath>

#include "platform/base/Value.h"
#include "platform/io/Formats.h"
#include "sandbox/packer/clips/Clip.h"
#include "sandbox/packer/Parallel.h"
#include "sandbox/packer/texture/PictureSheet.h"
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

// --- The outline that answers touches: the reach of what is solid, in bands from top to bottom.

Value hitMask(const Frame& frame, const std::vector<Picture>& pictures, double scale) {
    // Every third texel in both directions is enough for so rough an outline. Where nothing is
    // solid, `reach` stays empty and so does the path.
    constexpr int solid = 150;  // shadows are fainter
    constexpr double band = 8;
    std::map<int, std::pair<double, double>> reach;
    for (auto& sprite : frame) {
        auto& picture = pictures[std::size_t(sprite.picture)];
        for (int y = 0; y < picture.height; y += 3) {
            for (int x = 0; x < picture.width; x += 3) {
                if (Picture::alpha(picture.at(x, y)) < solid) continue;
                const Point p = sprite.place.apply(Point{(picture.left + x) / scale, (picture.top + y) / scale});
                // Rounding down keeps bands above the origin apart from those below: y = 20 falls
                // in row 2, y = -3 in row -1. A new row starts with this point as both ends, and
                // the next two lines widen it.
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
    // Goes down the left ends and back up the right ones, which closes the outline without
    // crossing. Each end sits in the middle of its band, so row 2 gives y = 20. Three rows make
    // six points.
    for (auto& [row, ends] : reach) add(ends.first, (row + 0.5) * band);
    for (auto i = reach.rbegin(); i != reach.rend(); ++i) add(i->second.second, (i->first + 0.5) * band);
    return {{"path", path}, {"indices", Value::list()}};
}

Value pointTracks(const std::vector<ClipPoint>& points) {
    Value tracks = Value::list();
    for (auto& point : points) {
        Value frames = Value::list(), xs = Value::list(), ys = Value::list();
        // The first place is in `at` and the others in `onwards`, so two places onwards give the
        // key frames 0, 1 and 2. A point that doesn't move gets the single key frame 0.
        for (std::size_t frame = 0; frame <= point.onwards.size(); ++frame) {
            const Point at = frame == 0 ? point.at : point.onwards[frame - 1];
            frames.push(frame);
            xs.push(at.x);
            ys.push(at.y);
        }
        // The tracks run side by side, so a value that doesn't change is repeated for each key
        // frame.
        auto always = [&](const Value& value) { return Value::list(std::vector<Value>(frames.size(), value)); };
        tracks.push({{"name", point.name},
                     {"keyFramesNumbers", frames},
                     {"x", xs},
                     {"y", ys},
                     {"scaleX", always(point.scaleX)},
                     {"scaleY", always(point.scaleY)},
                     {"visible", always(true)}});
    }
    return tracks;
}

// Writes one clip. It keeps references to the clip, its pictures and their places, which must
// outlive it; pictures and places are both indexed by `Sprite::picture`.
class ClipWriter {
public:
    ClipWriter(const Clip& clip, const std::vector<Picture>& pictures, const std::vector<Placed>& placed,
               std::string texture, double scale)
        : clip_(clip), pictures_(pictures), placed_(placed), texture_(std::move(texture)), scale_(scale) {}

    Value write() {
        Value animations = Value::object();
        for (auto& [name, animation] : clip_.animations) animations.set(name, writeAnimation(animation));
        // Comes after the animations, because `writeQuad` widens the bounds with each corner it
        // writes.
        Value bounds = Value::list({bounds_.x, bounds_.y, bounds_.right(), bounds_.bottom()});
        return {{"name", clip_.name}, {"bounds", bounds}, {"animations", animations}};
    }

private:
    Value writeAnimation(const Animation& animation) {
        std::vector<float> vertices;
        Value vertexBegin = Value::list(), vertexLength = Value::list();
        Value indexLength = Value::list(), textures = Value::list();
        int first = 0;
        for (auto& frame : animation.frames) {
            for (auto& sprite : frame) writeQuad(sprite, vertices);
            // A vertex is five floats and a quad four vertices. A frame of two sprites adds 40
            // floats, so 8 vertices, and needs 12 indices, two triangles for each quad. `first`
            // counts the vertices of the earlier frames.
            const int count = int(vertices.size()) / 5 - first;
            vertexBegin.push(first);
            vertexLength.push(count);
            indexLength.push(count * 3 / 2);
            textures.push(texture_);
            first += count;
        }
        Value labels = Value::list();
        for (auto& [frame, label] : animation.labels) labels.push(Value::list({frame, label}));
        // The floats are stored as they lie in memory, in the byte order of the machine that
        // packs.
        const auto* bytes = reinterpret_cast<const std::uint8_t*>(vertices.data());
        // The touch outline comes from the first frame alone, so an animation must have at least
        // one frame.
        return {{"totalFrames", animation.frames.size()},
                {"vertexData", Bytes(bytes, bytes + vertices.size() * sizeof(float))},
                {"frameVertexRangeBegin", vertexBegin},
                {"frameVertexRangeLength", vertexLength},
                {"frameIndexRangeLength", indexLength},
                {"frameTexture", textures},
                {"hitmask", hitMask(animation.frames.front(), pictures_, scale_)},
                {"labels", labels},
                {"metaNodes", pointTracks(animation.points)}};
    }

    void writeQuad(const Sprite& sprite, std::vector<float>& vertices) {
        auto& place = placed_[std::size_t(sprite.picture)];
        // The corners go left top, right top, left bottom, right bottom. Each vertex is x, y, u, v
        // and alpha, and the 5 in `writeAnimation` must match this.
        for (int corner = 0; corner < 4; ++corner) {
            const bool isRight = corner % 2, isLow = corner / 2;
            const Point p = sprite.place.apply(
                Point{isRight ? place.area.right() : place.area.x, isLow ? place.area.bottom() : place.area.y});
            for (double value : {p.x, p.y, isRight ? place.u1 : place.u0, isLow ? place.v1 : place.v0, sprite.alpha}) {
                vertices.push_back(float(value));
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
    // Each job fills only the list of its own clip, so no lock is needed. Pictures keep their
    // order, since sprites refer to them by number.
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

Placed placeOn(const PictureSheet& sheet, const Picture& picture, double scale, const Rectangle* window) {
    // A quad reaches one texel beyond its picture, so that the edge fades out.
    const Rectangle area = window ? *window
                                  : Rectangle{(picture.left - 1) / scale, (picture.top - 1) / scale,
                                              (picture.width + 2) / scale, (picture.height + 2) / scale};
    const auto place = sheet.placeOf(picture);
    // The picture's own corner lies at `place`, and the quad's corner is found relative to it.
    // Without a window this gives `place.x - 1`. With a window at 10 units and a scale of 1.3, the
    // quad starts at texel 13; if the picture starts at 5, that is 8 texels inside it, past the
    // margin.
    const double x = place.x + area.x * scale - picture.left, y = place.y + area.y * scale - picture.top;
    return {area, x / sheet.width(), y / sheet.height(), (x + area.width * scale) / sheet.width(),
            (y + area.height * scale) / sheet.height()};
}

void writeTexture(Output& output, const std::string& file, const Picture& sheet, Texels texels) {
    // Plain texels get no PNG beside them, whatever the devices.
    if (texels == Texels::plain) return output.write(file + ".atf", plainTexture(sheet, mipLevels));
    output.write(file + ".atf", blockTexture(sheet, output.devices, mipLevels));
    // Some desktops read no blocks.
    if (output.devices == Devices::desktops) output.write(file + ".png", sheet.png());
}

}  // namespace

void packClips(Output& output, const ClipGroup& group, const std::vector<Clip>& clips) {
    const auto pictures = renderAll(clips, group.scale);

    // All pictures of a clip lie on one sheet, since a frame has one texture.
    std::vector<PictureSheet> sheets;
    // Chosen in the order of the clips, each going to the first sheet with room for it. This order
    // also decides the numbers in the texture names.
    std::vector<std::size_t> sheetOf(clips.size());
    for (std::size_t i = 0; i < clips.size(); ++i) {
        auto& sheet = sheetOf[i];
        while (sheet < sheets.size() && !sheets[sheet].add(pictures[i])) ++sheet;
        // A new sheet is opened only when no earlier one took the clip. If even an empty page
        // refuses it, no other could help.
        if (sheet == sheets.size() && !sheets.emplace_back(group.pageSide, gap, gap / 2).add(pictures[i])) {
            throw std::runtime_error("the pictures of " + clips[i].name + " are too large for a texture");
        }
    }

    auto textureName = [&](std::size_t sheet) { return group.name + "_" + std::to_string(sheet + 1); };
    // The sheets are complete from here on, and the jobs below only read them. `Output::write` may
    // be called from several jobs at once.
    inParallel(sheets.size(), [&](std::size_t i) {
        writeTexture(output, group.folder + "/textures/" + textureName(i), sheets[i].compose(), group.texels);
    });
    inParallel(clips.size(), [&](std::size_t i) {
        std::vector<Placed> placed;
        for (std::size_t p = 0; p < pictures[i].size(); ++p) {
            auto window = clips[i].windows.find(int(p));
            placed.push_back(placeOn(sheets[sheetOf[i]], pictures[i][p], group.scale,
                                     window == clips[i].windows.end() ? nullptr : &window->second));
        }
        ClipWriter writer(clips[i], pictures[i], placed, textureName(sheetOf[i]), group.scale);
        output.write(group.folder + "/clips/" + clips[i].name + ".amf", writeAmf3(writer.write()));
    });
}

}  // namespace fern::packer
