#pragma once

#include <cstdint>

#include "platform/stage/Bitmap.h"

namespace fern {

// What a screen of the publisher draws with, while it is created and while it renders.
class IGraphicsDevice {
public:
    using Image = Ref<platform::Bitmap>;

    virtual int getViewportWidth() const = 0;  // pixels
    virtual int getViewportHeight() const = 0;
    virtual double getScaleFactor() const = 0;
    virtual Image createImage(const Ref<platform::Bitmap>& bitmap) = 0;
    virtual void destroyImage(const Image& image) = 0;
    // The source is in the image's pixels. Without an image the rectangle is filled with the tint, which is ARGB.
    virtual void drawImage(const Image& image, const Matrix& place, const Rectangle& source, std::uint32_t tint) = 0;

protected:
    virtual ~IGraphicsDevice() = default;
};

// A screen of the publisher. Its input operations say whether it has used the input.
class IMoreGamesUI : public Object {
public:
    static constexpr int STATE_Minimized = 0;
    static constexpr int STATE_Maximized = 100;  // it may pass through others on its way
    static constexpr int KEY_BASE = 0x40000000;  // added to the platform's key codes

    virtual int render() = 0;  // gives the number of frames to skip before the next call
    virtual int getState() const = 0;
    virtual bool setState(int state) = 0;
    virtual void destroy() = 0;  // it is not used afterwards

    virtual bool onPointerPressed(int x, int y) = 0;
    virtual bool onPointerReleased(int x, int y) = 0;
    virtual bool onPointerMoved(int x, int y) = 0;
    virtual bool onKeyPressed(int code) = 0;
    virtual bool onKeyReleased(int code) = 0;
};

}  // namespace fern
