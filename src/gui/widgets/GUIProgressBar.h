#pragma once

#include "gui/widgets/ProgressWidget.h"

namespace fern {

// A bar that fills from the left, with a label in capitals. It shows once its background has come.
class GUIProgressBar : public ProgressWidget {
public:
    // The size is that of the label; the bar is as large as its pictures.
    GUIProgressBar(std::string_view style, double width, double height, double value = 0, double min = 0,
                   double max = 100, std::string_view text = {}, std::string_view textStyle = "board_txt");
    ~GUIProgressBar() override;

    void update() override;
    void setBarVisible(bool visible);  // else only what was added to it shows

private:
    void build(const std::string& style);

    Ref<GUIImage> fill_;
};

}  // namespace fern
