/*
 * Puts the icon of a resource on the drop layer at a panel element's corner, converted to world
 * coordinates, and tweens it to a point of the world. The tween's completion callback detaches and
 * disposes the icon, so callers have nothing to clean up.
 */
#include "world/effects/AnimatedResource.h"

#include <cmath>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "hud/top/MobileTopPanel.h"
#include "media/Layers.h"
#include "world/map/TransformationUtil.h"

namespace fern {

namespace {
constexpr double RESOURCE_SPEED = 500;  // units of the world a second
}

void AnimatedResource::fly(std::string_view resourceId, std::string_view source, Point to,
                           platform::Tween::Targets more) {
    const bool isButton = source == STASH_BTN || source == WAND_BTN || source == SHOP_BTN;
    // Converted once, so the start stays fixed in the world even if the camera moves during the
    // flight.
    const Point from = TransformationUtil::stageToWorld(isButton ? G::gui->bottomPanel->getButtonCorner(source)
                                                                 : G::gui->topPanel->getElementCorner(source));
    const Ref<GUIImage> image = make<GUIImage>();
    GUIAssets::drawImage(*image, "resources/" + G::cnt->getData(Tables::RESOURCES, resourceId)["img"].toText(), true);
    image->setScale(0.6);
    image->setPosition(from.x, from.y);
    G::layers->dropLayer->addChild(image->node);

    more.insert(more.end(), {{"x", to.x}, {"y", to.y}});
    const Callback<> arrived = unowned([image] {
        image->node->detachFromParent();
        image->dispose();
    });
    // The time follows from the distance: 1000 units take 1000 / 500 = 2 seconds.
    platform::Tween::to(image, distance(from, to) / RESOURCE_SPEED, more, {.onComplete = arrived});
}

}  // namespace fern
