/*
 * Checks how the camera answers requests for a zoom, a centre or a journey, and when the tip about
 * new land is offered. Each test builds its own village and then works on the global camera, whose
 * zoom and journeys advance with the village's frames. Expected zooms are whole hundredths, so
 * small differences in floating point do not matter. The tip reads the content tables, the locks
 * and the player state at the moment it is asked.
 */
#include "world/camera/Camera.h"

#include <cmath>
#include <gtest/gtest.h>
#include <limits>

#include "core/G.h"
#include "economy/locks/UnlockManager.h"
#include "media/Layers.h"
#include "platform/io/Formats.h"
#include "tests/support/TestVillage.h"
#include "world/camera/tips/CameraToExpansion.h"

using namespace fern;

namespace {

// Zooms of the following frames, in hundredths.
std::vector<int> zoomsAfter(TestVillage& village, double request, int frames) {
    G::camera->setCurrentZoom(request);
    std::vector<int> zooms;
    // Gives one value more than the frames asked for. The first is read before any frame passes
    // and shows what the request itself was turned into.
    for (int i = 0; i <= frames; ++i) {
        zooms.push_back(int(std::lround(G::camera->currentZoom() * 100)));
        village.frame();
    }
    return zooms;
}

}  // namespace

// On a screen 768 pixels high the zoom is at home between 0.75 and 1.25.
TEST(Camera, ZoomReturnsBetweenItsLimits) {
    TestVillage village;
    const std::vector<int> before = {125};
    // A request that is not a number changes nothing, so the zoom stays at the 1.25 it has in a
    // new village.
    EXPECT_EQ(before, zoomsAfter(village, std::numeric_limits<double>::quiet_NaN(), 0));
    // A request of 2 is damped to 1.57 at once. Each frame then takes away about a fifth of the
    // excess over 1.25: 32, 26, 21, 17 hundredths and so on.
    EXPECT_EQ((std::vector{157, 151, 146, 142, 139, 136, 134, 132, 131, 130, 129, 128, 127, 127}),
              zoomsAfter(village, 2, 13));
    EXPECT_EQ((std::vector{65, 67, 68, 69, 70, 71, 72, 73, 73}), zoomsAfter(village, 0.6, 8));
    EXPECT_EQ((std::vector{123, 123}), zoomsAfter(village, 1.234, 1));
    // Damping has hard ends: however extreme the request, the zoom starts from no less than 0.50
    // and no more than 1.63.
    for (const auto& [request, zoom] : {std::pair{0.3, 50}, {0.0, 50}, {-5.0, 50}, {1e9, 163}})
        EXPECT_EQ(zoom, zoomsAfter(village, request, 0)[0]) << request;
}

TEST(Camera, NeverLeavesTheBackground) {
    TestVillage village;
    for (const double zoom : {0.5, 1.0, 1.6}) {
        G::camera->setCurrentZoom(zoom);
        // Three corners far outside the background, then a point that is too far in one direction
        // only.
        for (const auto& [x, y] : {std::pair{-1e6, -1e6}, {1e6, -1e6}, {1e6, 1e6}, {2000.0, 1e6}}) {
            G::camera->setCenterPosition(x, y);
            const Point centre = G::camera->getCenterPosition();
            const double halfWidth = G::camera->currentWidth() / 2, halfHeight = G::camera->currentHeight() / 2;
            EXPECT_GE(centre.x - halfWidth, 0);
            EXPECT_GE(centre.y - halfHeight, 0);
            EXPECT_LE(centre.x + halfWidth, Camera::backgroundWidth);
            EXPECT_LE(centre.y + halfHeight, Camera::backgroundHeight);
            // The object layer moves against the centre by the same distance at each of these
            // zooms, give or take half a unit.
            EXPECT_NEAR(halfWidth - centre.x, G::layers->object->x(), 0.5);
        }
    }
}

TEST(Camera, MovesByItselfToAPlace) {
    TestVillage village;
    G::camera->setCenterPosition(1500, 1500);
    int arrivals = 0;
    // Both journeys report to this counter, so a total of 1 shows that the abandoned one stays
    // silent.
    const auto count = unowned([&] { ++arrivals; });
    G::camera->animateToAndNotify({3000, 1500}, count);
    village.pass(0.5);
    EXPECT_TRUE(G::camera->isLocked());

    G::camera->animateToAndNotify({2500, 1600}, count);  // the first one is given up
    village.pass(2);
    EXPECT_FALSE(G::camera->isLocked());
    EXPECT_EQ((Point{2500, 1600}), G::camera->getCenterPosition());
    EXPECT_EQ(1, arrivals);
}

TEST(CameraTips, OfferTheLandThatCanBeBoughtNow) {
    TestVillage village({.content = readJson(R"({
        "c_expansions": [{"id": "base"}, {"id": "exp_1", "cost": "land", "anchor_point": [9, 9], "width": 2, "height": 2},
                         {"id": "exp_2", "cost": "land", "anchor_point": [20, 20], "width": 2, "height": 2}],
        "c_locks": [{"object_id": "exp_1", "lock_type": "visible", "unlock_requirements": [{"type": "level", "param": 9}]}],
        "c_purchase_packets": [{"code": "land", "cost": [["gold", 5]]}]})"),
                         .playerState = readJson(R"({"game_map": [{"key": [8, 9], "value": {"objects": []}}]})")});
    // Neither piece of land will do yet: exp_1 touches the known tile at 8, 9 but is locked, and
    // exp_2 has no lock but lies far away.
    EXPECT_FALSE(make<CameraToExpansion>()->isFeasable());
    G::unlockMgr->premiumUnlocked("exp_1");
    EXPECT_TRUE(make<CameraToExpansion>()->isFeasable());
    // Once exp_1 is bought there is nothing left to offer. A new tip is made for each question, so
    // no earlier answer can linger.
    G::playerState.set("bought_expansions", readJson(R"([["exp_1", 3, 3, 0]])"));
    EXPECT_FALSE(make<CameraToExpansion>()->isFeasable());
}
