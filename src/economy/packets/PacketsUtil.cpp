/*
 * Makes packets from the store's product data when `G::iapMgr` knows the id, and otherwise from
 * the price row with the given code, which is searched for once and then kept in `rows_`.
 */
#include "economy/packets/PacketsUtil.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "publisher/store/IInAppPurchase.h"

namespace fern {

Ref<Packet> PacketsUtil::getPacket(std::string_view id, std::string_view code) {
    return make<Packet>(id, G::iapMgr->isIAPProduct(id) ? G::iapMgr->getProductInfo(id) : rowOf(code));
}

bool PacketsUtil::isQuestPacket(const Value& packetData) { return packetData["item_table"] == Tables::QUESTS; }

Value PacketsUtil::rowOf(std::string_view code) {
    if (const auto known = rows_.find(code); known != rows_.end()) return known->second;
    const Value table = G::cnt->getTable(Tables::PURCHASE_PACKETS);
    for (const Value& row : table.items())
        if (row["code"].text() == code) return rows_.emplace(code, row).first->second;

    // What has no price must not be free.
    G::handleContentError("missing_tuple", {{"table", Tables::PURCHASE_PACKETS}, {"id", code}});
    // This row is not kept in `rows_`, so a later call with the same code searches the table
    // again.
    return {{"code", "bad_content_code"}, {"cost", Value::list({Value::list({"bad_content_currency", 1000})})}};
}

}  // namespace fern
