#pragma once

#include "gui/display/VekSprite.h"
#include "platform/base/Value.h"

namespace fern {

// A window on the display list, outside the popup manager: for what has to show while the scene is being rebuilt.
// It grows when it reaches the stage, and leaves to the right.
class PopupWindow : public VekSprite {
public:
    const std::string statisticName;  // by which analytics know it
    Signal<> removed;                 // it is destroyed

    virtual void handleClose() { remove(); }
    virtual void remove();    // slides out, then is destroyed
    void destroy() override;  // destroys it without sliding out

    virtual void fixPosition();  // after every change of the screen's size
    void center();
    virtual Value getAdditionalStatsData() const { return {}; }

    const Property* property(std::string_view name) const override;

protected:
    explicit PopupWindow(std::string nameInStatistics);
    void created() override;

    virtual void playSfxWhenWindowOpen();
    virtual void correctPosition();      // centres `window` by the size of `background`
    void setOffset(double x, double y);  // moves the children that it has so far

    const Ref<platform::Sprite> window = make<platform::Sprite>();
    const Ref<platform::Sprite> background = make<platform::Sprite>();  // within it

private:
    void onAddedToStage();
    double blur() const { return blur_; }
    void setBlur(double share);

    std::int64_t showTime_;
    Point offset_;
    double blur_ = 0;
    bool wasShown_ = false;
    bool isRemoved_ = false;
};

}  // namespace fern
