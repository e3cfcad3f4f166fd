/*
 * Sells the rows of the shop table through the publisher's store and brings the receipts to the
 * game server. showPurchaseDialog queues a purchase, attemptToBuy hands the head of the queue to
 * the store, and the store's event moves it on or ends it. Purchases that the store holds go to
 * the server through verify; a final verdict leads to settle, which consumes the purchase and lets
 * the queue go on. The queue outlives an instance, while products, row ids and the receipts under
 * way belong to one.
 */
#include "publisher/store/OrboInAppPurchase.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "economy/Stash.h"
#include "gui/CheatManager.h"
#include "gui/NativeDialogManager.h"
#include "link/ClientToServer.h"
#include "platform/run/Timer.h"
#include "publisher/OrboIntegration.h"
#include "publisher/sdk/StoreEvent.h"
#include "publisher/sdk/Xpromodemo.h"
#include "publisher/store/StoreId.h"

namespace fern {

namespace {

constexpr int okText = 164;
constexpr int purchaseTitleText = 6066;
constexpr int keptText = 6067;
constexpr int refusedText = 6068;

constexpr int retryMilliseconds = 5000;

using Stage = PurchaseItem::Stage;

void tellPlayer(int text) {
    G::dialogMgr->addDialog(false, G::cnt->getLockit(purchaseTitleText), G::cnt->getLockit(text),
                            {G::cnt->getLockit(okText)});
}

}  // namespace

OrboInAppPurchase::OrboInAppPurchase() : retry_(make<platform::Timer>(retryMilliseconds)) {
    // Without a store the maps stay empty and nothing listens, so no row counts as a product.
    if (!G::orboIntegration->isSupported()) return;
    retry_->ticked.add(bind(this, &OrboInAppPurchase::requestProductInfo));
    const Value rows = G::cnt->getTable(Tables::IAP_SHOP);
    for (const Value& row : rows.items()) {
        rowIds_[StoreId::ofRow(row).shortId()] = row["id"].toText();
        // Until storeDetails replaces this entry, isIAPVisible hides the product.
        products_[row["id"].toText()] = {{"isDefined", false}, {"isIAP", true}};
    }
    G::orboIntegration->addEventListener(StoreEvent::TYPE, bind(this, &OrboInAppPurchase::onStoreEvent));
}

OrboInAppPurchase::~OrboInAppPurchase() = default;

void OrboInAppPurchase::clean() {
    retry_->stop();
    // The queue is shared with the next instance, so an old one that still heard the store would
    // act on the same head.
    G::orboIntegration->removeEventListener(StoreEvent::TYPE, bind(this, &OrboInAppPurchase::onStoreEvent));
    products_.clear();
    rowIds_.clear();
}

// --- Products

void OrboInAppPurchase::requestProductInfo() {
    if (!isSupported()) return;
    const Value rows = G::cnt->getTable(Tables::IAP_SHOP);
    std::size_t known = 0;
    for (const Value& row : rows.items()) {
        const auto details = G::orboIntegration->getProductDetails(StoreId::ofRow(row).fullId());
        if (!details) continue;
        storeDetails(*details);
        ++known;
    }
    // With 9 of 10 rows known the timer keeps asking; it stops once the store has told all of
    // them.
    known == rows.size() ? retry_->stop() : retry_->start();

    // Paid goods do not wait for a product that the store has withdrawn.
    if (!std::exchange(hasStoreAnswered_, hasStoreAnswered_ || known > 0)) verifyPendingPurchases();
}

void OrboInAppPurchase::storeDetails(const TProductDetails& details) {
    const StoreId storeId(details.productId);
    const std::string id = rowIdOf(details.productId);
    if (id.empty()) return Logger::warn(storeId.shortId() + " not in map, aborting");
    products_[id] = {
        {"isDefined", true},         {"item_id", storeId.shortId()},       {"identifier", storeId.fullId()},
        {"title", details.title},    {"description", details.description}, {"price", details.price},
        {"priceText", details.price}};
}

std::string OrboInAppPurchase::rowIdOf(std::string_view storeId) const {
    // The id is shortened and lowered first, so the store's full form and the short one find the
    // same row.
    const auto found = rowIds_.find(StoreId(storeId).shortId());
    return found == rowIds_.end() ? "" : found->second;
}

std::vector<TPurchaseDetails> OrboInAppPurchase::purchasesOf(std::string_view id) const {
    auto purchases = G::orboIntegration->getPurchases();
    std::erase_if(purchases, [&](const TPurchaseDetails& one) { return rowIdOf(one.productId) != id; });
    return purchases;
}

Value OrboInAppPurchase::getProductInfo(std::string_view id) const {
    const auto found = products_.find(id);
    return found == products_.end() ? Value() : found->second;
}

Value OrboInAppPurchase::getIAPPacket(std::string_view id) const {
    return isSupported() && !G::cheatMgr->cheater() ? getProductInfo(id) : Value();
}

bool OrboInAppPurchase::isSupported() const { return G::orboIntegration->isSupported(); }

bool OrboInAppPurchase::isIAPVisible(std::string_view id) const {
    const Value product = getIAPPacket(id);
    // A row without a packet needs no price from the store and is visible at once.
    return product.isNothing() || product["isDefined"].isTrue();
}

bool OrboInAppPurchase::isPaid(std::string_view id) const { return !purchasesOf(id).empty(); }

// --- Buying

void OrboInAppPurchase::showPurchaseDialog(std::string_view id, const Callback<>& callback, int,
                                           const Callback<>& deniedCallback) {
    Logger::info("#1# SHOW PURCHASE_DIALOG " + std::string(id));
    if (!isIAPProduct(id)) return;
    // A product that is already queued is not added again, and the callbacks of the second request
    // are not kept.
    if (std::ranges::find(queue_, id, &PurchaseItem::id) == queue_.end())
        queue_.push_back({std::string(id), G::cnt->getData(Tables::IAP_SHOP, id), callback, deniedCallback});
    attemptToBuy();
}

void OrboInAppPurchase::attemptToBuy() {
    // Only a waiting head is begun. That keeps purchases to one at a time, and makes it harmless
    // to call this while one is under way.
    if (queue_.empty() || queue_.front().stage != Stage::waiting) return;
    // The stage changes before the store is asked, so an event that comes during the request
    // already finds the head at the store.
    queue_.front().begin();
    Logger::info("#2# ATEMPT BUY");
    G::orboIntegration->xPromo->requestPurchase(getProductInfo(queue_.front().id)["identifier"].toText());
}

void OrboInAppPurchase::onStoreEvent(StoreEvent& event) {
    Logger::info("#3# ON STORE REQUEST FINISHED " + event.requestId.toText() + " " + event.subType);
    if (!queue_.empty() && queue_.front().stage == Stage::atTheStore) {
        // Success takes both a request id and a purchase that the store holds. Without the latter
        // there would be no receipt to send, and the head would wait for a verdict on nothing.
        if (event.requestId.isTrue() && isPaid(queue_.front().id)) {
            Logger::info("#4# BUY SUCCESS");
            queue_.front().stage = Stage::atTheServer;
        } else {
            Logger::info("#4# BUY FAILED OR CANCELED");
            endPurchase(false);
        }
    }
    verifyPendingPurchases();
}

// Whatever its buyer does, the queue goes on.
void OrboInAppPurchase::endPurchase(bool isVerified) {
    // The item leaves the queue before its callbacks run. A callback may order the same product
    // again, which showPurchaseDialog would ignore while the old item was still there.
    const PurchaseItem ended = std::move(queue_.front());
    queue_.pop_front();
    if (isVerified) guarded([&] { ended.reportStatistics(); });
    guarded(isVerified ? ended.callback : ended.deniedCallback);
    attemptToBuy();
}

// --- Receipts

void OrboInAppPurchase::verifyPendingPurchases() {
    Logger::info("#APPLYING TRANSACTIONS#");
    for (const TPurchaseDetails& purchase : G::orboIntegration->getPurchases()) verify(purchase);
}

// Answers name only the product, and the store consumes by product. With two receipts of one product under way, a
// verdict could consume the purchase that the server has not seen yet.
void OrboInAppPurchase::verify(const TPurchaseDetails& purchase) {
    const std::string id = rowIdOf(purchase.productId);
    // insert tells false while a receipt of this row is under way; takeAnswer makes room for the
    // next one.
    if (id.empty() || !beingVerified_.insert(id).second) return;
    G::c2s->paidForItem({{"product_id", id}, {"quantity", 1}, {"store", "XPromo"}, {"receipt-data", purchase.token}});
    Logger::info("#5# VERIFY ON SERVER " + purchase.productId + " " + StoreId(purchase.productId).fullId());
    // The next pack must not promise what the server gives with this one.
    for (const auto& offer : G::offersMgr->packBought(id)) usedOffers_[id].push_back(offer);
    paidProductsChanged.dispatch();
}

// False for an answer to no question.
bool OrboInAppPurchase::takeAnswer(std::string_view id) {
    if (isSupported() && !products_.contains(id)) G::cnt->getData(Tables::IAP_SHOP, id);  // which reports it
    // erase counts what it removed: 1 for an awaited answer, 0 for a repeated one, which the
    // callers then drop. Afterwards the product's receipt can be sent again.
    return beingVerified_.erase(std::string(id)) > 0;
}

void OrboInAppPurchase::didVerifyReceipt(std::string_view, std::string_view id) {
    if (!takeAnswer(id)) return;
    Logger::info("#6# DID VERIFY RECEIPT id: " + std::string(id));
    Logger::info("#7# BUY VERIFICATION SUCCESS");
    usedOffers_.erase(std::string(id));
    G::offersMgr->offerUsed(id);  // the product may be one itself
    // What an earlier run has sold counts, too: who has paid is no newcomer any more.
    const std::int64_t price = G::cnt->getData(Tables::IAP_SHOP, id)["price"].toInt64();
    // This raises the sum to at least one price and adds nothing: 0 with a price of 499 becomes
    // 499, while 2000 stays. The full addition for the purchase under way follows in
    // reportStatistics.
    G::playerState.set("preciousness_level", std::max(price, G::playerState["preciousness_level"].toInt64()));
    settle(id, true);
}

void OrboInAppPurchase::didNotVerifyReceipt(std::string_view id) {
    if (!takeAnswer(id)) return;
    Logger::info("#6# DID NOT VERIFY RECEIPT id: " + std::string(id));
    Logger::info("#7# BUY VERIFICATION FAILED");
    // The offers that verify noted for this receipt are handed over and their list is emptied, so
    // they are not refused a second time.
    G::offersMgr->packRefused(std::exchange(usedOffers_[std::string(id)], {}));
    tellPlayer(refusedText);
    settle(id, false);
}

// The receipt is sent again with the store's next event, or the next load.
void OrboInAppPurchase::couldNotCheckReceipt(std::string_view id) {
    // takeAnswer has to come first: it frees the id for another try even if nobody waits for this
    // purchase. Nothing is consumed here, so the store still holds the receipt.
    if (!takeAnswer(id) || !isAwaitedByHead(id)) return;
    tellPlayer(keptText);
    endPurchase(false);
}

void OrboInAppPurchase::settle(std::string_view id, bool isVerified) {
    // Counted before consuming, to be compared with what is left afterwards.
    const std::size_t before = purchasesOf(id).size();
    const Value row = G::cnt->getData(Tables::IAP_SHOP, id);
    G::orboIntegration->xPromo->consumePurchase(StoreId::ofRow(row).fullId());

    // The purchase under way is the latest of its product. A store may take its time to consume. What an earlier run
    // has left may be in the sum that the player has spent, so it is not reported.
    const auto left = purchasesOf(id);
    // From 2 purchases to 1, an older one was settled and the head's own is still there. From 1 to
    // 0 it was the last one. From 1 to 1 the store has not consumed yet, which must not be taken
    // for a leftover.
    const bool wasLeftover = !left.empty() && left.size() < before;
    if (!wasLeftover && isAwaitedByHead(id))
        endPurchase(isVerified);
    else if (isVerified)
        G::stash->stashOfflineBuy({{"item_table", row["type"]}, {"item_id", id}});  // nobody places it
    // verify held this receipt back while the older one was under way. Its id is free by now, so
    // it can go to the server.
    if (wasLeftover) verify(left.front());
    paidProductsChanged.dispatch();
}

bool OrboInAppPurchase::isAwaitedByHead(std::string_view id) {
    // The stage counts as well as the id: while the head is still at the store, an answer about an
    // older receipt of the same product must not end it.
    return !queue_.empty() && queue_.front().id == id && queue_.front().stage == Stage::atTheServer;
}

}  // namespace fern
