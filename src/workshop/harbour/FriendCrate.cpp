#include "workshop/harbour/FriendCrate.h"

#include "buildings/harbour/TradingBuilding.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/widgets/GUIButton.h"
#include "link/ClientToServer.h"
#include "link/Dispatcher.h"
#include "publisher/OrboIntegration.h"
#include "social/VisitManager.h"

namespace fern {

namespace {

constexpr const char* LOCKED_TO_FRIEND_ASSET_ID = "popups/order_gray_box";

MessageSource sourceOf(const TradingItem& crate) { return "friend's crate " + std::to_string(crate.index); }

void stopWaiting(const TradingItem& crate) { G::dispatcher->dispatchMgr->unregisterAll(sourceOf(crate)); }

void payIfTaken(const Value& answer, const TradingItem& crate) {
    if (answer["index"].toInt() != crate.index) return;
    stopWaiting(crate);
    G::orboIntegration->report("ce_ship_package_helped", {crate.packageId});
    G::player->add(crate.id, -crate.amount);
}

// The goods go when the server has taken them. The window may be closed by then, and the village left.
void payWhenTaken(const TradingItem& crate) {
    stopWaiting(crate);  // for one of this number that was refused
    for (const char* answer : {"friend_loading", "trader_was_sent"})
        G::dispatcher->dispatchMgr->registerCallback(sourceOf(crate), answer,
                                                     unowned([crate](const Value& data) { payIfTaken(data, crate); }));
    G::c2s->gameWillReload.addOnce(unowned([crate] { stopWaiting(crate); }));  // the next state knows
}

}  // namespace

FriendCrate::FriendCrate(const Ref<TradingBuilding>& harbour, const TradingItem& crate,
                         const Ref<GUIContainer>& details)
    : BaseCrate(harbour, crate, details, LOCKED_TO_FRIEND_ASSET_ID) {}

void FriendCrate::loadOnShip() {
    loadButton_->disable();
    payWhenTaken(item_);
    harbour_->loadResource(item_.index, G::visitMgr->visiteeId);
    markAsLoaded(true);
}

}  // namespace fern
