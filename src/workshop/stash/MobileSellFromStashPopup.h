#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

namespace platform {
class Timer;
}
class Finger;
class MobileOptionsSlider;
class StashedObject;

// Sells a chosen quantity of a holding of the stash, or of a resource. The things leave at once; the gold comes when
// its coin has flown to the counter.
class MobileSellFromStashPopup : public MobilePopupWindow {
public:
    // On top of the stash. Without a holding the row is that of a resource.
    static void open(const Value& row, std::string_view folder, const Ref<StashedObject>& stashedObject = nullptr);
    static std::string pictureOf(const Value& row, std::string_view folder);
    static Ref<MobilePopupWindow> create(const Value& arguments);

    // The row also names the `folder` of its picture.
    MobileSellFromStashPopup(Value row, int maxCount, const Ref<StashedObject>& stashedObject);
    ~MobileSellFromStashPopup() override;

    void remove() override;
    void destroy() override;

private:
    void addAmounts();
    void addControls();
    void onScreenTap(platform::TouchEvent& tap);

    // --- Choosing the amount

    int priceOf(int amount) const;
    void setAmount(int amount);
    void onSliderMoved(double percent, bool isDragged);
    void placeKnob();
    void onHoldingChanged();
    void onPressed(Point place);
    void onTick();
    void onReleased();
    void step();

    // --- Selling

    bool sell();
    void flyGold();
    void payGold();

    const Value row_;
    const Ref<StashedObject> stashedObject_;
    int maxCount_;
    const Ref<Finger> finger_;
    const Ref<platform::Timer> repeatTimer_;
    int sellAmount_ = 1;
    int heldStep_ = 0;  // -1 while the minus is held, 1 for the plus
    bool wasDragged_ = false;
    std::optional<int> goldDue_;  // during the flight
    Ref<MobileOptionsSlider> slider_;
    Ref<GUITextField> amountText_, goldText_;
    Ref<GUIImage> goldIcon_, minus_, plus_;
};

}  // namespace fern
