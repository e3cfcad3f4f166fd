/*
 * Stacks a plain picture, a second one that marks the selected tab, and the offer's icon.
 */
#include "shop/offers/SpecialOfferTab.h"

#include "gui/widgets/Widgets.h"

namespace fern {

SpecialOfferTab::SpecialOfferTab(const Value& offerRow, const Callback<>& tapped) {
    containerId = offerRow["id"].toText();
    // The lowest picture takes the taps, so those above it have the mouse disabled.
    addImage("tab_off")->addListener("touchTap", unowned([tapped] { tapped(); }));
    selected_ = addImage("tab_on");
    selected_->setMouseEnabled(false);
    setSelected(false);

    const Ref<GUIImage> icon = add(GUIAssets::getImage(offerRow["icon"].text()));
    icon->setMaxSize(54, 54);
    icon->setMouseEnabled(false);
}

}  // namespace fern
