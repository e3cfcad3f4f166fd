#pragma once

#include <string>
#include <string_view>

#include "platform/base/Value.h"

namespace fern {

// A product's id at the store: in full for the store, short for the game's own look-ups. Made from either form.
class StoreId {
public:
    explicit StoreId(std::string_view text);
    static StoreId ofRow(const Value& product) { return StoreId(product["googleplay_product_id"].toText()); }

    const std::string& shortId() const { return shortId_; }
    std::string fullId() const;

private:
    std::string shortId_;
};

}  // namespace fern
