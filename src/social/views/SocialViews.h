#pragma once

#include <string>

#include "social/context/SocialBus.h"

namespace fern {

namespace platform {
class Container;
class KeyEvent;
class Timer;
}  // namespace platform
class ThrobberBlendeView;
class WebSurface;

// What the social layer puts above the game: the waiting overlay, during which the game takes no input, and web views.
class SocialViews : public Object {
public:
    SocialViews(const Ref<SocialBus>& bus, const Ref<platform::Container>& rootView);
    ~SocialViews() override;

    void showBlend();  // a moment later, and so above a web view that is opened meanwhile
    void hideBlend();
    void setBlendTexts(const std::string& connecting, const std::string& tapToClose);  // from the next showing on

    Ref<WebSurface> openWebView();

private:
    void addBlend();
    void releaseBlend();
    void onTap();
    void onKey(platform::KeyEvent& key);

    const Ref<SocialBus> bus_;
    const WeakRef<platform::Container> rootView_;
    const Ref<platform::Timer> showTimer_;
    Ref<ThrobberBlendeView> blend_;
    std::string connecting_;
    std::string tapToClose_;
    bool holdsInput_ = false;  // until the frame after the overlay has left
};

}  // namespace fern
