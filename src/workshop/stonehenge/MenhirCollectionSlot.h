#pragma once

#include "gui/lists/IGridSlot.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

// The page of the five menhirs, with a tick for each that stands in the circle.
class MenhirCollectionSlot : public GUIContainer, public IGridSlot {
public:
    explicit MenhirCollectionSlot(int owned);
    ~MenhirCollectionSlot() override;

    static Point placeOfCard(int index);
    void addMenhir();

    void init() override;
    void destroySlot() override;
    bool isInitied() const override { return !ticks_.empty(); }

private:
    void showTicks();

    int owned_;
    std::vector<Ref<GUIImage>> ticks_;
};

}  // namespace fern
