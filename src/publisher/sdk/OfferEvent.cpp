/*
 * Carries the outcome of an offer, with its JSON already read. Unreadable text is logged and gives
 * empty data, so the event can still go out.
 */
#include "publisher/sdk/OfferEvent.h"

#include "core/log/Logger.h"
#include "platform/io/Formats.h"

namespace fern {

namespace {

Value readData(const std::string& offerId, std::string_view text) {
    if (text.empty()) return {};
    try {
        return readJson(text);
    } catch (const Error& error) {
        Logger::error("The data of the offer " + offerId + " cannot be read: " + error.what());
        return {};
    }
}

}  // namespace

// `offerId` is declared before `offerData`, so it is already set when `readData` needs it.
OfferEvent::OfferEvent(std::string kind, std::string id, std::string_view dataText)
    : Event(TYPE), subType(std::move(kind)), offerId(std::move(id)), offerData(readData(offerId, dataText)) {}

}  // namespace fern
