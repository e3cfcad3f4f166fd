#pragma once

#include "gui/lists/IGridSlot.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

class AnimationFx;

// The page of one collection of the stone circle: one of each of its elements is traded for its reward.
class CommonCollectionSlot : public GUIContainer, public IGridSlot {
public:
    static constexpr int MAX_WIDTH = 190, MAX_HEIGHT = 170;  // of the reward

    explicit CommonCollectionSlot(Value collection);
    ~CommonCollectionSlot() override;

    std::optional<Point> placeOfElement(const Value& resourceId) const;
    void setButtonAvailability(bool available);

    void init() override;
    void destroySlot() override;
    bool isInitied() const override { return bool(button_); }
    void dispose() override;

private:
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
