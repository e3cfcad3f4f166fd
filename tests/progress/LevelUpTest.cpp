/*
 * Checks which cards the level-up popup picks for a row of level data, without opening the popup.
 * Cards are turned into a string of letters, so that their order and number can be compared at a
 * glance.
 */
#include <gtest/gtest.h>

#include "platform/io/Formats.h"
#include "progress/levels/MobileLevelUpPopup.h"
#include "tests/support/TestVillage.h"

using namespace fern;

TEST(LevelUp, ShowsSixCardsAtMostAndAlwaysTheEnergy) {
    TestVillage village({.content = readJson(R"({
        "c_resources": [{"id": "gold", "img": "coin"}],
        "c_locks": [{"id": "land", "object_type": "c_expansions", "object_id": "north"}]})")});
    // Energy keeps its place when rewards overflow: six rewards and energy give "rrrrre", with one
    // reward dropped. Unlocks fill what is left, so four rewards and energy leave room for one of
    // three. Two fields share one card.
    const struct {
        int rewards, fields, energy, locks;
        const char* cards;  // resource, field, energy, unlock
    } cases[] = {{3, 0, 2, 2, "rrreuu"}, {4, 0, 2, 3, "rrrreu"}, {6, 0, 2, 2, "rrrrre"},
                 {5, 0, 0, 3, "rrrrru"}, {1, 2, 1, 0, "rfe"},    {0, 0, 0, 0, ""}};
    for (const auto& c : cases) {
        const Value row{{"reward", Value::list(std::vector<Value>(c.rewards, Value{{"type", "gold"}, {"amount", 1}}))},
                        {"empty_cropfield_reward_count", c.fields},
                        {"locks", Value::list(std::vector<Value>(c.locks, "land"))}};
        std::string kinds;
        // The order of the questions matters: an unlock is recognised first, then energy by the
        // plus sign of its label, then the field by its picture.
        for (const auto& card : MobileLevelUpPopup::cardsOf(row, c.energy))
            kinds += card.isUnlock ? 'u' : card.label[0] == '+' ? 'e' : card.picture == "thumbnails/empty" ? 'f' : 'r';
        EXPECT_EQ(c.cards, kinds);
    }
}
