#pragma once

#include <string_view>

#include "platform/base/Value.h"

namespace fern {

class GUIContainer;

// The lines beneath the picture of a card: how long a product takes, and what it gives.
class SlotTextsCreator {
public:
    // Into a container that lies at the middle of the card. A kind of product that it does not know gets none.
    static void createSlotTexts(GUIContainer& slot, std::string_view productTable, const Value& productData);

    // --- Of the types of buildings, see `ShopBuildingType`

    static void createCauldronTexts(GUIContainer& slot, const Value&);
    static void createCraftingTexts(GUIContainer& slot, const Value&);
    static void createDistributionTexts(GUIContainer& slot, const Value& building);
    static void createDoghouseTexts(GUIContainer& slot, const Value&);
    static void createHeroTexts(GUIContainer& slot, const Value& hut);
    static void createStonehengeTexts(GUIContainer& slot, const Value&);
    static void createTrophyTreeTexts(GUIContainer& slot, const Value&);
};

}  // namespace fern
