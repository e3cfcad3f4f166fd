#pragma once

#include "gui/widgets/IText.h"

namespace fern::platform {
class MouseEvent;
}

namespace fern {

// A picture with a label, centred on its origin. It shows once it is placed and its picture has come.
//
// A tap plays its sound, is counted, and then runs the handler.
class GUIButton : public GUIContainer {
public:
    // The name is also its `containerId`; the style names both the picture and the style of the label.
    GUIButton(std::string_view name, std::string_view styleName, std::string_view text = {}, Callback<> handler = {},
              ButtonOptions options = {});

    const std::string buttonName;
    const std::string style;
    Ref<IText> label;  // empty until it shows

    void setText(std::string_view text, const TextParameters& parameters = {});

    void disable();  // grey, and deaf to touches
    void enable();
    void setEnabled(bool enabled) { enabled ? enable() : disable(); }
    bool enabled() const { return enabled_; }

    // Of the picture, to which the label is fitted. The button's own scale stays 1.
    void setScaleX(double scale) override;
    void setScaleY(double scale) override;

    void addListener(lumencore::EventType type, const lumencore::Listener& listener) override;
    void removeListener(lumencore::EventType type, const lumencore::Listener& listener) override;
    void handlePushAction();  // the sound and the statistic of a tap

    void dispose() override;

protected:
    virtual Ref<IText> createTextField(std::string_view textStyle, double width, double height);

private:
    void onGraphicLoaded();
    void onAdded();
    void initialize();
    void fitLabel();
    void placeLabel();
    void setPressed(bool pressed);
    void onMouseMove(platform::MouseEvent& mouse);
    void onGreyLoaded();
    void showGraphics();
    void onBackKey();

    const ButtonOptions options_;
    const Callback<> handler_;
    const Ref<GUIImage> graphic_ = make<GUIImage>();
    const Ref<GUIImage> greyGraphic_ = make<GUIImage>();
    const Ref<GUIImage> pressedGraphic_;  // only with two pictures
    std::string text_;
    TextParameters parameters_;
    bool enabled_ = true;
    bool isGraphicLoaded_ = false;
    bool isGreyLoaded_ = false;
    bool isPlaced_ = false;
    bool isPressed_ = false;
};

}  // namespace fern
