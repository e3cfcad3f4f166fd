#pragma once

#include <string>

#include "platform/base/Signal.h"
#include "platform/stage/Geometry.h"

namespace fern {

namespace platform {
class Stage;
}

// The device's browser, as a rectangle above the whole stage. This class is the one of a device that has none.
class WebSurface : public Object {
public:
    Signal<> locationChanged;
    Signal<> completed;                      // a page has loaded
    Signal<int, const std::string&> failed;  // with the error's id and text

    virtual void showOn(platform::Stage&) {}
    virtual void setViewport(const Rectangle&) {}  // in pixels
    virtual void assignFocus(std::string_view /*fromDirection*/) {}
    virtual void stop() {}
    virtual void dispose() {}  // also takes it off the stage
};

}  // namespace fern
