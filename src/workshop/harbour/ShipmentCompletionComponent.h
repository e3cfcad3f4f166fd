#pragma once

#include "buildings/harbour/TradingItem.h"
#include "core/time/TimerManager.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

class TradingBuilding;

// What the whole shipment pays, which shrinks while the ship waits, and the button that sends the ship off.
class ShipmentCompletionComponent : public GUIContainer, public ITimer {
public:
    ShipmentCompletionComponent(const Ref<TradingBuilding>& harbour, const Rectangle& area, bool isHurried);
    ~ShipmentCompletionComponent() override;

    static Place hurryPlaceIn(const Rectangle& area);  // where the button that hurries the ship stands

    void disable();

    void onTimerUpdate(double, double, int, const Value&) override {}
    void onTimerFinish(int, const Value&) override { update(); }
    void dispose() override;

private:
    void addRewards(const Rectangle& room);
    Value getFinishReward() const;
    void update();
    void askToSend();
    void send();

    const Ref<TradingBuilding> harbour_;
    const std::vector<TradingItem> crates_;
    Ref<GUIButton> sendButton_;
    std::vector<Ref<GUITextField>> amounts_;
};

}  // namespace fern
