#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// Placeholder: the bar of counters, and the two boards that slide down from it.
class MobileTopPanel : public GUIContainer {
public:
    const Ref<GUIContainer> happinessProgress = make<GUIContainer>();
    const Ref<GUIContainer> xpProgress = make<GUIContainer>();

    std::optional<Rectangle> getElementBounds(std::string_view) const { return {}; }  // of a counter, on the screen
    void initHud() {}
    void updateXpProgress() {}
    void updateElement(std::string_view) {}  // its entry of `topPanelElements`, if there is one
    void updateXpBar() {}
    void reinitAfterReload() {}
    void activateFriendVisitMode() {}
    Point getElementCorner(std::string_view) const { return {}; }  // on the screen: "food", ...
};

}  // namespace fern
