#pragma once

#include <deque>

#include "sandbox/outside/publisher/StandInStore.h"

namespace fern::sandbox {

// The publisher's SDK, with nobody behind it: three screens, the offers that it is given, and a store.
class StandInPublisher : public XPromo {
public:
    struct Offer {
        Value title, text;  // for the player: words, or the number of a text
        std::string data;   // for the game: JSON
    };

    explicit StandInPublisher(const std::filesystem::path& folder) : store(make<StandInStore>(folder)) {}

    void stockDeals(std::span<const Value> rows);  // of the table "publisher_deals"

    // --- What it has
    const Ref<StandInStore> store;
    std::map<std::string, Offer> offers;  // by placement; each is shown once
    const Ref<Question> offerQuestion = make<Question>();
    bool hasLandingPage = false;
    bool hasMoreGames = true;

    // --- What it knows
    std::deque<std::string> reports;  // the latest lines
    bool isSignedUp = false;
    bool isSuspended = false;
    bool showsScreen() const;

    // --- For the game
    bool initialize(const std::string& clientId, const std::vector<std::string>& settings) override;
    void suspend() override { isSuspended = true; }
    void resume() override { isSuspended = false; }
    int signUp() override;
    void report(const std::string& line) override;

    Ref<IMoreGamesUI> createMoreGamesUI(IGraphicsDevice& device) override;
    bool shouldCreateLandingPageUI() override { return hasLandingPage; }
    Ref<IMoreGamesUI> createLandingPageUIEx(IGraphicsDevice& device) override;
    Ref<IMoreGamesUI> createUpsellScreenUI(IGraphicsDevice& device, IEventHandler& handler,
                                           const std::string& configuration) override;

    void showOffer(const std::string& placement) override;
    void dispatchOfferEvents(IOfferHandler& handler) override;

    std::optional<TProductDetails> getProductDetails(const std::string& productId) override;
    Value requestPurchase(const std::string& productId) override { return store->requestPurchase(productId); }
    std::vector<TPurchaseDetails> getPurchases() override { return store->purchases(); }
    void consumePurchase(const std::string& productId) override { store->consume(productId); }
    void dispatchStoreEvents(IStoreHandler& handler) override { store->dispatchEvents(handler); }

private:
    struct OfferResult {
        void (IOfferHandler::*tell)(const std::string& offerId, const std::string& data);  // null: it failed
        std::string placement, data;
    };

    Ref<IMoreGamesUI> open(const Ref<IMoreGamesUI>& screen);

    std::vector<OfferResult> offerResults_;
    WeakRef<IMoreGamesUI> screen_;
};

}  // namespace fern::sandbox
