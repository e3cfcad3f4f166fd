/*
 * Places a full-screen picture by its middle and sizes it from the interface scales, so G::uiScale
 * and G::stage must be set before a window is made.
 */
#include "startup/MenuWindow.h"

#include <algorithm>

#include "core/G.h"
#include "hud/MobileUIScale.h"
#include "media/AssetManager.h"
#include "platform/stage/Stage.h"
#include "startup/MobileLoader.h"

namespace fern {

MenuWindow::MenuWindow() {
    center();
    setScale(G::uiScale->menuScale);
}

void MenuWindow::center() { setPosition(G::stage->fullScreenWidth() / 2, G::stage->fullScreenHeight() / 2); }

void MenuWindow::addBackground(std::string_view symbol) {
    constexpr double width = 1360;  // of the picture
    const auto background = G::assetMgr->getAsset(symbol);
    // Enlarges but never shrinks: an effective width of 1700 gives 1.25, one of 1000 stays at 1.
    background->setScale(std::max(G::uiScale->effectiveMenuWidth / width, 1.0));
    addChild(background);
}

RefreshBackground::RefreshBackground() { addBackground(MobileLoader::getLoaderConfig()["background"].text()); }

}  // namespace fern
