/*
 * Builds the records with which the network's dialogs are opened: a request to friends, an
 * invitation and a story. Texts are looked up by id and their markers filled. The title of a story
 * keeps a placeholder for the player's name, which FacebookDialogService::send replaces just
 * before the dialog opens.
 */
#include "social/dialogs/DialogData.h"

#include "core/BuildConfig.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "media/LoadingManager.h"
#include "platform/base/Utf.h"
#include "social/context/PlayerModel.h"

namespace fern::DialogData {

namespace {

constexpr int invitationTitleText = 3383;
constexpr int invitationText = 3398;

// Unlike in widgets, markers go by their number here, and each is filled once.
std::string filled(const Value& textId, const std::vector<Value>& parameters = {}) {
    std::string text = G::cnt->getLockit(textId);
    // The list counts from 0 and the markers from 1, so parameters[0] fills "%p{1}". A marker
    // without a parameter stays in the text.
    for (std::size_t i = 0; i < parameters.size(); ++i)
        text = replaceFirst(text, "%p{" + std::to_string(i + 1) + "}", parameters[i].toText());
    return text;
}

}  // namespace

Value ask(const Value& row) {
    // The item's name is looked up first and then put into both texts: "Send %p{1}" with "wood"
    // reads "Send wood".
    const std::string itemName = filled(row["item_lockit"]);
    return {{"name", filled(row["title_text_id"], {itemName})},
            {"message", filled(row["description_text_id"], {itemName})},
            {"caption", filled(row["caption_text_id"])},
            {"picture", LoadingManager::getFeedImageUrl("180", row["img"].toText())},
            {"method", "apprequest"},
            {"postOnWall", row["post_on_wall"].isTrue()}};
}

Value invitation() {
    // The empty parameter takes a "%p{1}" out of the text, where it would otherwise be shown as it
    // stands.
    return {{"name", filled(invitationTitleText, {""})},
            {"message", filled(invitationText, {""})},
            {"method", "apprequest"},
            {"data", "invite"}};
}

Value story(const Value& row, const std::vector<Value>& parameters) {
    return {{"name", filled(row["title_text_id"], {PlayerModel::USER_NAME_PLACEHOLDER})},
            {"picture", LoadingManager::getFeedImageUrl("200", row["img"].toText())},
            {"description", filled(row["description_text_id"], parameters)},
            {"caption", filled(row["caption_text_id"])},
            {"link", BuildConfig::portalAppURL}};
}

}  // namespace fern::DialogData
