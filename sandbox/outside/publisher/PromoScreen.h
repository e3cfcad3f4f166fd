#pragma once

#include "platform/stage/Sprite.h"
#include "publisher/sdk/IMoreGamesUI.h"

namespace fern::sandbox {

// A screen of the stand-in publisher: a page with one button, which closes it, as the back key does. The landing page
// draws through the game's device and is fed by it; the list of games puts itself on the stage.
class PromoScreen : public IMoreGamesUI {
public:
    enum Kind { landingPage, moreGames };

    PromoScreen(Kind kind, IGraphicsDevice& device);

    int render() override;
    int getState() const override { return state_; }
    bool setState(int state) override;
    void destroy() override;

    bool onPointerPressed(int, int) override { return true; }
    bool onPointerMoved(int, int) override { return true; }
    bool onPointerReleased(int x, int y) override;
    bool onKeyPressed(int code) override;
    bool onKeyReleased(int) override { return false; }

private:
    void takeTouches();

    const Kind kind_;
    IGraphicsDevice& device_;
    const Ref<platform::Sprite> page_ = make<platform::Sprite>();
    Rectangle button_;  // in pixels
    IGraphicsDevice::Image image_;
    int state_ = STATE_Minimized;
};

}  // namespace fern::sandbox
