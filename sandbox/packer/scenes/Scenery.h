#pragma once

#include <filesystem>
#include <string>

#include "sandbox/packer/clips/Clip.h"

namespace fern::packer {

// Large pictures of the valley: splashes, the loading screen, the pages of the comic. Put together from what the
// village itself is made of.
class Scenery {
public:
    // `sources` is the folder of the package's sources.
    explicit Scenery(std::filesystem::path sources) : art_(std::move(sources) / "art") {}

    // Sky, hills and a meadow, over a width and height with the horizon at `horizon`.
    void drawLand(Drawing& drawing, double width, double height, double horizon) const;
    void drawSky(Drawing& drawing, double width, double height) const;
    void drawCloud(Drawing& drawing, Point at, double size) const;
    // A low hill whose top runs from side to side through these points.
    void drawHill(Drawing& drawing, const std::vector<Point>& top, double low, const Colour& colour) const;

    Clip figure(const std::string& name) const;

    void putBuilding(Drawing& drawing, const std::string& name, Point at, double size, bool isAtWork = true) const;
    void putFigure(Drawing& drawing, const std::string& name, const std::string& animation, int frame, Point at,
                   double size, bool mirrored = false) const;
    void putTree(Drawing& drawing, const std::string& shape, const Colour& leaves, Point at, double size) const;
    void putProp(Drawing& drawing, const std::string& sheet, const std::string& name, Point at, double size) const;

private:
    void scatterFlowers(Drawing& drawing, double width, double height, double top) const;

    std::filesystem::path art_;
};

// A frond of fern that grows from a foot and curls at its tip. `lean` is below 0 to the left.
void drawFrond(Drawing& drawing, Point foot, double length, double lean, double leaflet = 30);

// The game's name, 520 wide and 230 high around the origin.
Drawing drawLogo();

}  // namespace fern::packer
