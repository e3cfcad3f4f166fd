/*
 * Reads a publisher's offer and carries it out once the player accepts. The read step collects the
 * rewards, then the terms, and gives no deal if either fails. Acceptance then goes one of three
 * ways: to the store for money, through a charge for gold or runes, or straight to the server for
 * gifts and links. An empty costResource_ or link_ tells the later methods which terms do not
 * apply.
 */
#include "publisher/offers/DealInfo.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "economy/CostUtil.h"
#include "economy/Player.h"
#include "link/ClientToServer.h"
#include "platform/device/Device.h"
#include "publisher/OrboIntegration.h"
#include "publisher/OrboStatisticsEvents.h"
#include "publisher/store/IInAppPurchase.h"

namespace fern {

namespace {

// A single reward may come as bare values, which become lists of one so that the same loop reads
// both forms.
Value asList(const Value& value) { return value.isList() ? value : Value::list({value}); }

// Whatever else it begins with is no scheme that may be opened.
std::string asWebAddress(std::string_view link) {
    return (link.starts_with("http://") || link.starts_with("https://") ? "" : "http://") + std::string(link);
}

}  // namespace

std::optional<DealInfo> DealInfo::read(const std::string& offerId, const Value& offerData) {
    DealInfo info;
    info.id_ = offerId;
    info.type_ = offerData["type"].toText();
    const Value& deal = offerData[info.type_];
    const std::string& type = info.type_;
    if (deal.isObject() && type != REAL_DEAL && type != GOLD_DEAL && type != RUNE_DEAL && type != GO_TO_LINK &&
        type != GIFT) {
        Logger::error("Not supported ORBO deal type");
        return {};
    }
    if (info.readRewards(deal) && info.readTerms(deal)) return info;
    Logger::warn("The offer " + offerId + " is damaged, and ignored.");
    return {};
}

bool DealInfo::readRewards(const Value& deal) {
    const Value items = asList(deal["item"]), types = asList(deal["itemtype"]), amounts = asList(deal["qty"]);
    // The three lists are read in parallel by index, so they must be equally long.
    if (types.size() != items.size() || amounts.size() != items.size()) return false;
    for (std::size_t i = 0; i < items.size(); ++i) {
        // The fallback of -1 makes an unreadable amount fail like a negative one; 0 is accepted.
        if (items[i].text().empty() || types[i].text().empty() || amounts[i].toInt(-1) < 0) return false;
        rewards_.push({{"item_id", items[i]}, {"item_type", types[i]}, {"amount", amounts[i].toInt()}});
    }
    return items.size() > 0;
}

bool DealInfo::readTerms(const Value& deal) {
    if (type_ == REAL_DEAL) {
        const std::string_view product = deal["price"].text();
        // Keeps what follows the last dot, so "shop.pack.gold_5" gives "gold_5". Without a dot,
        // npos + 1 wraps to 0 and the whole name stays. This replaces the offer's id, and
        // buyAtStore uses it as the product.
        id_ = product.substr(product.rfind('.') + 1);
        return !id_.empty();
    }
    if (type_ == GO_TO_LINK) {
        link_ = asWebAddress(deal["link"].text());
        // Tests the raw link, because link_ has a scheme in front even when the link is empty.
        return !deal["link"].text().empty();
    }
    if (type_ == GIFT) return true;
    // Other known kinds have returned by now, which leaves gold and runes.
    costResource_ = type_ == GOLD_DEAL ? GameEnum::GOLD : GameEnum::PREMIUM;
    cost_ = deal["price"].toInt(-1);
    return cost_ >= 0;
}

Value DealInfo::getEventData() const {
    Value data{{"id", id_}, {"rewards", rewards_.clone()}};
    if (costResource_.empty()) return data;
    data.set("cost_resource", costResource_);
    data.set("cost_amount", cost_);
    return data;
}

void DealInfo::dealAccepted() const {
    if (type_ == REAL_DEAL) return buyAtStore();
    if (costResource_.empty()) {
        if (!link_.empty()) platform::openAddress(link_);
        reportStatistic("item_receive_as_gift");
        return G::c2s->acceptOrboGift(id_);
    }
    // Payment comes first: when the charge is refused, nothing is reported or accepted.
    if (!G::player->checkAndCharge(CostUtil::costOf(costResource_, cost_), "", "spent_accept_orbo_deal", type_)) return;
    reportStatistic("item_buy_for_resource", {costResource_, cost_});
    G::c2s->acceptOrboDeal(id_);
}

void DealInfo::buyAtStore() const {
    // The callback holds a copy of the deal, since this object may be gone when the purchase ends.
    G::iapMgr->showPurchaseDialog(id_, unowned([deal = *this] {
                                      const double cents =
                                          G::cnt->getData(Tables::IAP_SHOP, deal.id_)["price"].toReal();
                                      // The table's price is in cents, so 499 is reported as 4.99.
                                      deal.reportStatistic("item_buy_for_money", {cents / 100});
                                  }));
}

void DealInfo::reportStatistic(std::string_view reportType, const std::vector<Value>& extra) const {
    // Each reward makes a report of its own, with the same extra values after its name and amount.
    // Types without a prefix are left out.
    for (const Value& reward : rewards_.items()) {
        const std::string_view prefix = OrboStatisticsEvents::prefixOf(reward["item_type"].text());
        if (prefix.empty()) continue;
        std::vector<Value> values{std::string(prefix) + reward["item_id"].toText(), reward["amount"]};
        values.insert(values.end(), extra.begin(), extra.end());
        G::orboIntegration->report(reportType, values);
    }
}

}  // namespace fern
