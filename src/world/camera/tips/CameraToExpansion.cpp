/*
 * Chooses a piece of land and points the arrow and the camera at it. The choice is not stored:
 * isFeasable and play each make it anew, so play has to allow for finding none.
 */
#include "world/camera/tips/CameraToExpansion.h"

#include <limits>
#include <ranges>

#include "characters/land/SingleExpansion.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/packets/Packet.h"
#include "economy/packets/PacketsUtil.h"
#include "world/camera/Camera.h"
#include "world/camera/ShowArrow.h"
#include "world/map/MapBuilder.h"

namespace fern {

namespace {

int goldPriceOf(const Value& expansion) {
    return G::pcktUtil->getPacket(expansion["id"].text(), expansion["cost"].text())->getPriceInCurrency(GameEnum::GOLD);
}

// Of equal prices the later row wins.
std::string getCheapestNotBought() {
    std::string cheapest;
    int lowest = std::numeric_limits<int>::max();
    // Going backwards with a strict comparison does this: for prices 80, 50, 50 the third row is
    // met first, and the second is not lower.
    for (const Ref<SingleExpansion>& land : std::views::reverse(G::mapBuilder->expansions->all())) {
        if (G::mapBuilder->isExpansionBought(land->id) || land->getLockObj().isObject()) continue;
        if (const int price = goldPriceOf(land->data); price < lowest) {
            lowest = price;
            cheapest = land->id;
        }
    }
    return cheapest;
}

}  // namespace

std::string CameraToExpansion::chooseExpansion() const {
    // An id with "exp_" in it is taken as it stands, without asking whether the land is bought or
    // locked. Any other, such as ANY, leads to the cheapest.
    return getId().find("exp_") != std::string::npos ? getId() : getCheapestNotBought();
}

void CameraToExpansion::play() {
    const std::string id = chooseExpansion();
    if (id.empty()) return;
    Point point = LandArea(G::cnt->getData(Tables::EXPANSIONS, id)).middle();
    // A smaller y is higher up, so the arrow and the view aim one and a half tiles above the
    // middle.
    point.y -= 1.5 * Config::TRANSFORMED_TILE_HEIGHT;
    G::showArrow->showArrowOnMap(point, id);
    G::camera->animateTo(point);
}

}  // namespace fern
