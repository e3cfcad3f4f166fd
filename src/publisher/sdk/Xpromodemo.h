#pragma once

#include "publisher/sdk/XpromodemoAbstractView.h"

namespace fern::platform {
class Timer;
}

namespace fern {

// The host of the publisher's SDK. It starts it, shows one of its screens at a time, and on every frame, on the stage
// or not, sends what the SDK has to tell as `OfferEvent`s and then as `StoreEvent`s.
class Xpromodemo : public platform::Sprite, private IOfferHandler, private IStoreHandler {
public:
    Xpromodemo(Ref<XPromo> sdk, std::string_view deviceText);
    ~Xpromodemo() override;

    static std::string clientIdOf(std::string_view deviceText);

    Signal<XpromodemoAbstractView::Status> statusChanged;  // of the screen that it shows

    void showLandingPage();  // a second from now
    void showMoreGames();
    void showUpsellScreen();  // `statusChanged` tells nothing of this one

    void report(const std::string& line) { sdk_->report(line); }
    void subscribeToNewsletter() { sdk_->signUp(); }
    void showOffer(const std::string& offerId) { sdk_->showOffer(offerId); }

    std::optional<TProductDetails> getProductDetails(const std::string& id) { return sdk_->getProductDetails(id); }
    void requestPurchase(const std::string& productId) { sdk_->requestPurchase(productId); }
    std::vector<TPurchaseDetails> getPurchases() { return sdk_->getPurchases(); }
    void consumePurchase(const std::string& productId) { sdk_->consumePurchase(productId); }

    void onAppActivate() { sdk_->resume(); }
    void onAppDeactivate() { sdk_->suspend(); }

private:
    void show(const Ref<XpromodemoAbstractView>& view);
    void pump();

    void onOfferTouched(const std::string& offerId, const std::string& data) override;
    void onOfferShown(const std::string& offerId, const std::string& data) override;
    void onOfferClosed(const std::string& offerId, const std::string& data) override;
    void onOfferFailed(const std::string& offerId) override;
    void onRequestFinished(const Value& requestId) override;

    const Ref<XPromo> sdk_;
    Ref<platform::Timer> landingPageDelay_;
};

}  // namespace fern
