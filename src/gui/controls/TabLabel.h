#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// What stands on the tabs of every window, around their middle: an icon above a word. Tabs are dark under white
// letters, and the open one is bright under ink.
class TabLabel : public GUIContainer {
public:
    static constexpr double tabHeight = 80;

    TabLabel(std::string_view icon, std::string_view title, double tabWidth);

    void setOpen(bool isOpen);
    void setCount(std::int64_t count);  // shows a badge in the corner, or none for 0

private:
    const double tabWidth_;
    const Ref<GUITextField> title_;
    Ref<GUIContainer> badge_;
};

}  // namespace fern
