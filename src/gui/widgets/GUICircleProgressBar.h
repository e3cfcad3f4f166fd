#pragma once

#include "gui/widgets/ProgressWidget.h"

namespace fern {

// A ring that fills clockwise, made of the left halves STYLE_bg, STYLE_fill and STYLE_mask. It shows once its
// background has come. Its label lies around the origin of the ring's parent, and is not scaled, moved or hidden with
// the ring.
class GUICircleProgressBar : public ProgressWidget {
public:
    // The size is that of the label. The minimum has no effect.
    GUICircleProgressBar(std::string_view style, double width, double height, double value = 0, double min = 0,
                         double max = 100, std::string_view text = {}, std::string_view textStyle = "board_txt");
    ~GUICircleProgressBar() override;

    void update() override;

    // Both halves and a margin around them are touched.
    void addListener(lumencore::EventType type, const lumencore::Listener& listener) override;
    void removeListener(lumencore::EventType type, const lumencore::Listener& listener) override;

    void dispose() override;

private:
    void build(const std::string& style);
    void showLabel();

    const Ref<GUIImage> rightBackground_;
    Ref<GUIImage> leftFill_, rightFill_;
};

}  // namespace fern
