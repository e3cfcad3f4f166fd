/*
 * Packs pictures into one sheet on a coarse grid: add() lays old and new pictures out afresh, so
 * places given out before may change, and placeOf() and compose() then find each picture by its
 * content.
 */
#include "sandbox/packer/texture/PictureSheet.h"

#include <algorithm>

namespace fern::packer {
namespace {

auto find(const std::vector<const Picture*>& pictures, const Picture& wanted) {
    return std::ranges::find_if(
        pictures, [&](const Picture* known) { return known->width == wanted.width && known->texels == wanted.texels; });
}

}  // namespace

bool PictureSheet::add(const std::vector<Picture>& pictures) {
    // Works on a copy, so a failed layout leaves the sheet as it was.
    auto together = pictures_;
    for (auto& picture : pictures) {
        if (find(together, picture) == together.end()) together.push_back(&picture);
    }
    std::vector<Atlas::Size> sizes;
    for (auto picture : together) {
        // Adds one gap, then rounds up: with a gap of 4, a width of 5 takes (5 + 7) / 4 = 3 cells.
        auto cells = [&](int size) { return (size + 2 * gap_ - 1) / gap_; };
        sizes.push_back({cells(picture->width), cells(picture->height)});
    }
    auto atlas = Atlas::make(sizes, largestSide_ / gap_);
    if (!atlas) return false;
    atlas_ = std::move(*atlas);
    pictures_ = std::move(together);
    return true;
}

Atlas::Place PictureSheet::placeOf(const Picture& picture) const {
    const Atlas::Place cell = atlas_.places.at(std::size_t(find(pictures_, picture) - pictures_.begin()));
    return {cell.x * gap_ + inset_, cell.y * gap_ + inset_};
}

Picture PictureSheet::compose() const {
    Picture sheet(width(), height());
    for (auto picture : pictures_) {
        const Atlas::Place place = placeOf(*picture);
        sheet.put(*picture, place.x, place.y);
    }
    return sheet;
}

}  // namespace fern::packer
