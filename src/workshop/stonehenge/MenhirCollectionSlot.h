#pragma once

#include "gui/lists/GridSlot.h"

namespace fern {

// The page of the five menhirs, with a tick for each that stands in the circle.
class MenhirCollectionSlot : public GridSlot {
public:
    MenhirCollectionSlot(int owned, double pageWidth);
    ~MenhirCollectionSlot() override;

    Point placeOfCard(int index) const;
    void addMenhir();

    void destroySlot() override;

private:
    void setupGraphics() override;
    void showTicks();

    const bool isWide_;
    int owned_;
    std::vector<Ref<GUIImage>> ticks_;
};

}  // namespace fern
