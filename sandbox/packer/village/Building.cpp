#include "sandbox/packer/village/Building.h"

#include <algorithm>
#include <map>
#include <set>
#include <sstream>
#include <stdexcept>

#include "sandbox/packer/figures/Figure.h"
#include "sandbox/packer/village/House.h"
#include "sandbox/packer/village/Machinery.h"
#include "sandbox/packer/village/Plants.h"

namespace fern::packer {
namespace {

Colour colourOf(const Value& part, const char* member, const char* otherwise) {
    return Colour(part[member].isText() ? part[member].text() : std::string_view(otherwise));
}

std::string textOf(const Value& part, const char* member, const char* otherwise) {
    return part[member].isText() ? part[member].toText() : otherwise;
}

Point3 pointOf(const Value& list) { return {list[0].toReal(), list[1].toReal(), list[2].toReal()}; }

Side sideOf(const Value& part) { return textOf(part, "side", "left") == "left" ? Side::left : Side::right; }

Block blockOf(const Value& corners, const Value& part, double height) {
    return {corners[0].toReal(), corners[1].toReal(), corners[2].toReal(),
            corners[3].toReal(), part["z"].toReal(),  part["height"].toReal(height)};
}

// "window 1.05 teal": kind, place along the wall and, if wanted, colour.
void readOpenings(const Value& list, Side side, std::vector<Opening>& openings) {
    for (auto& item : list.items()) {
        std::istringstream words(item.toText());
        Opening opening{"", side, 0, Colour("wood")};
        std::string colour;
        words >> opening.kind >> opening.at >> colour;
        if (!colour.empty()) opening.colour = Colour(colour);
        openings.push_back(opening);
    }
}

class Builder {
public:
    Builder(const Value& description, const Props& props) : props_(props) {
        columns_ = description["size"][0].toInt(1);
        rows_ = description["size"][1].toInt(1);
        anchor_ = project({columns_ / 2 + 0.5, rows_ / 2 + 0.5, 0});
        for (auto& part : description["parts"].items()) castShadow(part);
        for (auto& part : description["parts"].items()) {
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

    void finishLayer() {
        if (still_.isEmpty()) return;
        top_ = std::min(top_, still_.bounds().y);
        const Frame sprites = {{clip_.add(std::move(still_)), moved({})}};
        layers_.push_back({[=](double) { return sprites; }, false, {}});
        still_ = Drawing();
    }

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

    void castShadow(const Value& part) {
        if (part.has("house")) drawGroundShadow(still_, blockOf(part["house"], part, 1));
        if (part.has("box") && part["z"].toReal() < 0.1) drawGroundShadow(still_, blockOf(part["box"], part, 0.3));
        if (part.has("tower")) {
            const auto& t = part["tower"];
            const double r = t[2].toReal() * 0.72;
            drawGroundShadow(still_,
                             {t[0].toReal() - r, t[1].toReal() - r, t[0].toReal() + r, t[1].toReal() + r, 0, 1.4});
        }
        if (part.has("prop") && part["shadow"].toReal(1) > 0) {
            const Point at = project(pointOf(part["at"]));
            const double wide = part["shadow"].toReal(1) * 20;
            still_.shadow(Path::ellipse({at.x + 4, at.y}, wide, wide * 0.4), 5, 0.28);
        }
    }

    void add(const Value& part) {
        static const std::map<std::string_view, void (Builder::*)(const Value&)> kinds = {
            {"house", &Builder::addHouse},   {"tower", &Builder::addTower},     {"box", &Builder::addBox},
            {"yard", &Builder::addYard},     {"chimney", &Builder::addChimney}, {"prop", &Builder::addProp},
            {"sign", &Builder::addSign},     {"wheel", &Builder::addWheel},     {"flag", &Builder::addFlag},
            {"smoke", &Builder::addSmoke},   {"tree", &Builder::addTree},       {"opening", &Builder::addOpening},
            {"figure", &Builder::addFigure}, {"sparkle", &Builder::addSparkle},
        };
        for (auto [member, value] : part.members()) {
            if (auto kind = kinds.find(member); kind != kinds.end()) return (this->*kind->second)(part);
        }
        throw std::runtime_error("a part that is nothing known");
    }

    void addHouse(const Value& part) {
        House house;
        house.block = blockOf(part["house"], part, 1.05);
        house.walls = textOf(part, "walls", "plaster");
        house.wallColour = colourOf(part, "wall", house.walls == "log" ? "log" : "wall");
        house.roof = textOf(part, "roof", "gable_x");
        house.roofColour = colourOf(part, "roof_colour", "red");
        house.cover = textOf(part, "cover", "tiles");
        house.rise = part["rise"].toReal(0.66);
        house.overhang = part["overhang"].toReal(0.13);
        readOpenings(part["left"], Side::left, house.openings);
        readOpenings(part["right"], Side::right, house.openings);
        drawHouse(still_, house);
    }

    void addTower(const Value& part) {
        const auto& t = part["tower"];
        drawTower(still_, {t[0].toReal(), t[1].toReal()}, t[2].toReal(), part["height"].toReal(1.2),
                  colourOf(part, "wall", "wall"), colourOf(part, "roof_colour", "red"), part["rise"].toReal(0.9),
                  textOf(part, "cover", "tiles"));
    }

    void addBox(const Value& part) {
        drawBox(still_, blockOf(part["box"], part, 0.3), colourOf(part, "colour", "plank"));
    }

    void addYard(const Value& part) {
        const auto& c = part["yard"];
        const double x0 = c[0].toReal(), y0 = c[1].toReal(), x1 = c[2].toReal(), y1 = c[3].toReal();
        const Colour colour = colourOf(part, "colour", "path");
        const Point a = project({x0, y0, 0}), b = project({x1, y0, 0}), d = project({x1, y1, 0}),
                    e = project({x0, y1, 0});
        auto middle = [](Point p, Point q) { return Point{(p.x + q.x) / 2, (p.y + q.y) / 2}; };
        Path yard;
        yard.moveTo(middle(a, b));
        yard.bendTo(b, middle(b, d));
        yard.bendTo(d, middle(d, e));
        yard.bendTo(e, middle(e, a));
        yard.bendTo(a, middle(a, b));
        yard.close();
        still_.shape(yard, colour, 3, colour.lit(0.86));
    }

    void addChimney(const Value& part) {
        const auto at = pointOf(part["chimney"]);
        const double wide = part["width"].toReal(0.26), high = part["height"].toReal(0.6);
        drawBox(still_, {at.x, at.y, at.x + wide, at.y + wide, at.z, high}, colourOf(part, "colour", "brick"));
        drawBox(still_, {at.x - 0.03, at.y - 0.03, at.x + wide + 0.03, at.y + wide + 0.03, at.z + high, 0.07},
                colourOf(part, "colour", "brick").lit(1.1));
        if (part.has("smoke")) {
            addMover(makeSmoke(part["smoke"].toReal(1)), {at.x + wide / 2, at.y + wide / 2, at.z + high + 0.1});
        }
    }

    void addProp(const Value& part) {
        const Point at = project(pointOf(part["at"]));
        const double size = part["scale"].toReal(1), mirror = part["mirrored"].isTrue() ? -1 : 1;
        Drawing thing;
        props_.things.draw(thing, part["prop"].toText());
        still_.draw(thing, {size * mirror, 0, 0, size, at.x, at.y});
    }

    // A board with an icon, on a face of the house.
    void addSign(const Value& part) {
        const double size = part["scale"].toReal(0.5);
        const auto corner = pointOf(part["at"]);
        const Matrix face = sideOf(part) == Side::left ? leftFace(corner) : rightFace(corner);
        still_.shape(Path::rounded({0, 0, size, size}, size * 0.22).on(face), Paint::lit(Colour("plank")), 2.4);
        still_.shape(Path::rounded({size * 0.09, size * 0.09, size * 0.82, size * 0.82}, size * 0.16).on(face),
                     colourOf(part, "colour", "paper"), 1.6);
        Drawing icon;
        const auto name = part["sign"].toText();
        (props_.goods.has(name) ? props_.goods : props_.signs).draw(icon, name);
        const double k = size * 0.72 / 58;
        const Point middle = face.apply(Point{size / 2, size / 2});
        still_.draw(icon, {face.a * k, face.b * k, -face.c * k, -face.d * k, middle.x, middle.y});
    }

    void addWheel(const Value& part) {
        addMover(makeWheel(part["wheel"].toText(), sideOf(part), part["radius"].toReal(0.5)), pointOf(part["at"]));
    }

    void addFlag(const Value& part) {
        const auto at = pointOf(part["at"]);
        const Point foot = project(at);
        const auto pole = Path::line({foot, {foot.x, foot.y - 40}});
        still_.stroke(pole, ink::outline, 6);
        still_.stroke(pole, Colour("plank"), 3);
        addMover(makeFlag(colourOf(part, "flag", "red")), at);
    }

    void addSmoke(const Value& part) { addMover(makeSmoke(part["smoke"].toReal(1)), pointOf(part["at"])); }

    void addSparkle(const Value& part) {
        addMover(makeSparkle(colourOf(part, "sparkle", "gold"), part["scale"].toReal(1)), pointOf(part["at"]));
    }

    // An animal of the house, which plays one of its animations.
    void addFigure(const Value& part) {
        finishLayer();
        Clip figure = props_.figure(part["figure"].toText());
        const int first = int(clip_.pictures.size());
        for (auto& picture : figure.pictures) clip_.add(std::move(picture));
        const Point at = project(pointOf(part["at"]));
        const double mirror = part["mirrored"].isTrue() ? -1 : 1;
        const Matrix home = Matrix{mirror, 0, 0, 1, 0, 0}.then(moved(at));
        const auto frames = figure.animations.at(textOf(part, "animation", "1")).frames;
        layers_.push_back({[=](double share) {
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

    void addTree(const Value& part) {
        Tree tree;
        tree.shape = part["tree"].toText();
        tree.leaves = colourOf(part, "leaves", "leaf");
        tree.size = part["scale"].toReal(1);
        tree.fruits = part["fruits"].toInt(0);
        tree.fruit = colourOf(part, "fruit", "heart");
        Drawing drawn;
        drawTreeShadow(drawn, tree.size);
        drawTrunk(drawn, tree);
        drawCrown(drawn, tree);
        const Point at = project(pointOf(part["at"]));
        still_.draw(drawn, {1, 0, 0, 1, at.x, at.y});
    }

    // A door or window on a tower, which has no flat walls of its own.
    void addOpening(const Value& part) {
        const auto corner = pointOf(part["at"]);
        const Matrix face = sideOf(part) == Side::left ? leftFace(corner) : rightFace(corner);
        drawOpening(still_, face, {part["opening"].toText(), sideOf(part), 0, colourOf(part, "colour", "wood")},
                    Colour("white"));
    }

    std::vector<ClipPoint> points() const {
        std::vector<ClipPoint> points;
        for (int row = 0; row < rows_; ++row) {
            for (int column = 0; column < columns_; ++column) {
                points.push_back({"tile", fromAnchor({column + 0.5, row + 0.5, 0})});
            }
        }
        const Point middle = fromAnchor({columns_ / 2.0, rows_ / 2.0, 0});
        points.push_back({"puff_l", fromAnchor({0.1, rows_ - 0.1, 0})});
        points.push_back({"puff_r", fromAnchor({columns_ - 0.1, 0.1, 0})});
        points.push_back({"glow", middle, std::max(columns_, rows_) / 2.0, std::max(columns_, rows_) / 2.0});
        points.push_back({"set" + std::to_string(std::min(3, std::max(columns_, rows_))), middle});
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
