/*
 * Assembles a jointed figure from flat drawings and turns its motions into the frames of a clip.
 * readFigure loads the figure, its motion and its SVG; makeFigure builds an Assembly, dresses it
 * and lets it animate. dress() has to run before animate(), since it gives the parts their picture
 * numbers. For a frame, a Move reads its tracks, and place() chains the matrices from a part
 * through its holders up to the size of the figure.
 */
#include "sandbox/packer/figures/Figure.h"

#include <cmath>
#include <map>
#include <numbers>
#include <stdexcept>

#include "platform/io/Formats.h"
#include "sandbox/packer/paint/SvgSource.h"

namespace fern::packer {
namespace {

// One value that changes over the frames: {"0": 30, "9": -30}. It eases from key to key.
class Track {
public:
    Track() = default;
    explicit Track(const Value& keys) {
        for (auto [frame, value] : keys.members()) keys_[std::stoi(std::string(frame))] = value.toReal();
    }

    // The first value holds before its key, and the last one after its own. upper_bound finds a
    // key strictly later than the frame, so the division is never by 0. With the keys above, frame
    // 3 is a third of the way, eased to 0.25, and gives 30 - 60 * 0.25 = 15.
    double at(int frame, double otherwise) const {
        if (keys_.empty()) return otherwise;
        auto next = keys_.upper_bound(frame);
        if (next == keys_.begin()) return next->second;
        auto last = std::prev(next);
        if (next == keys_.end()) return last->second;
        const double share = double(frame - last->first) / (next->first - last->first);
        return last->second + (next->second - last->second) * (0.5 - 0.5 * std::cos(share * std::numbers::pi));
    }
    // Switches at the keys, without easing. Unlike at(), it gives otherwise before the first key.
    bool isOn(int frame, bool otherwise) const {
        auto next = keys_.upper_bound(frame);
        return next == keys_.begin() ? otherwise : std::prev(next)->second > 0;
    }

private:
    std::map<int, double> keys_;
};

struct Part {
    std::string name;
    std::string on;  // the part that it hangs on
    Point joint;
    double turn = 0;  // while no move turns it
    bool isShown = true;
    // Stays -1 for a part that wears nothing, which is then not drawn.
    int picture = -1;
};

struct Move {
    Track x, y, turn, width, height, shown;

    explicit Move(const Value& keys)
        : x(keys["x"]), y(keys["y"]), turn(keys["turn"]), width(keys["width"]), height(keys["height"]),
          shown(keys["shown"]) {}

    // A drawing's joint lies at x = 0, at the height where the part is fixed.
    Matrix matrix(const Part& part, int frame) const {
        // With the joint at the origin, scaling and turning happen around it. x and y are added to
        // the joint, but a keyed turn replaces the part's own.
        const Matrix toJoint{1, 0, 0, 1, 0, -part.joint.y};
        return toJoint.then(Matrix::placed(part.joint.x + x.at(frame, 0), part.joint.y + y.at(frame, 0),
                                           width.at(frame, 1), height.at(frame, 1), turn.at(frame, part.turn)));
    }
};

class Assembly {
public:
    Assembly(const Value& figure, const Value& motion) : size_(figure["size"].toReal(1)) {
        for (auto& part : motion["parts"].items()) {
            const bool isShown = !part.has("shown") || part["shown"].isTrue();
            parts_.push_back({part["name"].toText(),
                              part["on"].toText(),
                              {part["at"][0].toReal(), part["at"][1].toReal()},
                              part["turn"].toReal(),
                              isShown});
        }
    }

    void dress(Clip& clip, const Value& wears, const SvgSource& source) {
        for (auto& part : parts_) {
            if (!wears.has(part.name)) continue;
            Drawing drawing;
            for (auto& layer : wears[part.name].items()) source.draw(drawing, layer.toText());
            part.picture = clip.add(std::move(drawing));
        }
    }

