/*
 * Checks how settings outlive the object that holds them. A TestVillage comes first in each test,
 * as it supplies the global options and their storage. The tests then change G::options or the
 * stored file and read back, partly through a freshly made Options.
 */
#include <fstream>
#include <gtest/gtest.h>

#include "core/G.h"
#include "economy/Player.h"
#include "gui/Options.h"
#include "tests/support/TestVillage.h"

using namespace fern;

TEST(Options, KeepsWhatChanges) {
    TestVillage village;
    G::options->setSfxVolume(120);
    G::options->setExpansionBoughtTimestamp("west", 100);
    // The first purchase time stands, so 200 after 100 still reads as 100.
    G::options->setExpansionBoughtTimestamp("west", 200);
    G::options->updateExpansionSwords("west", 3);

    const auto again = make<Options>();
    EXPECT_EQ(100, again->sfxVolume());
    EXPECT_EQ(50, again->musicVolume());
    EXPECT_EQ(100, again->getExpansionBoughtTimestamp("west"));
    EXPECT_EQ(3, again->getExpansionUsedSwords("west"));
    // Deleting changes this object alone: the Options made next still finds 100 in storage.
    again->deleteExpansion("west");
    EXPECT_EQ(100, make<Options>()->getExpansionBoughtTimestamp("west"));
}

TEST(Options, ReadsAnyFile) {
    TestVillage village;
    for (const char* file : {R"({"musicVolume":150,"traders":5,"language":7,"stranger":1})", "not at all", ""}) {
        std::ofstream(TestVillage::storage() / "options") << file;
        const auto options = make<Options>();
        // In the readable file 150 is cut to 100, and the wrongly typed language and traders give
        // defaults.
        EXPECT_EQ(*file == '{' ? 100 : 50, options->musicVolume()) << file;
        EXPECT_EQ("auto", options->language());
        EXPECT_EQ(0, options->getTraderArrivalTimestamp("harbour"));
    }
}

TEST(Options, RemembersShips) {
    TestVillage village;
    G::player->status.set("level", 7);
    Options& options = *G::options;
    options.setTraderArrivalTimestamp("harbour", 1000, 3);
    options.setTraderPackagePackedTimestamp("harbour", 1, 1010);
    options.setTraderArrivalTimestamp("harbour", 1000, 3);  // the same ship
    EXPECT_EQ(1010, options.getTraderPackagePackedTimestamp("harbour", 1));

    G::player->status.set("level", 8);
    // A different arrival time is a new ship and clears the packed times, but the last argument
    // keeps level 7 although the player has reached 8.
    options.setTraderArrivalTimestamp("harbour", 900, 2, true);
    EXPECT_EQ(0, options.getTraderPackagePackedTimestamp("harbour", 1));
    EXPECT_EQ(7, options.getLevelDurringArrival("harbour"));
    for (const int position : {-1, 2, 2000000000}) options.setTraderPackageShownTimestamp("harbour", position, 5);
    EXPECT_EQ(2u, options.getTrader("harbour")["shown"].size());
    EXPECT_EQ(0, options.getTraderPackageShownTimestamp("harbour", 2));
}
