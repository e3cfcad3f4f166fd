/*
 * Plays the publisher towards the game: it opens screens, puts offers to the player as questions
 * and hands purchases on to the store. The fate of an offer is queued by showOffer() and by the
 * player's answer, and reaches the game only when it calls dispatchOfferEvents(). Initializing
 * again drops queued results here and in the store, but keeps the stocked offers and the pending
 * purchases.
 */
#include "sandbox/outside/publisher/StandInPublisher.h"

#include "core/content/Content.h"
#include "core/content/LanguageManager.h"
#include "core/G.h"
#include "platform/io/Formats.h"
#include "sandbox/outside/publisher/PromoScreen.h"

namespace fern::sandbox {

namespace {
constexpr std::size_t keptReports = 1000;
constexpr int acceptText = 308;
}  // namespace

bool StandInPublisher::initialize(const std::string&, const std::vector<std::string>&) {
    isSuspended = false;
    offerResults_.clear();
    store->restart();
    return true;
}

int StandInPublisher::signUp() {
    isSignedUp = true;
    return 0;
}

void StandInPublisher::report(const std::string& line) {
    reports.push_back(line);
    // One line comes in at a time, so dropping one from the front is enough to keep the latest
    // 1000.
    if (reports.size() > keptReports) reports.pop_front();
}

// --- Screens

Ref<IMoreGamesUI> StandInPublisher::createMoreGamesUI(IGraphicsDevice& device) {
    if (!hasMoreGames) return nullptr;
    // This screen keeps the state it was constructed with, while the other two pass through open()
    // and are set to maximized.
    const auto screen = make<PromoScreen>(PromoScreen::moreGames, device);
    screen_ = screen;
    return screen;
}

Ref<IMoreGamesUI> StandInPublisher::createLandingPageUIEx(IGraphicsDevice& device) {
    G::languageMgr->init();  // the game does so only after this page, whose words are among its texts
    return open(make<PromoScreen>(PromoScreen::landingPage, device));
}

Ref<IMoreGamesUI> StandInPublisher::createUpsellScreenUI(IGraphicsDevice& device, IEventHandler& handler,
                                                         const std::string&) {
    return open(make<PromoScreen>(PromoScreen::upsell, device, &handler));
}

Ref<IMoreGamesUI> StandInPublisher::open(const Ref<IMoreGamesUI>& screen) {
    screen->setState(IMoreGamesUI::STATE_Maximized);
    screen_ = screen;
    return screen;
}

bool StandInPublisher::showsScreen() const { return screen_.alive(); }

// --- Offers

void StandInPublisher::stockDeals(std::span<const Value> rows) {
    for (const Value& row : rows) {
        // The whole row is nested under its own type: a row of type "gems" gives {"type": "gems",
        // "gems": {the row}}. A later row with the same id replaces the offer.
        const Value data{{"type", row["type"]}, {row["type"].text(), row}};
        offers[row["id"].toText()] = {row["title"], row["text"], writeJson(data)};
    }
}

void StandInPublisher::showOffer(const std::string& placement) {
    // The null method marks a failure. An offer refused because another question is open stays in
    // stock and can be shown later.
    if (!offers.contains(placement) || offerQuestion->isOpen())
        return offerResults_.push_back({nullptr, placement, ""});

    const Offer offer = offers.extract(placement).mapped();
    offerResults_.push_back({&IOfferHandler::onOfferShown, placement, offer.data});
    const auto words = [](const Value& text) { return text.isText() ? text.toText() : G::cnt->getLockit(text); };
    offerQuestion->ask(
        words(offer.title), words(offer.text), G::cnt->getLockit(acceptText),
        bind(this, [this, placement, offer](bool accepts) {
            offerResults_.push_back(
                {accepts ? &IOfferHandler::onOfferTouched : &IOfferHandler::onOfferClosed, placement, offer.data});
        }));
}

void StandInPublisher::dispatchOfferEvents(IOfferHandler& handler) {
    // The queue is emptied before the handlers run, so an offer shown from within one is queued
    // for the next dispatch and does not disturb this loop.
    for (const OfferResult& result : std::exchange(offerResults_, {})) {
        if (result.tell)
            (handler.*result.tell)(result.placement, result.data);
        else
            handler.onOfferFailed(result.placement);
    }
}

std::optional<TProductDetails> StandInPublisher::getProductDetails(const std::string& productId) {
    const auto found = store->products.find(productId);
    return found == store->products.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace fern::sandbox
