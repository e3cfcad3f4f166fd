/*
 * Builds the buttons for an object that is being placed or moved. The tick is made in getButtons,
 * so showWhetherItFits needs that call first; HudRibbon makes it while it opens the ribbon.
 */
#include "hud/ribbons/EditRibbonBehaviour.h"

#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "world/GameState.h"

namespace fern {

namespace {
constexpr double touchMargin = 40;
}

std::vector<Ref<GUIContainer>> EditRibbonBehaviour::getButtons() {
    std::vector<Ref<GUIContainer>> buttons;
    const auto addButton = [&](const char* id, const char* picture, const Callback<>& tapped, Point scale = {1, 1}) {
        const Ref<GUIImage> button = GUIAssets::getAsset(picture);
        button->containerId = id;
        button->setScaleX(scale.x);
        button->setScaleY(scale.y);
        button->addListener("touchTap", bind(this, [tapped] { tapped(); }));
        buttons.push_back(button);
        return button;
    };
    // Who moves things may lift the next.
    const Callback<> cancel = unowned([] {
        MobileBottomPanel& panel = *G::gui->bottomPanel;
        // In move mode the cancel goes out as a signal; otherwise the panel cancels the build
        // itself.
        G::stateMgr->isInMoveMode() ? panel.placingCancelled.dispatch() : panel.cancelBuild();
    });

    addButton("cancel", "ChooseAvatar_close_ipad", cancel, {0.573, 0.573})->extendHitmask(touchMargin);
    if (object_->isPlaced && object_->isSellable())
        addButton("sell", "icon_sell_item", bind(object_, &WorldObject::sell));
    if (object_->isPlaced && object_->isStashable())
        addButton("stash", "icon_stash_in", bind(object_, &WorldObject::stash));
    // Last in the list and so rightmost on the strip, where its wide touch area lies beneath the
    // others.
    tick_ = addButton("accept", "thick_green_ipad", accept_, {0.901, 0.897});
    tick_->extendHitmask(touchMargin);
    return buttons;
}

// Changes only the alpha: the pale tick keeps its listener.
void EditRibbonBehaviour::showWhetherItFits(bool fits) { tick_->setAlpha(fits ? 1 : 0.4); }

}  // namespace fern
