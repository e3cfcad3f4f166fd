/*
 * Gives the upsell screen a viewport in the display's proportions, 320 or 640 units high, and
 * stretches the view until it fills the display.
 */
#include "publisher/sdk/XpromodemoUpsellScreenView.h"

#include "core/G.h"
#include "platform/stage/Stage.h"

namespace fern {

int XpromodemoUpsellScreenView::getViewportHeight() const { return G::stage->fullScreenHeight() < 480 ? 320 : 640; }

int XpromodemoUpsellScreenView::getViewportWidth() const {
    // For 1920 by 1080 this is 1920 * 640 / 1080 = 1137, rounded down; uiCreate divides by the
    // rounded width, so the view still spans the display.
    return G::stage->fullScreenWidth() * getViewportHeight() / G::stage->fullScreenHeight();
}

Ref<IMoreGamesUI> XpromodemoUpsellScreenView::uiCreate(XPromo& sdk) {
    setScaleX(double(G::stage->fullScreenWidth()) / getViewportWidth());
    setScaleY(double(G::stage->fullScreenHeight()) / getViewportHeight());
    return sdk.createUpsellScreenUI(*this, *this, "res");
}

}  // namespace fern
