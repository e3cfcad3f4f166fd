#pragma once

#include "gui/lists/GridSlot.h"

namespace fern {

class MobileResourceMarketView;
class Packet;

// The page of one collection: its pieces, its rewards, and the button that trades it in or, while it is on its way,
// brings it back at once. Which of the two is decided when the page is made.
class MobileCollectionSlot : public GridSlot {
public:
    MobileCollectionSlot(Value collection, double width);
    ~MobileCollectionSlot() override;

    Signal<> speededUp;

    void destroySlot() override;

private:
    void setupGraphics() override;
    void addElements();
    void addMarket(const Rectangle& view);
    void addRewards(const Rectangle& area);
    void addCompletions(const Rectangle& area);
    void addAction(const Rectangle& area);
    void offerTradeIn();
    void updateTradeInButton();
    void tradeIn();
    void offerSpeedUp();
    void updateTimeLeft();
    void stopCountdown();
    void askToSpeedUp();
    void speedUp();
    void onSpeedUpPaid();

    const Value collection_;
    const double width_;
    const std::string id_;
    const Value inProgress_;  // its record, or nothing
    Ref<Packet> speedUpPrice_;
    std::vector<Ref<MobileResourceMarketView>> elements_;
    Ref<GUITextField> time_;
    Place actionPlace_;
    Ref<GUIButton> actionButton_;
};

}  // namespace fern
