#pragma once

#include "gui/controls/LabelledTab.h"

namespace fern {

class Finger;
class GUIScrollView;
class ListDrag;

// What each place of the contest wins: the first three on a podium, the others as cards.
class MobileTrophyTreeMainTab : public LabelledTab {
public:
    explicit MobileTrophyTreeMainTab(const Rectangle& page);
    ~MobileTrophyTreeMainTab() override;

    void show() override;
    void hide() override;

private:
    void addCards();
    void letScroll(const Ref<GUIScrollView>& list, double halfWidth);

    const Rectangle page_;
    const Value rewards_;
    Ref<Finger> finger_;
    Ref<ListDrag> drag_;
};

}  // namespace fern
