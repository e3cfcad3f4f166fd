#pragma once

#include "gui/controls/MobileTab.h"

namespace fern {

class TabLabel;

// A tab that brings what is written on its bookmark.
class LabelledTab : public MobileTab {
public:
    const Ref<GUIContainer> bookmarkLabel = addGroup();  // its window moves it onto the bookmark

    void show() override;
    void hide() override;

protected:
    LabelledTab();
    ~LabelledTab() override;

    void setLabel(std::string_view icon, int titleText);

private:
    Ref<TabLabel> label_;  // a visitor sees none
};

}  // namespace fern
