#pragma once

#include <string_view>
#include <vector>

#include "platform/base/Value.h"
#include "platform/stage/Event.h"
#include "publisher/offers/OrboDeals.h"

namespace fern {

// Placeholder: the publisher's services.
class OrboIntegration : public platform::EventTarget {
public:
    Ref<OrboDeals> orboDeals;

    void initializeOffers() { orboDeals = make<OrboDeals>(); }
    void report(std::string_view, const std::vector<Value>& = {}) {}
    void reportResource(std::string_view, int, std::string_view, std::string_view, std::string_view = {}) {}
    static std::string formatParam(const std::vector<Value>&) { return {}; }
    void onActivate() {}
    void onDeactivate() {}
    void hideXPromo() {}
    // The window never shows, which is said at once.
    void showMoreGames() { dispatchEvent("window_failed"); }
    void showLandingPage() { dispatchEvent("window_failed"); }
};

}  // namespace fern
