#pragma once

#include "gui/lists/GridSlot.h"

namespace fern {

// The page of one collection of the stone circle: one of each of its elements is traded for its reward.
class CommonCollectionSlot : public GridSlot {
public:
    CommonCollectionSlot(Value collection, double pageWidth);
    ~CommonCollectionSlot() override;

    std::optional<Point> placeOfElement(const Value& resourceId) const;
    void setButtonAvailability(bool available);

    void destroySlot() override;

private:
    void setupGraphics() override;
    void addReward(const Value& reward, const Rectangle& area);
    void addElements();
    Point placeOfCard(std::size_t index) const;
    double cardScale() const;
    void showAmounts();
    void collect();

    const Value collection_;
    const double width_;
    bool isAvailable_ = true;
    Ref<GUIButton> button_;
    std::vector<Ref<GUITextField>> amounts_;  // by element
};

}  // namespace fern
