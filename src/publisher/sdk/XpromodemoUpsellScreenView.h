#pragma once

#include "publisher/sdk/XpromodemoAbstractView.h"

namespace fern {

// Something that the publisher would like to sell. Its screen draws in units of its own, of which the display is 320 or
// 640 high, and goes with the first button that is pressed.
class XpromodemoUpsellScreenView : public XpromodemoAbstractView, private IEventHandler {
public:
    explicit XpromodemoUpsellScreenView(Ref<XPromo> sdk) : XpromodemoAbstractView(std::move(sdk)) {}

    int getViewportWidth() const override;
    int getViewportHeight() const override;

private:
    Ref<IMoreGamesUI> uiCreate(XPromo& sdk) override;
    void onButtonPressed(const std::string&) override { removeFromParent(); }
};

}  // namespace fern
