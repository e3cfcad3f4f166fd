/*
 * Adds friends' help and usage reports to what BaseCrate draws. The constructor subscribes to the
 * harbour's signal and settles when the crate was first seen, show() builds the ask button and its
 * tick, and dispose() unsubscribes. A crate is filled either by the player, through loadOnShip(),
 * or by a friend, through onLoadedByFriend(), and both paths meet in markAsLoaded().
 */
#include "workshop/harbour/PlayerCrate.h"

#include "buildings/harbour/TradingBuilding.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/Player.h"
#include "gui/Options.h"
#include "gui/widgets/Widgets.h"
#include "publisher/OrboIntegration.h"

namespace fern {

namespace {
constexpr int askText = 70;
constexpr const char* LOADED_ASSET_ID = "popups/order_box";
}  // namespace

PlayerCrate::PlayerCrate(const Ref<TradingBuilding>& harbour, const TradingItem& crate,
                         const Ref<GUIContainer>& details)
    : BaseCrate(harbour, crate, details, LOADED_ASSET_ID) {
    // A crate that is already loaded has nothing to hear from friends, so it doesn't subscribe.
    if (!crate.loaded) harbour->onItemLoadedByFriend.add(bind(this, &PlayerCrate::onLoadedByFriend));
    // Crate indexes count from 1 and the stored timestamps from 0: crate 3 uses slot 2, and index
    // 0 would ask for slot -1.
    if (crate.index > 0) noteFirstSight();
}

PlayerCrate::~PlayerCrate() = default;

void PlayerCrate::noteFirstSight() {
    showTimestamp_ = G::options->getTraderPackageShownTimestamp(harbour_->harbourId(), item_.index - 1);
    // A time stored earlier is kept, so reopening the window neither restarts the clock nor
    // reports the crate again. At a locked harbour the time stays 0 and nothing is saved.
    if (showTimestamp_ > 0 || !harbour_->isUnlocked()) return;
    showTimestamp_ = G::timeMgr->getCurrentTime();
    G::options->setTraderPackageShownTimestamp(harbour_->harbourId(), item_.index - 1, showTimestamp_);
    G::orboIntegration->report("ce_ship_package_show", {item_.packageId});
}

void PlayerCrate::show() {
    BaseCrate::show();
    askButton_ = buttons_->addButton("ask", "button_mobile_blue_ipad", {0, askY, buttonScale},
                                     G::cnt->getLockit(askText), bind(this, &PlayerCrate::askFriends));
    // Disappears once this crate has been asked for or the harbour's limit of asks is reached. A
    // locked harbour still shows it, but disabled.
    askButton_->setVisible(!item_.asked && harbour_->getCurrentAskCount() < harbour_->getMaxAskCount());
    askButton_->setEnabled(harbour_->isUnlocked());
    askTick_ = buttons_->addImage("thick_green_ipad", {0, askY});
    askTick_->setVisible(item_.asked);
}

void PlayerCrate::hide() {
    askButton_ = nullptr;
    askTick_ = nullptr;
    BaseCrate::hide();
}

void PlayerCrate::dispose() {
    harbour_->onItemLoadedByFriend.remove(bind(this, &PlayerCrate::onLoadedByFriend));
    BaseCrate::dispose();
}

void PlayerCrate::update() {
    if (!isHidden() && !item_.loaded) G::orboIntegration->report("ce_ship_package_bought", {item_.packageId});
    BaseCrate::update();
}

void PlayerCrate::loadOnShip() {
    markAsLoaded();
    // The negative amount takes the goods out of the player's stock.
    G::player->add(item_.id, -item_.amount);
    harbour_->loadResource(item_.index);

    const Value package = item_.packageId, level = G::player->getCharacteristic(GameEnum::LEVEL);
    // A crate first seen at 1000 and packed at 1090 reports 90.
    const Value seconds = G::timeMgr->getCurrentTime() - showTimestamp_;
    G::orboIntegration->report("ce_ship_package_packed",
                               {package, level, seconds, OrboIntegration::formatParam({item_.id, item_.amount}),
                                OrboIntegration::formatParam({package, level, seconds, item_.id, item_.amount})});
}

// Friends hear of it from the server.
void PlayerCrate::askFriends() {
    item_.asked = true;
    askButton_->setVisible(false);
    askTick_->setVisible(true);
    drawBox();
    harbour_->askFriend(item_.index);
    G::orboIntegration->report("ce_ship_package_asked", {item_.packageId});
}

// The signal carries the index of one crate but reaches each subscribed one, so the others must
// ignore it.
void PlayerCrate::onLoadedByFriend(int index) {
    if (index == item_.index) markAsLoaded(true);
}

}  // namespace fern
