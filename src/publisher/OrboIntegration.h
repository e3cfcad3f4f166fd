#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "platform/base/Value.h"
#include "platform/stage/Event.h"
#include "publisher/offers/OrboDeals.h"
#include "publisher/sdk/StoreDetails.h"

namespace fern {

class ResourceReports;
class Xpromodemo;

// The one door to the publisher's services: windows, offers, store and analytics. Where the publisher's SDK is not
// active, windows fail, the store is empty and reports are dropped.
//
// Events: those of `OrboGuiEvents`, perhaps inside the call that asks for the window, and `StoreEvent`.
class OrboIntegration : public platform::EventTarget {
public:
    OrboIntegration();
    ~OrboIntegration() override;

    Ref<Xpromodemo> xPromo;  // the SDK's host; empty where it is not active
    Ref<OrboDeals> orboDeals;

    bool isSupported() const { return bool(xPromo); }
    void onActivate();
    void onDeactivate();

    // --- Windows

    void showLandingPage();  // never at the first start
    void showMoreGames();    // the music is silent meanwhile
    void showUpsellScreen();
    void hideXPromo();
    void subscribeToNewsletter();

    // --- Offers and store

    void initializeOffers();
    void showOffer(const std::string& offerId);  // of this placement; not during the tutorial
    std::optional<TProductDetails> getProductDetails(const std::string& productId);
    std::vector<TPurchaseDetails> getPurchases();  // paid, and not yet consumed

    // --- Analytics

    void report(std::string_view eventName, const std::vector<Value>& arguments = {});
    // "a : b", without what is empty, 0 or false.
    static std::string formatParam(const std::vector<Value>& values);
    // Every change of what the player has. The source is a code of `OrboStatisticsResourceSource`, or empty.
    void reportResource(std::string_view resourceId, int amount, std::string_view actionName,
                        std::string_view statisticSource, std::string_view sourceDetail = {});

    const Property* property(std::string_view name) const override;

private:
    void startSdk();
    void onMoreGamesOpened();
    void fadeMusic(double from, double to, double (*ease)(double));
    double musicVolume() const { return musicVolume_; }
    void setMusicVolume(double percent);

    const Ref<ResourceReports> resourceReports_;
    bool showsMoreGames_ = false;  // also true while they load
    double musicVolume_ = 0;       // while it fades
};

}  // namespace fern
