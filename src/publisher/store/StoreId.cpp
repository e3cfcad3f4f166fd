/*
 * Reduces a product id to lower case without the publisher's prefix, so that its full and short
 * forms become equal.
 */
#include "publisher/store/StoreId.h"

#include "core/BuildConfig.h"
#include "platform/base/Utf.h"

namespace fern {

namespace {
std::string prefix() { return toLower(BuildConfig::publisherAppId) + "."; }
}  // namespace

StoreId::StoreId(std::string_view text) : shortId_(toLower(text)) {
    // With the prefix "com.game.", both "Com.Game.Pack1" and "pack1" are kept as "pack1".
    if (shortId_.starts_with(prefix())) shortId_.erase(0, prefix().size());
}

std::string StoreId::fullId() const { return prefix() + shortId_; }

}  // namespace fern