    Animation animate(const Value& source, int shadow) const {
        std::map<std::string, Move> moves;
        // A part without moves gets empty tracks, so that at() finds the name here and in place().
        for (auto& part : parts_) moves.emplace(part.name, Move(source["moves"][part.name]));
        Animation animation;
        for (int frame = 0; frame < std::max(1, source["frames"].toInt(1)); ++frame) {
            Frame sprites;
            if (shadow >= 0) sprites.push_back({shadow, {size_, 0, 0, size_, 0, 0}});
            for (auto& part : parts_) {
                // A hidden part still carries what hangs on it, as place() does not ask whether it
                // is shown. Later parts of the motion cover earlier ones.
                if (part.picture < 0 || !moves.at(part.name).shown.isOn(frame, part.isShown)) continue;
                sprites.push_back({part.picture, place(part, moves, frame)});
            }
            animation.frames.push_back(std::move(sprites));
        }
        for (auto [frame, label] : source["labels"].members()) {
            animation.labels[std::stoi(std::string(frame))] = label.toText();
        }
        return animation;
    }

private:
    const Part& find(const std::string& name) const {
        for (auto& part : parts_) {
            if (part.name == name) return part;
        }
        throw std::runtime_error("no part " + name);
    }

    // The chain of holders must end at a part that hangs on nothing; an unknown name throws in
    // find().
    Matrix place(const Part& part, const std::map<std::string, Move>& moves, int frame) const {
        Matrix matrix = moves.at(part.name).matrix(part, frame);
        for (std::string on = part.on; !on.empty(); on = find(on).on) {
            auto& holder = find(on);
            // What hangs on a part keeps its own place while the part rests.
            const Matrix rest{1, 0, 0, 1, -holder.joint.x, 0};
            // rest takes off x alone, because matrix() takes off the height itself. An unturned
            // holder with its joint at (10, -50) shifts by -10 across and 50 down, then back by
            // (10, -50), which changes nothing.
            matrix = matrix.then(rest).then(moves.at(on).matrix(holder, frame));
        }
        return matrix.then({size_, 0, 0, size_, 0, 0});
    }

    std::vector<Part> parts_;
    double size_;
};

}  // namespace

Clip makeFigure(const std::string& name, const Value& figure, const Value& motion, const std::string& svg) {
    std::map<std::string, std::string> colours;
    for (auto [from, to] : figure["colours"].members()) colours[std::string(from)] = to.toText();
    const SvgSource source(svg, colours);

    Clip clip = named(name);
    int shadow = -1;
    // With a width of 0 or less, shadow stays -1 and animate() leaves it out.
    if (const double wide = motion["shadow"].toReal(22); wide > 0) {
        Drawing ground;
        ground.shadow(Path::ellipse({3, 1}, wide * 0.75, wide * 0.27), wide * 0.2, 0.34);
        shadow = clip.add(std::move(ground));
    }
    Assembly assembly(figure, motion);
    assembly.dress(clip, figure["wears"], source);
    // The anchor scales with the figure: a size of 0.5 brings -108 to -54.
    const double top = motion["top"].toReal(-108) * figure["size"].toReal(1);
    // Animations of the figure's own replace those of the motion as a whole; the two are not
    // mixed.
    for (auto [animation, moves] : (figure.has("animations") ? figure : motion)["animations"].members()) {
        auto& made = clip.animations[std::string(animation)] = assembly.animate(moves, shadow);
        made.points = {{"meta_gui_anchor", {0, top}}};
    }
    return clip;
}

// The figure's JSON names the motion and the drawing, and both are looked up in the same folder.
Clip readFigure(const std::filesystem::path& folder, const std::string& name) {
    const Value figure = readJson(readText(folder / (name + ".json")));
    return makeFigure(name, figure, readJson(readText(folder / figure["motion"].toText())),
                      readText(folder / figure["drawing"].toText()));
}

}  // namespace fern::packer
