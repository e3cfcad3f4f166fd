#pragma once

#include <functional>
#include <map>
#include <string>

#include "sandbox/packer/paint/Drawing.h"

typedef struct _RsvgHandle RsvgHandle;

namespace fern::packer {

// An SVG text with other colours ("#3f8f6b").
std::string recoloured(const std::string& svg, const std::function<Colour(const std::string& colour)>& change);

// The same with all lines so many times as thick.
std::string relined(const std::string& svg, double factor);

// An SVG drawing in flat colours, onto which the kit lays the light: a shape filled with a plain colour runs from
// lighter to darker. The classes "flat" (no light), "ball" and "pole" (round in two ways) say otherwise.
class SvgSource {
public:
    // `colours` replaces colours ("#3f8f6b") by others, or by names of the palette.
    explicit SvgSource(std::string text, const std::map<std::string, std::string>& colours = {});
    ~SvgSource();
    SvgSource(const SvgSource&) = delete;
    SvgSource& operator=(const SvgSource&) = delete;

    bool has(const std::string& id) const;
    void draw(Drawing& drawing) const;
    // Only the group of this name, with the point that its "translate" names on the origin. Throws when there is none.
    void draw(Drawing& drawing, const std::string& id) const;

private:
    void render(Drawing& drawing, const char* id, Point origin) const;

    RsvgHandle* handle_;
    std::map<std::string, Point> origins_;
};

}  // namespace fern::packer
