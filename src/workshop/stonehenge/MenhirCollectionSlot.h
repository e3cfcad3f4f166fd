#pragma once

#include "gui/lists/GridSlot.h"

namespace fern {

// The page of the five menhirs, with a tick for each that stands in the circle.
class MenhirCollectionSlot : public GridSlot {
public:
    explicit MenhirCollectionSlot(int owned);
    ~MenhirCollectionSlot() override;

    static Point placeOfCard(int index);
    void addMenhir();

    void destroySlot() override;

private:
    void setupGraphics() override;
    void showTicks();

    int owned_;
    std::vector<Ref<GUIImage>> ticks_;
};

}  // namespace fern
