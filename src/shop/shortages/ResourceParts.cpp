/*
 * Puts a resource's picture, or the button that opens its tooltip, on a card and returns the image
 * it added.
 */
#include "shop/shortages/ResourceParts.h"

#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Badges.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

Ref<GUIImage> ResourceParts::addPicture(GUIContainer& card, std::string_view path, const GUIContainer::Place& place,
                                        int size) {
    // The size gives it a scale of its own.
    const bool isScaled = place.scaleX != 1;
    // The group carries the place's scale and the image the one from its size, so they multiply:
    // size 124 at scale 1.3 fills up to about 161.
    const auto picture = isScaled ? card.addGroup(place)->add(make<GUIImage>()) : card.add(make<GUIImage>(), place);
    GUIAssets::drawImage(*picture, path, true);
    picture->setMaxSize(size, size);
    return picture;
}

Ref<GUIImage> ResourceParts::addHelpButton(GUIContainer& card, std::string_view resourceId, Point place) {
    // The id is copied, since the view may be gone by the time of a tap.
    return fern::addHelpButton(card, place, unowned([id = std::string(resourceId)] {
                                   G::popwMgr->addPopupOnTop(PopupEnum::TOOLTIP_RESOURCE, {id});
                               }));
}

}  // namespace fern
