#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "platform/base/Value.h"
#include "sandbox/packer/clips/Clip.h"

namespace fern::packer {

class SvgSource;

// A file of described pictures: widgets, drawings from elsewhere, and both on top of each other. The words are
// explained in the package's art/pictures.md.
class Described {
public:
    static constexpr char village[] = "village";  // the source of what stands there

    Described(const std::filesystem::path& file, std::filesystem::path art);
    ~Described();

    // By name, each with what it has from the one that it is "like".
    const Value& descriptions() const { return descriptions_; }
    // The files and folders of the art that the pictures are made of.
    std::vector<std::filesystem::path> sources() const;
    // With its upper left corner on the origin.
    Drawing draw(const Value& description);

private:
    Value completed(const Value& description) const;
    Drawing drawBorrowed(const Value& description);
    Drawing borrow(const std::string& address, const Value& description);
    const Clip& standing(const std::string& name);

    std::filesystem::path art_;
    Value descriptions_ = Value::object();
    std::map<std::string, std::unique_ptr<SvgSource>> sheets_;
    std::map<std::string, Clip> standing_;  // in the village: made when the first is borrowed
};

// A picture that the game stretches is drawn as large as it is seen, and then squeezed into its size.
Point drawnSize(const Value& description);

// A small picture of every clip of a kind ("buildings", "decorations", "joins", "plants"), around the origin.
std::map<std::string, Drawing> drawThumbnails(const std::string& kind, const std::filesystem::path& art);

}  // namespace fern::packer
