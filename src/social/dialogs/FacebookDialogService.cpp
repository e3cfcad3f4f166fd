/*
 * Opens a dialog of the network and deals with its answer. send puts the player's name into the
 * title and passes on to open, which shows the dialog in a web view and binds its data and
 * callback to onClosed. There the callback gets a good result, the window is closed and a failure
 * goes out on the bus together with the dialog's data.
 */
#include "social/dialogs/FacebookDialogService.h"

#include <charconv>
#include <map>

#include "platform/base/Utf.h"
#include "social/network/SocialNetwork.h"
#include "social/views/SocialViews.h"

namespace fern {

FacebookDialogService::FacebookDialogService(const SocialParts& parts, const Ref<SocialViews>& views)
    : SocialService(parts), views_(views) {}

FacebookDialogService::~FacebookDialogService() = default;

void FacebookDialogService::send(const std::string& type, Value data, const Sent& sent) {
    data.set("name", replaceFirst(data["name"].text(), PlayerModel::USER_NAME_PLACEHOLDER, player_->getPlayerName()));
    open(type, data, sent);
}

void FacebookDialogService::open(const std::string& type, const Value& data, const Sent& sent) {
    SocialNetwork::instance().dialog(type, data, views_->openWebView(),
                                     bind(this, &FacebookDialogService::onClosed, data, sent));
}

void FacebookDialogService::onClosed(const Value& result, const Value& failure, const Value& data, const Sent& sent) {
    const bool hasFailed = !result.isObject() || result.has("error_code");
    // A result whose "_" member is "_" does not reach the callback, though by itself it is not
    // reported as a failure either.
    if (!hasFailed && result["_"] != "_") guarded([&] { sent(result); });
    bus_->closeWindow();
    if (hasFailed || failure.isTrue()) bus_->failed.dispatch(failure.isTrue() ? failure : result, data);
}

// Collects the ids from members such as "to[0]" and "to[1]". The map sorts them by number, so
// "to[10]" comes after "to[2]", which an order by name would reverse.
std::vector<std::string> FacebookDialogService::recipientsOf(const Value& result) {
    constexpr std::string_view opening = "to[";
    std::map<std::uint64_t, std::string> byIndex;
    for (const auto [name, value] : result.members()) {
        if (!name.starts_with(opening) || !name.ends_with(']')) continue;
        const char* const closing = &name.back();
        std::uint64_t index = 0;
        const auto number = std::from_chars(name.data() + opening.size(), closing, index);
        // The number must reach right up to the closing bracket: "to[1x]" is skipped, as is a
        // value that is not a plain id.
        if (number.ec == std::errc() && number.ptr == closing && SocialNetwork::isPlainId(value.toText()))
            byIndex[index] = value.toText();
    }
    std::vector<std::string> ids;
    for (const auto& entry : byIndex) ids.push_back(entry.second);
    return ids;
}

}  // namespace fern
