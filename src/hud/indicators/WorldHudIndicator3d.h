#pragma once

#include "hud/indicators/BaseHudIndicator.h"
#include "world/IWorldInteractive.h"

namespace fern {

// The sign over an object or a figure. It follows its owner, and a tap on it is a tap on the owner.
class WorldHudIndicator3d : public BaseHudIndicator {
public:
    explicit WorldHudIndicator3d(IWorldInteractive* owner) : owner_(owner) {}

    void show(std::string_view assetId = {}) override;
    void updateDisplayPosition();
    Point getPosition() const override;
    std::string getFriendActionIndicatorId() const override { return owner_.lock()->getFriendActionIndicatorId(); }
    void destroy() override;

private:
    void created() override;
    void addToLayer() override;
    void onTap(const lumencore::Parameter& tap);

    const WeakRef<IWorldInteractive> owner_;
};

}  // namespace fern
