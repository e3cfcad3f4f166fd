#pragma once

#include "publisher/sdk/XpromodemoAbstractView.h"

namespace fern {

// The publisher's other games. The SDK shows this screen by itself; the view carries only its life and its input.
class XpromodemoMoreGamesView : public XpromodemoAbstractView {
public:
    explicit XpromodemoMoreGamesView(Ref<XPromo> sdk) : XpromodemoAbstractView(std::move(sdk)) {}

    void drawImage(const Image&, const Matrix&, const Rectangle&, std::uint32_t) override {}

private:
    Ref<IMoreGamesUI> uiCreate(XPromo& sdk) override {
        const Ref<IMoreGamesUI> screen = sdk.createMoreGamesUI(*this);
        if (screen) screen->setState(IMoreGamesUI::STATE_Maximized);
        return screen;
    }
};

}  // namespace fern
