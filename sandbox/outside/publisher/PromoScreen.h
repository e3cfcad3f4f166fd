#pragma once

#include "platform/stage/Sprite.h"
#include "publisher/sdk/XPromo.h"

namespace fern::sandbox {

// A screen of the stand-in publisher: a page whose buttons all close it, as the back key does. The list of games puts
// itself on the stage; the others draw through the game's device and are fed by it. An upsell screen leaves it to its
// handler to close it.
class PromoScreen : public IMoreGamesUI {
public:
    enum Kind { landingPage, moreGames, upsell };

    PromoScreen(Kind kind, IGraphicsDevice& device, IEventHandler* handler = nullptr);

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
    bool press(const char* buttonId);

    const Kind kind_;
    IGraphicsDevice& device_;
    IEventHandler* const handler_;
    const Ref<platform::Sprite> page_ = make<platform::Sprite>();
    Matrix boardPlace_;     // in the device's units
    double sharpness_ = 1;  // pixels of the image for each of them
    IGraphicsDevice::Image image_;
    int state_ = STATE_Minimized;
};

}  // namespace fern::sandbox
