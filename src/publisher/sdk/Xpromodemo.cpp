/*
 * Runs the publisher's SDK for the game: starts it, puts its screens in as child views, and polls
 * it on every frame. During a poll the SDK calls the private handlers, and each turns its result
 * into an event sent from this object. A new screen is asked for by first removing the children,
 * so the previous one goes at once.
 */
#include "publisher/sdk/Xpromodemo.h"

#include "core/BuildConfig.h"
#include "core/log/Logger.h"
#include "platform/base/Utf.h"
#include "platform/run/Timer.h"
#include "publisher/sdk/OfferEvent.h"
#include "publisher/sdk/StoreEvent.h"
#include "publisher/sdk/XpromodemoLandingPageView.h"
#include "publisher/sdk/XpromodemoMoreGamesView.h"
#include "publisher/sdk/XpromodemoUpsellScreenView.h"

namespace fern {

Xpromodemo::Xpromodemo(Ref<XPromo> sdk, std::string_view deviceText) : sdk_(std::move(sdk)) {
    // A failed start is only logged; the object is still built and goes on polling.
    if (!sdk_->initializeForGame(clientIdOf(deviceText))) Logger::error("The publisher's SDK has not started.");
    addEventListener("enterFrame", bind(this, &Xpromodemo::pump));
}

// Defined here because the header only declares `Timer`.
Xpromodemo::~Xpromodemo() = default;

std::string Xpromodemo::clientIdOf(std::string_view deviceText) {
    constexpr const char* tablet = ".hd";
    // Tablets call themselves "iphone" too, so they come first.
    constexpr std::pair<const char*, const char*> suffixes[] = {
        {"ipad", tablet}, {"ipod", ""}, {"iphone", ""}, {"linux", ".android"}};
    const std::string device = toLower(deviceText);
    // The first word found decides: a text with both "iPad" and "iPhone" gets ".hd", and so does
    // one with none of the words.
    for (const auto& [word, suffix] : suffixes)
        if (device.find(word) != device.npos) return BuildConfig::publisherAppId + suffix;
    return BuildConfig::publisherAppId + tablet;
}

// --- Screens

void Xpromodemo::showLandingPage() {
    removeChildren();
    landingPageDelay_ = make<platform::Timer>(1000, 1);
    // The view is made only when the timer completes, so no screen is there during the wait.
    landingPageDelay_->completed.add(bind(this, [this] { show(make<XpromodemoLandingPageView>(sdk_)); }));
    landingPageDelay_->start();
}

void Xpromodemo::showMoreGames() {
    removeChildren();
    show(make<XpromodemoMoreGamesView>(sdk_));
}

void Xpromodemo::showUpsellScreen() {
    removeChildren();
    addChild(make<XpromodemoUpsellScreenView>(sdk_));
}

void Xpromodemo::show(const Ref<XpromodemoAbstractView>& view) {
    // Passes the status on, so listeners stay with this object while views come and go. Connected
    // before the view is added, so that nothing it tells on being added is lost.
    view->statusChanged.add(
        bind(this, [this](XpromodemoAbstractView::Status status) { statusChanged.dispatch(status); }));
    addChild(view);
}

// --- Results

void Xpromodemo::pump() {
    sdk_->dispatchOfferEvents(*this);
    sdk_->dispatchStoreEvents(*this);
}

void Xpromodemo::onOfferTouched(const std::string& offerId, const std::string& data) {
    dispatchEvent(*make<OfferEvent>(OfferEvent::OFFER_ACCEPTED, offerId, data));
}

void Xpromodemo::onOfferShown(const std::string& offerId, const std::string& data) {
    dispatchEvent(*make<OfferEvent>(OfferEvent::OFFER_SHOWN, offerId, data));
}

void Xpromodemo::onOfferClosed(const std::string& offerId, const std::string& data) {
    dispatchEvent(*make<OfferEvent>(OfferEvent::OFFER_CLOSED, offerId, data));
}

void Xpromodemo::onOfferFailed(const std::string& offerId) {
    // A failure comes without data, and the empty text is taken as nothing rather than logged as
    // bad JSON.
    dispatchEvent(*make<OfferEvent>(OfferEvent::OFFER_FAILED, offerId, ""));
}

void Xpromodemo::onRequestFinished(const Value& requestId) {
    dispatchEvent(*make<StoreEvent>(StoreEvent::STORE_REQUEST_FINISHED, requestId));
}

}  // namespace fern
