/*
 * Shows one collection with its elements, rewards and a single action, which depends on whether
 * the collection is in progress. Setup ends in either offerTradeIn(), whose button follows the
 * elements' requirements, or offerSpeedUp(), whose button follows a countdown on the global timer.
 * Both fill the same time text and button fields. Speeding up passes through a price question, a
 * last check of the time and the purchase before the manager and the slot's listeners are told.
 */
#include "workshop/market/MobileCollectionSlot.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "economy/collections/CollectionsManager.h"
#include "economy/packets/PacketsUtil.h"
#include "gui/dialogs/PriceQuestion.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/MobilePopupManager.h"
#include "gui/windows/RewardPicture.h"
#include "shop/MapPicture.h"
#include "workshop/market/MobileResourceMarketView.h"

namespace fern {

namespace {

constexpr int durationText = 137;
constexpr int rewardsText = 269;
constexpr int tradeInText = 287;
constexpr int timeLeftText = 380;
constexpr int speedUpText = 381;
constexpr int completionsText = 6262;
constexpr int completedText = 6263;
constexpr int neverCompletedText = 6264;

constexpr double gap = 14;
constexpr double lowerTop = 122, lowerHeight = 206;  // of the market and of what it gives

std::string inHours(int seconds) { return LockitUtil::getFormattedTimeText(seconds, false); }

}  // namespace

MobileCollectionSlot::MobileCollectionSlot(Value collection, double width)
    : collection_(std::move(collection)), width_(width), id_(collection_["id"].toText()),
      inProgress_(G::collectionsManager->getCollectionInProgress(id_)) {
    containerId = id_;
}

MobileCollectionSlot::~MobileCollectionSlot() = default;

void MobileCollectionSlot::setupGraphics() {
    addText("heading", {-width_ / 2, -188, width_, 56}, G::cnt->getLockit(collection_["name_text_id"]),
            {.vAlign = IText::MIDDLE});
    addElements();
    // Market, gap and card together fill the width: 1000 splits into 360, 14 and 626.
    const Rectangle market{-width_ / 2, lowerTop, width_ * 0.36, lowerHeight};
    const Rectangle card{market.right() + gap, lowerTop, width_ * 0.64 - gap, lowerHeight};
    addMarket(market);
    addStretched(*this, "card", card);
    addAction(card.grown(-gap));
}

void MobileCollectionSlot::addElements() {
    const Value& ids = collection_["elements"];
    // The row is divided into at least five places, so that a small collection doesn't get
    // oversized views. With a width of 1000, four elements are 1014 / 5 = 202.8 apart and each is
    // 14 narrower than that; seven are about 144.9 apart.
    const double pitch = (width_ + gap) / std::max(5.0, double(ids.size()));
    // The position is a view's centre, so half of the steps between the views lie left of 0: four
    // elements start at -1.5 pitches.
    double x = -pitch * (double(ids.size()) - 1) / 2;
    for (const Value& id : ids.items()) {
        elements_.push_back(
            add(make<MobileResourceMarketView>(make<ResourceModel>(id.text(), 1), pitch - gap), {x, -6}));
        x += pitch;
    }
}

void MobileCollectionSlot::addMarket(const Rectangle& view) {
    addLandscape(*this, view, {.variety = 3});
    add(make<MapPicture>(Tables::BUILDINGS, G::cnt->getData(Tables::BUILDINGS, "market"),
                         Rectangle{view.center().x - 130, view.y + 52, 200, 144}));
    addImage("balloon1_ipad", {view.center().x + 106, view.y + 72, 0.46});
}

void MobileCollectionSlot::addAction(const Rectangle& area) {
    constexpr double upper = 92, buttonWidth = 226, buttonHeight = 70;
    const double rewards = (area.width - gap) * 0.6;
    addRewards({area.x, area.y, rewards, upper});
    addCompletions({area.x + rewards + gap, area.y, area.width - rewards - gap, upper});
    addImage("clock", {area.x + 20, area.bottom() - 41});
    // Left empty here, because the two offers below write different texts into it. They also need
    // actionPlace_, so the choice between them comes last.
    time_ = addText("ink_small", {area.x + 44, area.bottom() - 78, area.width - buttonWidth - gap - 44, 74}, {},
                    {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    actionPlace_ =
        buttonPlace({area.right() - buttonWidth, area.bottom() - buttonHeight - 2, buttonWidth, buttonHeight});
    inProgress_.isObject() ? offerSpeedUp() : offerTradeIn();
}

void MobileCollectionSlot::addRewards(const Rectangle& area) {
    addStretched(*this, "inset", area);
    addText("hint_1", {area.x, area.y + 4, area.width, 32}, G::cnt->getLockit(rewardsText), {.vAlign = IText::MIDDLE});
    addRewardLine(*this, collection_["rewards"], {area.center().x, area.y + 62}, 48);
}

void MobileCollectionSlot::addCompletions(const Rectangle& area) {
    const int count = G::collectionsManager->getCollectionCompleteCount(id_);
    addStretched(*this, "inset", area);
    addText("hint_1", {area.x, area.y + 4, area.width, 32}, G::cnt->getLockit(completionsText),
            {.vAlign = IText::MIDDLE});
    addText("ink", {area.x + 6, area.y + 38, area.width - 12, 46},
            count > 0 ? G::cnt->getLockit(completedText) + " x" + std::to_string(count)
                      : G::cnt->getLockit(neverCompletedText),
            {.vAlign = IText::MIDDLE, .multiline = false});
}

void MobileCollectionSlot::destroySlot() {
    // The countdown writes to the time text and the button, which are cleared below, so it has to
    // be off the global timer first. The call is also made when no countdown was started.
    stopCountdown();
    GridSlot::destroySlot();
    elements_.clear();
    time_ = nullptr;
    actionButton_ = nullptr;
}

// --- Trading in

void MobileCollectionSlot::offerTradeIn() {
    time_->setText(G::cnt->getLockit(durationText) + " " + inHours(collection_["completion_time"].toInt()));
    actionButton_ = addButton("ok", "button_mobile_green_ipad", actionPlace_, G::cnt->getLockit(tradeInText),
                              bind(this, &MobileCollectionSlot::tradeIn));
    // Any change to one element can settle or spoil the whole set, so each of them triggers a
    // check of all.
    for (const auto& element : elements_)
        element->updated().add(bind(this, &MobileCollectionSlot::updateTradeInButton));
    // The signals only tell of later changes, so the button's first state is set here.
    updateTradeInButton();
}

void MobileCollectionSlot::updateTradeInButton() {
    actionButton_->setEnabled(
        std::ranges::all_of(elements_, [](const auto& view) { return view->meetsRequirement(); }));
}

void MobileCollectionSlot::tradeIn() {
    G::popwMgr->removeCurrentPopup();
    G::collectionsManager->tradeInCollection(id_);
}

// --- On its way

void MobileCollectionSlot::offerSpeedUp() {
    // The packet is kept in a member because it is used again after this method: for the
    // question's price tag and then for the purchase.
    speedUpPrice_ = G::pcktUtil->getPacket(id_, collection_["speed_up_packet_code"].text());
    speedUpPrice_->orboChargeStat = "spent_speedup_collection";
    actionButton_ =
        addButton("buy", "button_gold_ipad", actionPlace_, {}, bind(this, &MobileCollectionSlot::askToSpeedUp));
    showPriceOn(actionButton_, G::cnt->getLockit(speedUpText) + " ", *speedUpPrice_);
    G::timeMgr->timer.add(bind(this, &MobileCollectionSlot::updateTimeLeft));
    // Fills in the text at once instead of leaving it empty until the first tick.
    updateTimeLeft();
}

// With an end time of 5000, the clock at 4940 leaves 60, and at 5010 the clamp turns -10 into 0.
// At 0 the button is disabled and the countdown takes itself off the timer, though the slot keeps
// its layout.
void MobileCollectionSlot::updateTimeLeft() {
    const std::int64_t left =
        std::max<std::int64_t>(inProgress_["end_time"].toInt64() - G::timeMgr->getCurrentTime(), 0);
    time_->setText(G::cnt->getLockit(timeLeftText) + "\n" + inHours(int(left)));
    actionButton_->setEnabled(left > 0);
    if (left == 0) stopCountdown();
}

void MobileCollectionSlot::stopCountdown() {
    // Removes by a newly bound callback, so object and method must be the same as in
    // offerSpeedUp().
    G::timeMgr->timer.remove(bind(this, &MobileCollectionSlot::updateTimeLeft));
}

// The button to hand it in was here.
void MobileCollectionSlot::askToSpeedUp() {
    // Nothing is bought yet: speedUp() is handed over as the step that follows the question.
    askBeforePaying(priceTag(speedUpPrice_), bind(this, &MobileCollectionSlot::speedUp));
}

// The time may have run out since the last tick.
void MobileCollectionSlot::speedUp() {
    updateTimeLeft();
    // The refresh above has just set the button from the time left, so its state serves as the
    // check. Without it the player could pay for a collection that has already arrived.
    if (actionButton_->enabled()) speedUpPrice_->buy(bind(this, &MobileCollectionSlot::onSpeedUpPaid));
}

void MobileCollectionSlot::onSpeedUpPaid() {
    // The manager is told before the signal goes out, so listeners that ask it about this
    // collection do so after the change was reported.
    G::collectionsManager->collectionSpeededUp(id_);
    speededUp.dispatch();
}

}  // namespace fern
