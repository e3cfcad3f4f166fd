#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Value.h"
#include "publisher/sdk/IMoreGamesUI.h"
#include "publisher/sdk/StoreDetails.h"

namespace fern {

// What became of an offer. The data is JSON.
class IOfferHandler {
public:
    virtual void onOfferTouched(const std::string& offerId, const std::string& data) = 0;  // the player accepted it
    virtual void onOfferShown(const std::string& offerId, const std::string& data) = 0;
    virtual void onOfferClosed(const std::string& offerId, const std::string& data) = 0;
    virtual void onOfferFailed(const std::string& offerId) = 0;

protected:
    virtual ~IOfferHandler() = default;
};

class IStoreHandler {
public:
    virtual void onRequestFinished(const Value& requestId) = 0;

protected:
    virtual ~IStoreHandler() = default;
};

// Hears of the buttons of an upsell screen, while a call of that screen runs.
class IEventHandler {
public:
    virtual void onButtonPressed(const std::string& buttonId) = 0;

protected:
    virtual ~IEventHandler() = default;
};

// The publisher's SDK: its screens, offers, store and analytics. A device that carries it installs a subclass before
// the game starts. Only `Xpromodemo` and its views call it.
//
// It reaches the game only inside a call: results wait until they are asked for.
class XPromo : public Object {
public:
    inline static Ref<XPromo> installed;

    // The settings are "KD_APP_PATH=" and "KD_DATA_PATH=" with the folders of the package and the storage.
    virtual bool initialize(const std::string& clientId, const std::vector<std::string>& settings) = 0;
    bool initializeForGame(const std::string& clientId);
    virtual void suspend() = 0;
    virtual void resume() = 0;
    virtual int signUp() = 0;  // for the newsletter
    virtual void report(const std::string& line) = 0;

    // --- Screens; empty when it has none to show. Device and handler outlive them.

    virtual Ref<IMoreGamesUI> createMoreGamesUI(IGraphicsDevice& device) = 0;
    virtual bool shouldCreateLandingPageUI() = 0;
    virtual Ref<IMoreGamesUI> createLandingPageUIEx(IGraphicsDevice& device) = 0;  // without asking
    Ref<IMoreGamesUI> createLandingPageUI(IGraphicsDevice& device);
    virtual Ref<IMoreGamesUI> createUpsellScreenUI(IGraphicsDevice& device, IEventHandler& handler,
                                                   const std::string& configuration) = 0;

    // --- Offers

    virtual void showOffer(const std::string& placement) = 0;
    virtual void dispatchOfferEvents(IOfferHandler& handler) = 0;

    // --- The store

    virtual std::optional<TProductDetails> getProductDetails(const std::string& productId) = 0;
    virtual Value requestPurchase(const std::string& productId) = 0;  // gives the id of the request
    virtual std::vector<TPurchaseDetails> getPurchases() = 0;
    virtual void consumePurchase(const std::string& productId) = 0;
    virtual void dispatchStoreEvents(IStoreHandler& handler) = 0;

    // --- How it names files: "data/..." in the storage, "native/..." or "file:///..." anywhere, else in the package

    static std::filesystem::path fileFromPath(std::string_view path);  // throws for one that climbs out of its folder
    static std::string pathFromFile(const std::filesystem::path& file);
};

}  // namespace fern
