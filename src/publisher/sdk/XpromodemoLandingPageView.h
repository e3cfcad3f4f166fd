#pragma once

#include "publisher/sdk/XpromodemoAbstractView.h"

namespace fern {

// The page that the publisher may show before the game. It takes itself away before anybody else hears of its end.
class XpromodemoLandingPageView : public XpromodemoAbstractView {
public:
    explicit XpromodemoLandingPageView(Ref<XPromo> sdk) : XpromodemoAbstractView(std::move(sdk)) {
        statusChanged.add(bind(this, [this](Status status) {
            if (status != Status::opened) removeFromParent();
        }));
    }

private:
    Ref<IMoreGamesUI> uiCreate(XPromo& sdk) override { return sdk.createLandingPageUI(*this); }
};

}  // namespace fern
