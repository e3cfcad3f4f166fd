#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "gui/widgets/GUIImage.h"

namespace fern {

// One thing that a card tells: "Takes: 8 min". Without a value the label is a whole sentence, or the heading of the
// pictures that follow.
struct CardFact {
    std::string label = {};
    std::string value = {};
    std::string_view style = "hint_2";  // the style of the value
    Ref<GUIImage> picture = {};         // stands before the value
    bool isForBuyers = false;           // who puts the thing up again gets none of it
};
using CardFacts = std::vector<CardFact>;

struct CardLook {
    Rectangle area{-141, 48, 282, 124};  // a wide one shows its facts side by side
    std::string_view inset = "inset";    // empty where the card has drawn one
    bool isOwned = false;
};

// What a card tells beneath its picture: how long a product takes, and what it gives.
class SlotTextsCreator {
public:
    // Into a container that lies at the middle of the card.
    static void createSlotTexts(GUIContainer& slot, std::string_view productTable, const Value& productData,
                                const CardLook& look = {});

    // --- Of the types of buildings, see `ShopBuildingType`

    static CardFacts ofCauldron(const Value&);
    static CardFacts ofCrafting(const Value& building);
    static CardFacts ofDistribution(const Value& building);
    static CardFacts ofDoghouse(const Value&);
    static CardFacts ofHeroHut(const Value& hut);
    static CardFacts ofStonehenge(const Value&);
    static CardFacts ofTrophyTree(const Value&);
};

}  // namespace fern
