#pragma once

#include "platform/stage/InputEvents.h"
#include "platform/stage/Sprite.h"
#include "social/context/SocialBus.h"
#include "social/network/WebSurface.h"

namespace fern {

// The frame around one page of the social network: a bar with a close button. It lives as long as it is on the screen.
class WebView : public platform::Sprite {
public:
    static constexpr double BAR_HEIGHT = 60;

    WebView(const Ref<SocialBus>& bus, const Ref<WebSurface>& surface);

private:
    void showPage();
    void addCloseButton(double right);
    void onError(int id, const std::string& text);
    void onKey(platform::KeyEvent& key);
    void close();
    void leave();

    const Ref<SocialBus> bus_;
    const Ref<WebSurface> surface_;
};

}  // namespace fern
