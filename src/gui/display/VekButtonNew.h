#pragma once

#include "gui/display/DisplayButton.h"
#include "platform/base/Value.h"

namespace fern {

class VekTextFieldNew;

// A symbol with a label on the display list, centred on its origin. The style names both.
class VekButtonNew : public DisplayButton {
public:
    // The handler runs after the sound and the statistic, unless it is prioritized.
    VekButtonNew(std::string_view id, std::string_view style, std::string_view labelText = {}, Callback<> handler = {},
                 std::string sfxId = "button_click", bool prioritizeHandler = false);
    ~VekButtonNew() override;

    const std::string buttonName;

    void setText(std::string_view text, const std::vector<Value>& parameters = {});
    void offsetLabelX(double offset);
    void setGraphicScale(double across, double down);  // the label keeps its letters, and gets a box to match

    void disable() { mouseEnabled = false; }
    void enable();
    void handlePushAction();  // the sound and the statistic of a click

private:
    void onClick() override;
    void showHover(bool over) override;
    void fitLabel();
    void placeLabel();

    const Callback<> handler_;
    const std::string sfxId_;
    const bool prioritizeHandler_;
    const Ref<platform::Sprite> face_ = make<platform::Sprite>();  // what grows under the pointer
    const Ref<platform::DisplayObject> graphic_;
    const Ref<VekTextFieldNew> label_;
    double labelOffset_ = 0;
};

}  // namespace fern
