/*
 * Lays out a tab's icon, word and count around the origin, which is the middle of the tab. With a
 * width of 100 the word's box runs from -46 to 46, and the badge sits at (28, -18).
 */
#include "gui/controls/TabLabel.h"

#include "gui/widgets/Widgets.h"

namespace fern {

TabLabel::TabLabel(std::string_view icon, std::string_view title, double tabWidth)
    : tabWidth_(tabWidth), title_(addText("shop_bookmark", {4 - tabWidth / 2, 11, tabWidth - 8, 28}, title,
                                          {.vAlign = IText::MIDDLE, .multiline = false})) {
    addImage(icon, {0, -12})->setMaxSize(50, 46);
    setMouseEnabled(false);
}

void TabLabel::setOpen(bool isOpen) { title_->setStyle(isOpen ? "ink_small" : "shop_bookmark"); }

void TabLabel::setCount(std::int64_t count) {
    // Each call builds the badge anew; the field is emptied first, so a count of 0 leaves no
    // disposed group in it.
    disposeChild(std::exchange(badge_, nullptr));
    if (count <= 0) return;
    badge_ = addGroup({tabWidth_ / 2 - 22, 22 - tabHeight / 2, 0.85});
    badge_->addImage("count_notify");
    badge_->addText("notify_no", {-17, -15, 34, 30}, std::to_string(count),
                    {.vAlign = IText::MIDDLE, .multiline = false});
}

}  // namespace fern
