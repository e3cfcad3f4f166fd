#pragma once

#include "platform/stage/Sprite.h"

namespace fern {

// A picture that covers the screen, above the scene. Its origin is the middle of the screen.
class MenuWindow : public platform::Sprite {
public:
    MenuWindow();
    void center();
    virtual void destroy() { removeFromParent(); }

protected:
    // Shows a symbol that reaches beyond the screen on every side, however wide that is.
    void addBackground(std::string_view symbol);
};

// The loading screen's background alone, while the game looks for its server.
class RefreshBackground : public MenuWindow {
public:
    RefreshBackground();
};

}  // namespace fern
