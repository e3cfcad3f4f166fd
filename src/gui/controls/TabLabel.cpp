#include "gui/controls/TabLabel.h"

#include "gui/widgets/Widgets.h"

namespace fern {

TabLabel::TabLabel(std::string_view icon, std::string_view title, double tabWidth)
    : title_(addText("shop_bookmark", {4 - tabWidth / 2, 11, tabWidth - 8, 28}, title,
                     {.vAlign = IText::MIDDLE, .multiline = false})) {
    addImage(icon, {0, -12})->setMaxSize(50, 46);
    setMouseEnabled(false);
}

void TabLabel::setOpen(bool isOpen) { title_->setStyle(isOpen ? "ink_small" : "shop_bookmark"); }

}  // namespace fern
