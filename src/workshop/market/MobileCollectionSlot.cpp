#include "workshop/market/MobileCollectionSlot.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "economy/collections/CollectionsManager.h"
#include "economy/packets/PacketsUtil.h"
#include "economy/RewardUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/MobilePopupManager.h"
#include "shop/shortages/MobileResourceMarketView.h"
#include "shop/shortages/ResourceParts.h"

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

constexpr int elementPitch = 195;
constexpr double lowerTop = 122, lowerHeight = 206;  // of the market and of what it gives
const GUIContainer::Place actionPlace{352, 284, 0.73, 0.84};

std::string inHours(int seconds) { return LockitUtil::getFormattedTimeText(seconds, false); }

}  // namespace

MobileCollectionSlot::MobileCollectionSlot(Value collection)
    : collection_(std::move(collection)), id_(collection_["id"].toText()),
      inProgress_(G::collectionsManager->getCollectionInProgress(id_)) {
    containerId = id_;
}

MobileCollectionSlot::~MobileCollectionSlot() = default;

void MobileCollectionSlot::setupGraphics() {
    addText("heading", {-460, -188, 920, 56}, G::cnt->getLockit(collection_["name_text_id"]), {.vAlign = IText::MIDDLE});
    addElements();
    addMarket();
    addStretched(*this, "card", {-122, lowerTop, 602, lowerHeight});
    addRewards({-108, lowerTop + 14, 340, 92});
    addCompletions({246, lowerTop + 14, 220, 92});
    time_ = addText("ink_small", {-102, 246, 330, 74}, {}, {.vAlign = IText::MIDDLE});
    inProgress_.isObject() ? offerSpeedUp() : offerTradeIn();
}

void MobileCollectionSlot::addElements() {
    const Value& ids = collection_["elements"];
    double x = -elementPitch * (double(ids.size()) - 1) / 2;
    for (const Value& id : ids.items()) {
        elements_.push_back(add(make<MobileResourceMarketView>(make<ResourceModel>(id.text(), 1)), {x, -6}));
        x += elementPitch;
    }
}

void MobileCollectionSlot::addMarket() {
    const Rectangle view{-480, lowerTop, 343, lowerHeight};
    addLandscape(*this, view, {.variety = 3});
    const Ref<GUIContainer> stalls = addGroup({view.x + 140, view.y + 132, 1.35});
    stalls->add(GUIAssets::getImage("market", "thumbnails/"));
    addImage("balloon1_ipad", {view.x + 276, view.y + 72, 0.46});
}

void MobileCollectionSlot::addRewards(const Rectangle& area) {
    constexpr int pictureSize = 48, gap = 16;
    addStretched(*this, "inset", area);
    addText("hint_1", {area.x, area.y + 4, area.width, 32}, G::cnt->getLockit(rewardsText), {.vAlign = IText::MIDDLE});
    const Ref<GUIContainer> row = addGroup();
    double width = 0;
    for (const Value& reward : collection_["rewards"].items()) {
        ResourceParts::addPicture(*row, RewardUtil::getRewardImageName(reward), {width + pictureSize / 2, 0},
                                  pictureSize);
        width += pictureSize + 6;
        const auto amount = row->addText("ink", {width, -20, 100, 40}, reward["amount"].toText(),
                                         {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
        width += amount->getProperTextWidth() + gap;
    }
    row->setPosition(area.x + (area.width - width + gap) / 2, area.y + 62);
}

void MobileCollectionSlot::addCompletions(const Rectangle& area) {
    const int count = G::collectionsManager->getCollectionCompleteCount(id_);
    addStretched(*this, "inset", area);
    addText("hint_1", {area.x, area.y + 4, area.width, 32}, G::cnt->getLockit(completionsText), {.vAlign = IText::MIDDLE});
    addText("ink", {area.x + 6, area.y + 38, area.width - 12, 46},
            count > 0 ? G::cnt->getLockit(completedText) + " x" + std::to_string(count)
                      : G::cnt->getLockit(neverCompletedText),
            {.vAlign = IText::MIDDLE, .multiline = false});
}

void MobileCollectionSlot::destroySlot() {
    stopCountdown();
    GridSlot::destroySlot();
    elements_.clear();
    time_ = nullptr;
    actionButton_ = nullptr;
}

// --- Trading in

void MobileCollectionSlot::offerTradeIn() {
    time_->setText(G::cnt->getLockit(durationText) + " " + inHours(collection_["completion_time"].toInt()));
    actionButton_ = addButton("ok", "button_mobile_green_ipad", actionPlace, G::cnt->getLockit(tradeInText),
                              bind(this, &MobileCollectionSlot::tradeIn));
    for (const auto& element : elements_)
        element->updated().add(bind(this, &MobileCollectionSlot::updateTradeInButton));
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
    speedUpPrice_ = G::pcktUtil->getPacket(id_, collection_["speed_up_packet_code"].text());
    speedUpPrice_->orboChargeStat = "spent_speedup_collection";
    actionButton_ = addButton("buy", "button_gold_ipad", actionPlace,
                              G::cnt->getLockit(speedUpText) + " " + speedUpPrice_->getPriceLabel(),
                              bind(this, &MobileCollectionSlot::speedUp));
    G::timeMgr->timer.add(bind(this, &MobileCollectionSlot::updateTimeLeft));
    updateTimeLeft();
}

void MobileCollectionSlot::updateTimeLeft() {
    const std::int64_t left =
        std::max<std::int64_t>(inProgress_["end_time"].toInt64() - G::timeMgr->getCurrentTime(), 0);
    time_->setText(G::cnt->getLockit(timeLeftText) + "\n" + inHours(int(left)));
    actionButton_->setEnabled(left > 0);
    if (left == 0) stopCountdown();
}

void MobileCollectionSlot::stopCountdown() {
    G::timeMgr->timer.remove(bind(this, &MobileCollectionSlot::updateTimeLeft));
}

// The time may have run out since the last tick.
void MobileCollectionSlot::speedUp() {
    updateTimeLeft();
    if (actionButton_->enabled()) speedUpPrice_->buy(bind(this, &MobileCollectionSlot::onSpeedUpPaid));
}

void MobileCollectionSlot::onSpeedUpPaid() {
    G::collectionsManager->collectionSpeededUp(id_);
    speededUp.dispatch();
}

}  // namespace fern
