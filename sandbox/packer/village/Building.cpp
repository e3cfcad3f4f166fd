/*
 * Turns a description into a clip of layered pictures and named points. The constructor walks
 * through the parts in order: still ones gather in one drawing, and a moving one closes that
 * drawing and adds a layer of its own, so the order of layers is the order of painting. finish()
 * then asks the layers for their sprites, once for each animation and frame. Everything is shifted
 * so that the anchor, the centre of a tile, becomes the origin.
 */
#include "sandbox/packer/village/Building.h"

#include <algorithm>
#include <map>
#include <set>
#include <stdexcept>

#include "platform/io/Formats.h"
#include "sandbox/packer/figures/Figure.h"
#include "sandbox/packer/village/BuildingParts.h"
#include "sandbox/packer/village/Machinery.h"

namespace fern::packer {
namespace {

// Good for one clip: the constructor fills the layers, and finish() moves the clip out, so call it
// once. It keeps a reference to the props, which must outlive it.
class Builder {
public:
    Builder(const Value& description, const Props& props) : props_(props) {
        columns_ = description["size"][0].toInt(1);
        rows_ = description["size"][1].toInt(1);
        anchor_ = project({columns_ / 2 + 0.5, rows_ / 2 + 0.5, 0});
        for (auto [name, place] : description["points"].members())
            ownPoints_.push_back({std::string(name), fromAnchor(pointOf(place))});
        // All shadows come before the first part, so none darkens a part behind it. They are not
        // in the layer of a part marked "in", which opens only after them.
        for (auto& part : description["parts"].items()) drawPartShadow(still_, part);
        for (auto& part : description["parts"].items()) {
            // Earlier parts must be closed off first, or they would end up in the layer that is
            // limited to these animations.
            if (part.has("in")) finishLayer();
            add(part);
            if (!part.has("in")) continue;
            finishLayer();
            for (auto& animation : part["in"].items()) layers_.back().animations.insert(animation.toText());
        }
        finishLayer();
    }

    Clip finish(const std::string& name, const std::vector<std::string>& animations) {
        clip_.name = name;
        // One moving layer makes the whole clip run for loopFrames frames; otherwise one frame is
        // enough. The share runs from 0 to just under 1, so the last frame does not repeat the
        // first.
        const bool moves = std::any_of(layers_.begin(), layers_.end(), [](auto& layer) { return layer.moves; });
        for (auto& animation : animations) {
            auto& made = clip_.animations[animation];
            for (int frame = 0; frame < (moves ? loopFrames : 1); ++frame) {
                made.frames.push_back(frameOf(animation, double(frame) / loopFrames));
            }
            made.points = points();
        }
        return std::move(clip_);
    }

private:
    // Some pictures at their places, at each share of the loop.
    struct Layer {
        std::function<Frame(double share)> sprites;
        bool moves = false;
        std::set<std::string> animations;  // none: all
    };

    Frame frameOf(const std::string& animation, double share) const {
        Frame sprites;
        for (auto& layer : layers_) {
            if (!layer.animations.empty() && !layer.animations.contains(animation)) continue;
            for (auto& sprite : layer.sprites(share)) sprites.push_back(sprite);
        }
        return sprites;
    }

    Matrix moved(Point at) const { return placedAt(at.x - anchor_.x, at.y - anchor_.y); }

    // Turns the still parts gathered so far into one picture and one layer. With nothing gathered
    // it does nothing. The drawing has to give its top before it is moved into the clip.
    void finishLayer() {
        if (still_.isEmpty()) return;
        top_ = std::min(top_, double(still_.render(1).top));  // its bounds hold what a clip has cut off, too
        const Frame sprites = {{clip_.add(std::move(still_)), moved({})}};
        layers_.push_back({[=](double) { return sprites; }, false, {}});
        still_ = Drawing();
    }

    // Closes the still drawing first, so that earlier parts stay behind the mover and later ones
    // come in front. Each place of the mover is applied before its home in the building.
    void addMover(Mover mover, const Point3& at) {
        finishLayer();
        const int picture = clip_.add(std::move(mover.picture));
        const Matrix home = moved(project(at));
        layers_.push_back({[=, places = std::move(mover.places)](double share) {
                               Frame sprites;
                               for (auto& place : places(share)) sprites.push_back({picture, place.then(home)});
                               return sprites;
                           },
                           true,
                           {}});
    }

    void add(const Value& part) {
        static const std::map<std::string_view, void (Builder::*)(const Value&)> moving = {
            {"chimney", &Builder::addChimney}, {"wheel", &Builder::addWheel},   {"flag", &Builder::addFlag},
            {"smoke", &Builder::addSmoke},     {"figure", &Builder::addFigure}, {"sparkle", &Builder::addSparkle},
            {"fire", &Builder::addFire},
        };
        // The first member that names a kind decides and the others are settings, so in a chimney
        // with "smoke" the chimney has to come first.
        for (auto [member, value] : part.members()) {
            if (auto draw = stillPart(member)) return draw(still_, part, props_);
            if (auto kind = moving.find(member); kind != moving.end()) return (this->*kind->second)(part);
        }
        throw std::runtime_error("no kind of part: " + writeJson(part));
    }

    void addChimney(const Value& part) {
        const auto at = pointOf(part["chimney"]);
        const double wide = part["width"].toReal(0.26), high = part["height"].toReal(0.6);
        drawBox(still_, {at.x, at.y, at.x + wide, at.y + wide, at.z, high}, colourOf(part, "colour", "brick"));
        drawBox(still_, {at.x - 0.03, at.y - 0.03, at.x + wide + 0.03, at.y + wide + 0.03, at.z + high, 0.07},
                colourOf(part, "colour", "brick").lit(1.1));
        if (part.has("smoke")) addSmoke({at.x + wide / 2, at.y + wide / 2, at.z + high + 0.1}, part["smoke"].toReal(1));
    }

