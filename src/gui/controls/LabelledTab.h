#pragma once

#include "gui/controls/MobileTab.h"

namespace fern {

// A tab that brings what is written on its bookmark.
class LabelledTab : public MobileTab {
public:
    const Ref<GUIContainer> bookmarkLabel = addGroup();  // its window moves it onto the bookmark

protected:
    LabelledTab() { bookmarkLabel->setMouseEnabled(false); }

    void setLabel(std::string_view icon, int titleText);
};

}  // namespace fern
