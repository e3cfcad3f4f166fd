#include "world/camera/tips/CameraToExpansion.h"

#include <algorithm>
#include <limits>

#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/packets/Packet.h"
#include "economy/packets/PacketsUtil.h"
#include "economy/Player.h"
#include "world/camera/Camera.h"
#include "world/camera/ShowArrow.h"
#include "world/map/MapBuilder.h"
#include "world/map/TransformationUtil.h"

namespace fern {

namespace {

// What a lock asks of quests and neighbours is no characteristic, but it leaves the row once it is met.
bool areRequirementsMet(const Value& expansionId) {
    const Value locks = G::cnt->getTable(Tables::LOCKS);
    for (const Value& lock : locks.items())
        if (lock["object_id"] == expansionId)
            return std::ranges::all_of(lock["unlock_requirements"].items(), [](const Value& asked) {
                return G::player->hasEnough(asked["type"].text(),
                                            asked["param"].toInt(std::numeric_limits<int>::max()));
            });
    return true;
}

int goldPriceOf(const Value& expansion) {
    const Ref<Packet> packet = G::pcktUtil->getPacket(expansion["id"].text(), expansion["cost"].text());
    const int price = packet->getPriceInCurrency(GameEnum::GOLD);
    packet->destroy();
    return price;
}

// The first row is the land that everybody begins with. Of equal prices the later row wins.
std::string getCheapestNotBought() {
    const Value rows = G::cnt->getTable(Tables::EXPANSIONS);
    std::string cheapest;
    int lowest = std::numeric_limits<int>::max();
    for (int i = int(rows.size()) - 1; i > 0; --i) {
        const Value& id = rows[i]["id"];
        if (G::mapBuilder->isExpansionBought(id.text()) || !areRequirementsMet(id)) continue;
        if (const int price = goldPriceOf(rows[i]); price < lowest) {
            lowest = price;
            cheapest = id.toText();
        }
    }
    return cheapest;
}

}  // namespace

std::string CameraToExpansion::chooseExpansion() const {
    return getId().find("exp_") != std::string::npos ? getId() : getCheapestNotBought();
}

void CameraToExpansion::play() {
    const std::string id = chooseExpansion();
    if (id.empty()) return;
    const Value land = G::cnt->getData(Tables::EXPANSIONS, id);
    Point point = TransformationUtil::tileCoordsToWorld(land["anchor_point"][1].toInt() + land["height"].toInt() / 2,
                                                        land["anchor_point"][0].toInt() + land["width"].toInt() / 2);
    point.y -= 1.5 * G::cfg->TRANSFORMED_TILE_HEIGHT;
    G::showArrow->showArrowOnMap(point, id);
    G::camera->animateTo(point);
}

}  // namespace fern
