/*
 * Applies what reached the player from outside the running game: gifts, purchases, hired friends
 * and replies. updateTransactions() walks the list, applyTransaction() picks a function by the
 * transaction's type, and takeGift() chooses once more by the content table the gift belongs to.
 * The results end up as drops on the hero, entries in the stash, additions to the player or
 * signals to listeners, often with a statistic beside them. Amounts and rewards that a transaction
 * does not carry itself are looked up in the content.
 */
#include "core/analytics/Statistics.h"
#include "core/content/Content.h"
#include "core/content/KindNames.h"
#include "core/G.h"
#include "economy/drops/DropManager.h"
#include "economy/packets/PacketsUtil.h"
#include "economy/Player.h"
#include "economy/Stash.h"
#include "link/Dispatcher.h"
#include "link/handlers/MessageHandlers.h"
#include "platform/base/Utf.h"
#include "social/Friends.h"
#include "social/PartnerManager.h"

namespace fern {

namespace {

// The server writes the first "_" of a name as "*".
std::string restoreName(const Value& name) { return replaceFirst(name.toText(), "*", "_"); }

// A gift that was asked for from the stash has a mark in its id.
void takeResource(const Value& gift) {
    // The mark is cut out wherever it stands, and then the first "*" is restored:
    // "4heartsred*bean" becomes "red_bean". An id without the mark is used as it came.
    constexpr std::string_view askedMark = "4hearts";
    std::string id = gift["param"].toText();
    Value additional = Value::object();
    if (id.find(askedMark) != id.npos) {
        id = restoreName(replaceFirst(id, askedMark, ""));
        additional.set("ask_from_stash", true);
    }
    additional.set("friendId", gift["friend_id"]);
    ResourceStatistic(id, "friends", 1, additional).dispatchStatistic();

    // An amount of 0 still gives one piece, while 3 gives three.
    const Value reward{{"type", id}, {"amount", gift["amount"].toInt() != 0 ? gift["amount"].toInt() : 1}};
    G::dropMgr->dropOnHero(Value::list({reward}), "friends");
    const Value kind = G::cnt->getData(Tables::RESOURCES, id)["type"];
    // The kind comes from the content and not from the gift. "basic" and "inventory" resources are
    // dropped like the others but stay off the list of stash gifts.
    if (kind != "basic" && kind != "inventory") G::stash->addToStashGifts(id, Tables::RESOURCES);
}

void takeEnergy(const Value& gift) {
    const std::string id = gift["param"].toText();
    // The amount is needed for the statistic alone. The stash gets the gift as it was sent, and
    // nothing is dropped on the hero.
    const int amount = G::cnt->getData(Tables::ENERGY, id)["amount"].toInt();
    ResourceStatistic(id, "friends", amount, {{"friendId", gift["friend_id"]}}).dispatchStatistic();
    G::stash->stashEnergyGift(gift);
    G::stash->addToStashGifts(id, Tables::ENERGY);
}

void takeSharedRewards(const Value& gift) {
    // The gift names a row by its param; the rewards themselves stand in the content.
    G::dropMgr->dropOnHero(G::cnt->getData(Tables::SHARE_REWARDS, gift["param"])["rewards"], "friends");
}

void takeGift(const Value& gift) {
    // The name can be compared directly, because applyTransaction() has already restored its "_".
    // A table that is none of these three means an object for the map.
    const std::string_view table = gift["table"].text();
    if (table == Tables::RESOURCES) return takeResource(gift);
    if (table == Tables::ENERGY) return takeEnergy(gift);
    if (table == Tables::SHARE_REWARDS) return takeSharedRewards(gift);
    G::stash->stashWorldObjectGift(gift);
}

void takePurchase(const Value& purchase) {
    const Value packet = purchase["packet"];
    const int amount = purchase["amount"].toInt();
    // With a packet the amount serves the statistic alone; without one it is the premium currency
    // to add, and 0 adds nothing.
    if (packet.isTrue()) {
        if (packet["item_table"] == Tables::RESOURCES)
            ResourceStatistic(packet["item_id"].toText(), "buy", amount, {{"package", packet["code"]}})
                .dispatchStatistic();
        // A packet of a quest is announced to its listeners and does not go into the stash.
        if (G::pcktUtil->isQuestPacket(packet))
            G::partnerMgr->buySuccessfull.dispatch();
        else
            G::stash->stashOfflineBuy(packet);
    } else if (amount != 0) {
        G::player->add("premium", amount);
        ResourceStatistic("premium", "buy", amount).dispatchStatistic();
    }
}

void takeFreeGift(const Value& transaction) {
    const Value row = G::cnt->getData(Tables::FREE_GIFTS, transaction["id"], {"name_text_id"}), gift = row["gift"];
    if (row["type"] == "resource") {
        // The gift is either an id or a pair of id and amount: "wood" adds 1, ["wood", 5] adds 5.
        const std::string id = (gift.isList() ? gift[0] : gift).toText();
        G::player->add(id, gift.isList() ? gift[1].toInt() : 1, "free_gift");
        G::stash->addToStashGifts(id, Tables::RESOURCES);
    }
    // The kinds that go into the stash are found by their type in a shared table, which also names
    // the inventory and content table to file them under.
    for (const KindNames& kind : freeGifts) {
        if (row["type"] != kind.type) continue;
        G::stash->moveToStash({{"basic_stash_type", kind.inventory}, {"specific_type", kind.table}, {"id", gift}});
        G::stash->addToStashGifts(gift.toText(), kind.table);
    }
}

void hireFriend(const std::string& friendId, const std::string& buildingId) {
    Friends::friendHired(friendId, buildingId);
    // The signal takes the building first and the friend second, the reverse of friendHired()
    // above. It follows that call, so listeners run after the hiring is recorded.
    G::partnerMgr->friendHired.dispatch(buildingId, friendId);
}

void applyTransaction(const Value& sent) {
    // The table's name is changed below, and the copy keeps that change out of the message.
    Value transaction = sent.clone();
    if (transaction["table"].isTrue()) transaction.set("table", restoreName(transaction["table"]));

    // A type not named below is itself taken as the name of an event, which gets the item_index
    // and nothing else of the transaction. An "async_reply" names its event in a field and passes
    // the whole transaction on.
    const std::string type = transaction["type"].toText();
    if (type == "item")
        takeGift(transaction);
    else if (type == "hired_friend")
        hireFriend(transaction["friend_id"].toText(), transaction["building_id"].toText());
    else if (type == "buy")
        takePurchase(transaction);
    else if (type == "freegift")
        takeFreeGift(transaction);
    else if (type == "async_reply")
        G::dispatcher->dispatchEvent(transaction["event"].toText(), transaction);
    else if (type == "neighbourInvited")
        G::partnerMgr->friends->addNeighbour(transaction["id"].toText());
    else
        G::dispatcher->dispatchMgr->dispatch(type, transaction["item_index"]);
}

}  // namespace

void updateTransactions(const Value& data) {
    // The guard is inside the loop, so that a transaction that fails does not take those after it
    // with it.
    for (const Value& transaction : data["transactions"].items()) guarded([&] { applyTransaction(transaction); });
}

}  // namespace fern
