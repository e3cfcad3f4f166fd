/*
 * Turns a ring until the symbol is reported as there or as failed. On success the symbol either
 * goes inside, in place of the drawing, or takes over this object's place, look and listeners. On
 * failure a marker takes the place instead, and `loaded` stays silent.
 */
#include "gui/display/ThrobberNew.h"

#include "core/G.h"
#include "gui/display/DisplayUtil.h"
#include "gui/display/FailedToLoadInfo.h"
#include "gui/display/Throbber.h"
#include "media/AssetManager.h"

namespace fern {

ThrobberNew::ThrobberNew(std::string_view id, std::string_view folder, bool switches)
    : symbolId(id), path(folder), switchAsset(switches) {
    Throbber::drawThrobber(throbberGraphic_->graphics);
    addChild(throbberGraphic_);
    startTurning();
}

void ThrobberNew::startTurning() { G::enterFrame.add(bind(this, &ThrobberNew::rotate)); }
void ThrobberNew::stopTurning() { G::enterFrame.remove(bind(this, &ThrobberNew::rotate)); }
void ThrobberNew::rotate() { throbberGraphic_->setRotation(throbberGraphic_->rotation() + 12); }

void ThrobberNew::updateAsset() {
    if (isDestroyed()) return;
    const Ref<platform::TimelineClip> symbol = G::assetMgr->getAsset(symbolId);
    if (switchAsset) return giveWayTo(symbol);

    stopTurning();
    throbberGraphic_->graphics.clear();
    addChild(symbol);
    loaded.dispatch();
}

void ThrobberNew::giveWayTo(const Ref<platform::TimelineClip>& symbol) {
    // Once replaced, this may have lost its last owner, yet the steps below still use its members.
    const Ref<ThrobberNew> alive = this;
    symbol->setPosition(x(), y());
    symbol->setAlpha(alpha());
    symbol->setVisible(visible());
    symbol->setRotation(rotation());
    symbol->setScaleX(scaleX());
    symbol->setScaleY(scaleY());
    // Has to come before destroy(), which would throw the waiting listeners away.
    listeners.switchListeners(*symbol);
    DisplayUtil::replace(*this, symbol);
    // The holder gets the new reference before `loaded` tells others that it can be used.
    updateReference(symbol);
    loaded.dispatch();
    destroy();
}

void ThrobberNew::updateAssetOnFail() {
    const auto marker = make<FailedToLoadInfo>(symbolId, path);
    marker->setPosition(x(), y());
    stopTurning();
    listeners.destroy();
    DisplayUtil::replace(*this, marker);
}

void ThrobberNew::destroy() {
    // With the children gone, the base class finds no clips to stop, so a symbol that went inside
    // is left as it is.
    removeChildren();
    listeners.destroy();
    stopTurning();
    VekMovieClip::destroy();
}

}  // namespace fern
