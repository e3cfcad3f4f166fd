/*
 * Calculates the interface scales for four screen sizes, replacing the shared stage before each
 * calculation because the scales are derived from it.
 */
#include <gtest/gtest.h>

#include "core/G.h"
#include "hud/MobileUIScale.h"
#include "platform/stage/Stage.h"
#include "tests/support/TestVillage.h"

using namespace fern;

TEST(MobileUIScale, FitsEveryScreen) {
    TestVillage village;
    // The top scale follows the width, 1136 / 1024 = 1.109375, and the menu scale the tighter
    // side, here 640 / 768 = 0.833333.
    struct {
        int width, height;
        double top, menu, popups;
        int offset;
    } cases[] = {
        {1024, 768, 1, 1, 1, 0},
        {2048, 1536, 2, 2, 2, 0},
        {1136, 640, 1.109375, 0.833333, 0.809092, 9},
        {960, 640, 0.9375, 0.833333, 0.824186, 3},
    };
    for (const auto& screen : cases) {
        G::stage = make<platform::Stage>(screen.width, screen.height);
        G::uiScale->calculateScales();
        EXPECT_NEAR(screen.top, G::uiScale->topPanelScale, 1e-6);
        EXPECT_NEAR(screen.menu, G::uiScale->menuScale, 1e-6);
        EXPECT_NEAR(screen.popups, G::uiScale->popupsScale, 1e-6);
        EXPECT_EQ(screen.offset, G::uiScale->getPopupOffset());
    }
}
