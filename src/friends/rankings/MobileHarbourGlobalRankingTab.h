#pragma once

#include "gui/controls/MobileTab.h"

namespace fern {

class TradingBuilding;

// Placeholder: the harbour's ranking. Until then the tab is empty.
class MobileHarbourGlobalRankingTab : public MobileTab {
public:
    explicit MobileHarbourGlobalRankingTab(const Ref<TradingBuilding>&) {}

    const Ref<GUIContainer> bookmarkLabel = addGroup();
};

}  // namespace fern
