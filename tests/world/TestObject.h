#pragma once

#include "media/Clips.h"
#include "tests/support/TestVillage.h"
#include "world/WorldObject.h"

namespace fern {

// A barn of 2 x 3 tiles with its anchor on the last, which counts what is asked of it.
struct TestObject : WorldObject {
    TestObject() {
        id = "barn";
        data = {{"id", id}, {"cost", "buy_barn"}, {"sell_price", 5}, {"stashable", true}};
        setClip(Clips::make(id));
        setupIndicator();
    }

    std::string_view getClassName() const override { return "Barn"; }
    std::string getBackendType() const override { return "building"; }
    BaseOffset createBaseOffset() const override { return {-1, -2, 1, 2}; }
    std::string getChargeType() const override { return "barn_placed"; }
    std::string getOrboStatName() const override { return "spent_buy_barns"; }
    Value createStashDataObject() const override { return stashRecord("c_inventory_buildings", "barns"); }
    void performAction(const Value& = {}) override { ++actions; }
    void onFriendAction() override { ++helps; }

    int actions = 0, helps = 0;
};

}  // namespace fern
