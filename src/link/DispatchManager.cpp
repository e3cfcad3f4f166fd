/*
 * Keeps a list of callbacks, each under a source and a message name, and calls those that match
 * when a message comes. Entries are appended with a rising serial number, so the list stays in
 * order of registration. dispatch() works from serials instead of positions, since callbacks may
 * change the list while it runs.
 */
#include "link/DispatchManager.h"

#include <algorithm>

#include "platform/base/Errors.h"

namespace fern {

static void ignore(const Value&) {}

void DispatchManager::registerCallback(const MessageSource& source, std::string_view response,
                                       const Listener& callback) {
    if (!isRegistered(source, response, callback))
        items_.push_back({source, std::string(response), callback, false, ++lastSerial_});
}

void DispatchManager::registerOnce(const MessageSource& source, std::string_view response, const Listener& callback) {
    // Duplicates are not looked for here: the same callback registered twice has two entries, and
    // each is called on its own.
    items_.push_back({source, std::string(response), callback, true, ++lastSerial_});
}

void DispatchManager::unregister(const MessageSource& source, std::string_view response, const Listener& callback) {
    const auto newest = std::find_if(items_.rbegin(), items_.rend(), [&](const RegisteredItem& item) {
        return item.source == source && item.response == response && item.callback == callback;
    });
    // The base() of a reverse iterator lies one past its element, so one step further gives the
    // element itself. Only the newest match goes; an older equal one stays.
    if (newest != items_.rend()) items_.erase(std::next(newest).base());
}

void DispatchManager::unregisterAll(const MessageSource& source) {
    std::erase_if(items_, [&](const RegisteredItem& item) { return item.source == source; });
}

void DispatchManager::allowLateAnswers(std::string_view response) {
    registerCallback("whoever has stopped waiting", response, unowned(ignore));
}

bool DispatchManager::isAnyRegistered(std::string_view response) const {
    return std::ranges::any_of(
        items_, [&](const RegisteredItem& item) { return item.response == response && item.callback.alive(); });
}

std::vector<std::string> DispatchManager::awaitedResponses() const {
    std::vector<std::string> names;
    for (const RegisteredItem& item : items_) names.push_back(item.response);
    return names;
}

bool DispatchManager::isRegistered(const MessageSource& source, std::string_view response,
                                   const Listener& callback) const {
    return std::ranges::any_of(items_, [&](const RegisteredItem& item) {
        return item.source == source && item.response == response && item.callback == callback;
    });
}

void DispatchManager::dispatch(std::string_view response, const Value& data) {
    std::erase_if(items_, [](const RegisteredItem& item) { return !item.callback.alive(); });
    // An entry added by a callback has a serial that is not in this list and waits for the next
    // message; one removed before its turn is skipped.
    std::vector<int> serials;
    for (const RegisteredItem& item : items_)
        if (item.response == response) serials.push_back(item.serial);

    // Callbacks may register and unregister.
    for (const int serial : serials) {
        const auto item = findSerial(serial);
        if (item == items_.end()) continue;
        // Copied, because the erase below, or a callback that changes items_, invalidates the
        // iterator. A single-use entry is gone before its callback runs, so the callback can
        // register itself anew.
        const Listener callback = item->callback;
        if (item->once) items_.erase(item);
        guarded([&] { callback(data); });
    }
}

std::vector<DispatchManager::RegisteredItem>::iterator DispatchManager::findSerial(int serial) {
    return std::ranges::find(items_, serial, &RegisteredItem::serial);
}

}  // namespace fern
