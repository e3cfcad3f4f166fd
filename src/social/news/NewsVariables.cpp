/*
 * Builds the variables for new inbox entries: a plea for an item, which also describes the gift
 * sent in return, and an invitation to become neighbours. Both go through request(), which writes
 * the id in its travelling form and marks the entry as a request.
 */
#include "social/news/NewsVariables.h"

#include "media/LoadingManager.h"
#include "social/news/RequestItemId.h"

namespace fern::NewsVariables {

namespace {

constexpr int unusedParameterText = 2;
constexpr int helpText = 3444;
constexpr int invitationText = 4653;

Value request(const std::string& itemId, const std::string& picture, const Value& text, const Value& parameter) {
    return {{"action", "addRequest"},
            {"itemID", RequestItemId::write(itemId)},
            {"itemImg", LoadingManager::getFeedImageUrl("90", picture)},
            {"textLockit", text},
            {"lockitParamsIDs", Value::list({parameter})},
            {"actionText", helpText},
            {"isFreeGift", 0},
            {"isRequest", 1}};
}

}  // namespace

Value ask(const Value& row, std::string_view prefix) {
    const std::string item = row["item_table"].toText() + "@" + row["id"].toText();
    Value variables = request("item@" + item, row["img"].toText(), row["description_text_id"], row["item_lockit"]);
    variables.set("callbackTextLockit", row["answer_text_id"]);
    variables.set("callbackLockitParamsIDs", Value::list());
    variables.set("callbackItemImg", variables["itemImg"]);
    // Only the first "_" of the whole id changes. With the prefix "add_energy@" and the item
    // "c_x@7" this gives "add*energy@c_x@7", while the plain request is "item@c*x@7". The prefix
    // must bring its own "@", or the id has too few parts to be read back.
    variables.set("callbackItemID", RequestItemId::write(std::string(prefix) + item));
    return variables;
}

Value invitation(std::string_view senderId) {
    return request("inviteNeighbour@a@" + std::string(senderId), "invite_neighbour.jpg", invitationText,
                   unusedParameterText);
}

}  // namespace fern::NewsVariables
