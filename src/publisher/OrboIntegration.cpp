/*
 * Forwards requests for windows, offers, purchases and analytics to the publisher's SDK, and falls
 * back to a failure event, an empty result or nothing where xPromo is empty. Status changes of the
 * SDK come back as events of this object, which listens to them itself to show and clean up the
 * page of more games. Changes of resources pass through resourceReports_, which returns to
 * report() with finished events.
 */
#include "publisher/OrboIntegration.h"

#include "core/BuildConfig.h"
#include "core/G.h"
#include "gui/Options.h"
#include "media/MusicManager.h"
#include "platform/base/Utf.h"
#include "platform/device/Device.h"
#include "platform/run/Tween.h"
#include "platform/stage/Stage.h"
#include "publisher/OrboGuiEvents.h"
#include "publisher/ResourceReports.h"
#include "publisher/sdk/OfferEvent.h"
#include "publisher/sdk/StoreEvent.h"
#include "publisher/sdk/Xpromodemo.h"
#include "quests/tutorial/Tutorial.h"

namespace fern {

using platform::Device;
using platform::Ease;
using Status = XpromodemoAbstractView::Status;

namespace {

// Closing and failing need the same cleanup, so hideXPromo listens to both.
constexpr const char* windowEnds[] = {OrboGuiEvents::XPROMO_CLOSED, OrboGuiEvents::XPROMO_FAILED};

bool isMobileDevice() {
    const Device& device = Device::instance();
    return device.facts.operatingSystem.find("iPhone") != std::string::npos ||
           device.deviceModel().find("Android") != std::string::npos;
}

const char* eventOf(Status status) {
    if (status == Status::opened) return OrboGuiEvents::XPROMO_OPENED;
    // Any status other than opened and closed counts as a failure.
    return status == Status::closed ? OrboGuiEvents::XPROMO_CLOSED : OrboGuiEvents::XPROMO_FAILED;
}

std::string plainText(const Value& value) { return value.isNothing() ? "null" : value.toText(); }

}  // namespace

OrboIntegration::OrboIntegration() : resourceReports_(make<ResourceReports>(*this)) {
    // If this does not hold, xPromo stays empty for good and the other methods take their
    // fallbacks.
    if (XPromo::installed && (isMobileDevice() || BuildConfig::publisherOnDesktop)) startSdk();
}

// Defaulted here because the header only declares ResourceReports and Xpromodemo, and destroying
// their references may need the full types.
OrboIntegration::~OrboIntegration() = default;

void OrboIntegration::startSdk() {
    xPromo = make<Xpromodemo>(XPromo::installed, Device::instance().facts.operatingSystem);
    xPromo->statusChanged.add(bind(this, [this](Status status) { dispatchEvent(eventOf(status)); }));
    xPromo->addEventListener(OfferEvent::TYPE, bind(this, [this](OfferEvent& event) {
                                 // Offer events that arrive before initializeOffers() has made
                                 // orboDeals are dropped.
                                 if (orboDeals) orboDeals->onOfferEvent(event);
                             }));
    xPromo->addEventListener(StoreEvent::TYPE, bind(this, [this](StoreEvent& event) {
                                 // Listeners here get a new event that carries just the sub type
                                 // and the request id.
                                 dispatchEvent(*make<StoreEvent>(event.subType, event.requestId));
                             }));
}

void OrboIntegration::onActivate() {
    if (xPromo) xPromo->onAppActivate();
}

void OrboIntegration::onDeactivate() {
    // The collected counts go out before the SDK is told that the app leaves the foreground.
    resourceReports_->flush();
    if (xPromo) xPromo->onAppDeactivate();
}

// --- Windows

// The page costs every start a second, which a desktop is spared.
void OrboIntegration::showLandingPage() {
    if (G::options->showXPromo() && xPromo && isMobileDevice()) {
        G::stage->addChild(xPromo);
        return xPromo->showLandingPage();
    }
    // With the option off, this call only turns it on and reports a failure, so the page can
    // appear at a later call at the earliest.
    if (!G::options->showXPromo()) G::options->setShowXPromo(true);
    dispatchEvent(OrboGuiEvents::XPROMO_FAILED);
}

void OrboIntegration::showMoreGames() {
    if (!xPromo) {
        dispatchEvent(OrboGuiEvents::XPROMO_FAILED);
        return;
    }
    // The flag is set from the request until hideXPromo(), so a second request cannot add the
    // listeners twice.
    if (showsMoreGames_) return;

    G::stage->addChild(xPromo);
    // The view is on the stage while the page loads, but hidden; onMoreGamesOpened() reveals it.
    xPromo->setVisible(false);
    xPromo->showMoreGames();
    addEventListener(OrboGuiEvents::XPROMO_OPENED, bind(this, &OrboIntegration::onMoreGamesOpened));
    for (const char* end : windowEnds) addEventListener(end, bind(this, &OrboIntegration::hideXPromo));
    showsMoreGames_ = true;
}

void OrboIntegration::onMoreGamesOpened() {
    removeEventListener(OrboGuiEvents::XPROMO_OPENED, bind(this, &OrboIntegration::onMoreGamesOpened));
    xPromo->setVisible(true);
    fadeMusic(G::options->musicVolume(), 0, Ease::cubicIn);
}

void OrboIntegration::hideXPromo() {
    // Taking and clearing the flag in one step brings the music back only after more games, and
    // only once. Closing another window leaves the volume alone.
    if (std::exchange(showsMoreGames_, false)) fadeMusic(0, G::options->musicVolume(), Ease::cubicOut);
    // A page that failed before it opened still has this listener, which would otherwise survive
    // into the next request.
    removeEventListener(OrboGuiEvents::XPROMO_OPENED, bind(this, &OrboIntegration::onMoreGamesOpened));
    for (const char* end : windowEnds) removeEventListener(end, bind(this, &OrboIntegration::hideXPromo));
    if (!xPromo) return;
    xPromo->removeFromParent();
    xPromo->setVisible(true);  // more games that never opened have left it hidden
}

void OrboIntegration::showUpsellScreen() {
    if (!xPromo) {
        dispatchEvent(OrboGuiEvents::XPROMO_FAILED);
        return;
    }
    G::stage->addChild(xPromo);
    xPromo->showUpsellScreen();
}

void OrboIntegration::fadeMusic(double from, double to, platform::EaseFunction ease) {
    // A page closed soon after opening would otherwise have two fades writing the same volume.
    platform::Tween::killOf(this);
    musicVolume_ = from;
    platform::Tween::to(this, 1, {{"musicVol", to}}, {.ease = ease});
}

void OrboIntegration::setMusicVolume(double percent) {
    musicVolume_ = percent;
    if (G::musicMgr) G::musicMgr->changeMusicAndAmbientVolume(percent);
}

const Property* OrboIntegration::property(std::string_view name) const {
    // The tween finds the volume by this name, and each step goes through setMusicVolume() to the
    // music. Other names are left to the base class.
    static constexpr Property table[] = {
        fern::property<&OrboIntegration::musicVolume, &OrboIntegration::setMusicVolume>("musicVol")};
    return findProperty(table, name, EventTarget::property(name));
}

void OrboIntegration::subscribeToNewsletter() {
    if (xPromo) xPromo->subscribeToNewsletter();
}

// --- Offers and store

void OrboIntegration::initializeOffers() { orboDeals = make<OrboDeals>(); }

void OrboIntegration::showOffer(const std::string& offerId) {
    if (!xPromo || !Tutorial::isCompleted()) return;
    Device::instance().log("Asking for offer: " + offerId);
    xPromo->showOffer(offerId);
}

std::optional<TProductDetails> OrboIntegration::getProductDetails(const std::string& productId) {
    return xPromo ? xPromo->getProductDetails(productId) : std::nullopt;
}

std::vector<TPurchaseDetails> OrboIntegration::getPurchases() {
    return xPromo ? xPromo->getPurchases() : std::vector<TPurchaseDetails>();
}

// --- Analytics

void OrboIntegration::report(std::string_view eventName, const std::vector<Value>& arguments) {
    // What was gained and spent on the old level is reported ahead of the new one. The flush calls
    // report() again, but under another event name, so it does not recurse further.
    if (eventName == "inc_level") resourceReports_->flush();
    if (!xPromo) return;

    // The publisher reads texts as they stand: it knows no escapes.
    std::vector<std::string> written;
    for (const Value& argument : arguments)
        written.push_back(argument.isText() ? "'" + argument.toText() + "'" : plainText(argument));
    // Texts are quoted, numbers are not, and nothing becomes null: "ce_tutorial_step" with the
    // text step_3 gives ce_tutorial_step('step_3') and a line break.
    xPromo->report(std::string(eventName) + "(" + join(written, ", ") + ")\n");
}

std::string OrboIntegration::formatParam(const std::vector<Value>& values) {
    std::vector<std::string> written;
    // An absent value is kept as "null", while an empty text vanishes with its separator:
    // Buy_Pack, an empty text and 5 give "Buy_Pack : 5".
    for (const Value& value : values)
        if (value.isTrue() || value.isNothing()) written.push_back(plainText(value));
    return join(written, " : ");
}

void OrboIntegration::reportResource(std::string_view resourceId, int amount, std::string_view actionName,
                                     std::string_view statisticSource, std::string_view sourceDetail) {
    // The count is batched by action until the next flush, while the details go out at once by
    // source. Either may ignore a resource that the other reports.
    resourceReports_->count(resourceId, amount, actionName);
    resourceReports_->reportDetails(resourceId, amount, statisticSource, sourceDetail);
}

}  // namespace fern
