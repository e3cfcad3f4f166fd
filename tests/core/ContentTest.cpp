/*
 * Checks how rows are looked up in the content tables, what is reported when something is missing,
 * how volatile rows cover stored ones, and how shops are sorted. Tables are set through the
 * village, and reports are collected there until a test takes them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/content/Content.h"
#include "core/G.h"
#include "tests/support/TestVillage.h"

using namespace fern;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(Content, FindsRowsLoosely) {
    TestVillage village;
    village.setTable("c_daily_rewards", {{{"id", "monday"}, {"order", 3}}, {{"id", "tuesday"}, {"order", "4"}}});
    const struct {
        const char* key;
        Value id;
        const char* row;
    } cases[] = {
        {"id", "monday", "monday"}, {"order", "3", "monday"}, {"order", 4, "tuesday"}, {"order", 4.0, "tuesday"}};
    // The id matches across types: "3" finds the number 3, while 4 and 4.0 both find the text "4".
    for (const auto& c : cases)
        EXPECT_EQ(c.row, G::cnt->getData("c_daily_rewards", c.id, {}, c.key)["id"].text()) << c.id.toText();
    EXPECT_THAT(village.takeReports(), IsEmpty());

    // Rows are shared, and new ones are found.
    G::cnt->getTable("c_daily_rewards").push({{"id", "wednesday"}, {"order", 5}});
    // The lookups above have already gone through this table, so a row pushed later must not be
    // missed because of them.
    EXPECT_EQ(5, G::cnt->getData("c_daily_rewards", "wednesday")["order"].toInt());
    EXPECT_TRUE(G::cnt->getTable("c_daily_rewards")[0].isSame(G::cnt->getData("c_daily_rewards", "monday")));
    // Passing true gives copies, which can be changed without touching the content.
    EXPECT_FALSE(G::cnt->getTable("c_daily_rewards", true)[0].isSame(G::cnt->getData("c_daily_rewards", "monday")));
}

TEST(Content, ReportsWhatIsMissingAndGoesOn) {
    TestVillage village;
    // Both "sound" and "limit" are undefined, but just the property that is asked for gets
    // reported.
    village.setTable("c_crops", {{{"id", "wheat"}, {"sound", "undefined"}, {"limit", "undefined"}}});
    village.setTable("c_news", {});

    for (int i = 0; i < 2; ++i) G::cnt->getData("c_crops", "wheat", {"sound"});  // reported once
    G::cnt->getTable("c_news");
    EXPECT_THAT(village.takeReports(), ElementsAre("missing_property", "emptyTable"));
    // A missing row still gives a Value to read from, and its absent text id leads to a fixed
    // warning text. Unlike the property above, the missing row is reported on both rounds.
    for (int i = 0; i < 2; ++i)
        EXPECT_EQ("! LOCKIT TAKEN FROM EMPTY DATA OBJECT !",
                  G::cnt->getLockit(G::cnt->getData("c_crops", "rye")["name_text_id"]));
    G::cnt->getData("c_trees", "oak");
    // The list returned for an unknown table belongs to no table, so the pushed row is lost and
    // the size stays 0.
    G::cnt->getTable("c_trees").push({{"id", "oak"}});
    EXPECT_EQ(0u, G::cnt->getTable("c_trees").size());
    EXPECT_THAT(village.takeReports(),
                ElementsAre("missing_tuple", "missing_tuple", "missing_tuple", "missingTable", "missingTable"));
}

TEST(Content, VolatileRowsStandBeforeStoredOnes) {
    TestVillage village;
    village.setTable("c_crops", {{{"id", "wheat"}, {"price", 5}}, {{"id", "rye"}, {"price", 6}}});
    const auto price = [](const char* id, const char* key = "id") {
        return G::cnt->getData("c_crops", id, {}, key)["price"].toInt();
    };
    // Asked before the sale begins, so the row found now must give way to the volatile one
    // afterwards.
    EXPECT_EQ(5, price("wheat"));
    const Value sale =
        Value::list({{{"table", "c_crops"}, {"key", "wheat"}, {"value", {{"id", "wheat"}, {"price", 1}}}}});
    G::cnt->fillVolatileContent(sale);
    EXPECT_EQ(1, price("wheat"));
    EXPECT_EQ(6, price("rye"));
    // The sale covers lookups by id only. The table itself still shows the stored price of 5.
    EXPECT_EQ(5, G::cnt->getTable("c_crops")[0]["price"].toInt());

    // A new load brings new rows, and the sale goes on.
    village.setTable("c_crops", {{{"id", "wheat"}, {"price", 7}}, {{"id", "rye"}, {"price", 8}}});
    EXPECT_EQ(1, price("wheat"));
    EXPECT_EQ(8, price("rye"));
    // An empty list ends the sale, and the price of the newest load, 7, comes to light.
    G::cnt->fillVolatileContent(Value::list());
    EXPECT_EQ(7, price("wheat"));
}

TEST(Content, SortsShopsByPosition) {
    TestVillage village;
    village.setTable("c_shop_tables",
                     {{{"id", "c_special_shop"}, {"tab_position", 10}}, {{"id", "c_crops_shop"}, {"tab_position", 9}}});
    village.setTable("c_special_shop", {});
    // As texts, "10" would come before "2" and rye before wheat. Only comparing positions as
    // numbers puts wheat first.
    village.setTable("c_crops_shop", {{{"id", "rye"}, {"shop_position", 10}}, {{"id", "wheat"}, {"shop_position", 2}}});
    village.setTable("c_energy_shop", {{{"id", "cake"}, {"shop_position", 1}}});
    G::cnt->sortShopTables();
    EXPECT_EQ("c_crops_shop", G::cnt->getTable("c_shop_tables")[0]["id"].text());
    EXPECT_EQ("wheat", G::cnt->getTable("c_crops_shop")[0]["id"].text());
}