    void addWheel(const Value& part) {
        addMover(makeWheel(part["wheel"].toText(), sideOf(part), part["radius"].toReal(0.5)), pointOf(part["at"]));
    }

    void addFlag(const Value& part) {
        constexpr double cloth = 0.435;  // from the upper end of its pole to the flag's own foot
        // The flag hangs from the upper end, whatever the pole's length: with a pole of 1, the
        // flag's foot lies 1 - 0.435 = 0.565 above the foot of the pole.
        const Point3 foot = pointOf(part["at"]), end = foot + Point3{0, 0, part["pole"].toReal(cloth)};
        const auto pole = Path::line({project(foot), project(end)});
        still_.stroke(pole, ink::outline, 7);
        still_.stroke(pole, Colour("log"), 3.4);
        still_.shape(Path::ellipse(project(end), 3.6, 3.6), Paint::round(Colour("gold")), 1.8);
        addMover(makeFlag(colourOf(part, "flag", "red")), end - Point3{0, 0, cloth});
    }

    void addSmoke(const Value& part) { addSmoke(pointOf(part["at"]), part["smoke"].toReal(1)); }

    // The game lets it rise while the building is at work.
    void addSmoke(const Point3& from, double size) { ownPoints_.push_back({"fx_smoke", fromAnchor(from), size, size}); }

    // The same for the flames in an oven.
    void addFire(const Value& part) { ownPoints_.push_back({"fx_fire", fromAnchor(pointOf(part["fire"]))}); }

    void addSparkle(const Value& part) {
        addMover(makeSparkle(colourOf(part, "sparkle", "gold"), part["scale"].toReal(1)), pointOf(part["at"]));
    }

    // An animal of the house, which plays one of its animations.
    void addFigure(const Value& part) {
        finishLayer();
        Clip figure = props_.figure(part["figure"].toText());
        // The figure numbers its pictures from 0, so its sprites are shifted by the pictures
        // already in the clip: with 5 there, its picture 2 becomes 7. That relies on add()
        // appending them in order.
        const int first = int(clip_.pictures.size());
        for (auto& picture : figure.pictures) clip_.add(std::move(picture));
        const Point at = project(pointOf(part["at"]));
        const double mirror = part["mirrored"].isTrue() ? -1 : 1;
        // Mirrors about the figure's own origin before moving it, or the flip would also throw it
        // to the other side.
        const Matrix home = Matrix{mirror, 0, 0, 1, 0, 0}.then(moved(at));
        const auto frames = figure.animations.at(textOf(part, "animation", "1")).frames;
        layers_.push_back({[=](double share) {
                               // Turns the share back into a frame number, with 0.5 against
                               // rounding down, and starts over when the figure has fewer frames:
                               // frame 12 of the loop shows frame 2 of 10. There must be at least
                               // one frame.
                               Frame sprites = frames[std::size_t(share * loopFrames + 0.5) % frames.size()];
                               for (auto& sprite : sprites) {
                                   sprite.picture += first;
                                   sprite.place = sprite.place.then(home);
                               }
                               return sprites;
                           },
                           true,
                           {}});
    }

    std::vector<ClipPoint> points() const {
        std::vector<ClipPoint> points = ownPoints_;
        for (int row = 0; row < rows_; ++row) {
            for (int column = 0; column < columns_; ++column) {
                points.push_back({"tile", fromAnchor({column + 0.5, row + 0.5, 0})});
            }
        }
        // This is the true middle of the footprint, unlike the anchor: in 2 x 2 tiles it is (1,
        // 1), and the anchor is (1.5, 1.5).
        const Point middle = fromAnchor({columns_ / 2.0, rows_ / 2.0, 0});
        points.push_back({"puff_l", fromAnchor({0.1, rows_ - 0.1, 0})});
        points.push_back({"puff_r", fromAnchor({columns_ - 0.1, 0.1, 0})});
        const double glowScale = (columns_ + rows_) * 0.9;  // so that it shines out from beneath the walls
        points.push_back({"glow", middle, glowScale, glowScale});
        points.push_back({"set" + std::to_string(std::min(3, std::max(columns_, rows_))), middle});
        // top_ is measured before the shift to the anchor, so it is shifted here. Only still
        // layers raise it, not movers or figures.
        points.push_back({"meta_gui_anchor", {middle.x, top_ - anchor_.y - 6}});
        return points;
    }

    Point fromAnchor(const Point3& p) const {
        const Point seen = project(p);
        return {seen.x - anchor_.x, seen.y - anchor_.y};
    }

    const Props& props_;
    int columns_ = 1;
    int rows_ = 1;
    Point anchor_;
    std::vector<ClipPoint> ownPoints_;  // those that its description names
    double top_ = 0;
    Clip clip_;
    Drawing still_;
    std::vector<Layer> layers_;
};

}  // namespace

std::unique_ptr<Props> readProps(const std::filesystem::path& art) {
    auto sheet = [&](const char* name) { return readText(art / name); };
    return std::unique_ptr<Props>(new Props{
        SvgSource(sheet("props/props.svg")), SvgSource(sheet("icons/goods.svg")), SvgSource(sheet("icons/signs.svg")),
        [=](const std::string& name) { return readFigure(art / "figures", name); }});
}

Clip makeBuilding(const std::string& name, const std::vector<std::string>& animations, const Value& description,
                  const Props& props) {
    return Builder(description, props).finish(name, animations);
}

}  // namespace fern::packer
