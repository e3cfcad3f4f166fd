#include "workshop/harbour/FriendCrate.h"

#include "buildings/harbour/TradingBuilding.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/widgets/GUIButton.h"
#include "publisher/OrboIntegration.h"
#include "social/VisitManager.h"

namespace fern {

namespace {
constexpr const char* LOCKED_TO_FRIEND_ASSET_ID = "popups/order_gray_box";
}  // namespace

FriendCrate::FriendCrate(const Ref<TradingBuilding>& harbour, const TradingItem& crate)
    : BaseCrate(harbour, crate, LOCKED_TO_FRIEND_ASSET_ID) {}

// The goods go when the server has taken them. The harbour waits for that, as the window may be closed by then.
void FriendCrate::loadOnShip() {
    loadButton_->disable();
    harbour_->onFriendLoaded.add(bind(harbour_, [crate = item_, isPaid = false](int index) mutable {
        if (index != crate.index || std::exchange(isPaid, true)) return;
        G::orboIntegration->report("ce_ship_package_helped", {crate.packageId});
        G::player->add(crate.id, -crate.amount);
    }));
    harbour_->loadResource(item_.index, G::visitMgr->visiteeId);
    markAsLoaded(true);
}

}  // namespace fern
