#pragma once

#include "gui/lists/GridSlot.h"

namespace fern {

class AnimationFx;

// The page of one collection of the stone circle: one of each of its elements is traded for its reward.
class CommonCollectionSlot : public GridSlot {
public:
    static constexpr int MAX_WIDTH = 190, MAX_HEIGHT = 170;  // of the reward

    explicit CommonCollectionSlot(Value collection);
    ~CommonCollectionSlot() override;

    std::optional<Point> placeOfElement(const Value& resourceId) const;
    void setButtonAvailability(bool available);

    void destroySlot() override;

private:
    void setupGraphics() override;
    void addReward(const Value& reward);
    void addElements();
    Point placeOfCard(std::size_t index) const;
    double cardScale() const;
    void showAmounts();
    void collect();

    const Value collection_;
    bool isAvailable_ = true;
    Ref<GUIButton> button_;
    std::vector<Ref<GUITextField>> amounts_;  // by element
    Ref<AnimationFx> rewardFx_;
};

}  // namespace fern
