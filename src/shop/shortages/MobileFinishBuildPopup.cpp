/*
 * Shows a building site with a card for each resource that its completion costs, and a button that
 * buys what is missing and completes it. updateCart() gathers the shortages that have a price into
 * one Multipacket and rebuilds the button, at the start and whenever a card reports a change. A
 * press goes to onCompleteNow(), which asks first if there is something to pay and the player can
 * pay it; finish() then buys, runs the callback and closes the window.
 */
#include "shop/shortages/MobileFinishBuildPopup.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/CostUtil.h"
#include "economy/packets/Multipacket.h"
#include "economy/Player.h"
#include "gui/dialogs/PriceQuestion.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/CallbackValue.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/MobilePopupManager.h"
#include "shop/MapPicture.h"
#include "shop/shortages/MobileRequiredResourceSlot.h"

namespace fern {

namespace {

constexpr int titleText = 2010;
constexpr int explanationText = 188;
constexpr int completeNowText = 71;
constexpr PriceQuestion buyMissingQuestion{.titleText = 205, .text = 7240};

constexpr double gap = 15;
constexpr double buttonHeight = 84;

// `cards` follows the order of the merged cost, which addCards() relies on when it pairs the two
// by index.
struct Layout {
    Rectangle view, words, button;
    std::vector<Rectangle> cards = {};
};

// One or two cards and the button are equal columns below the site.
Layout lineFor(int count, const Rectangle& page) {
    constexpr double viewHeight = 328, cardHeight = 200;
    // On a page 885 wide, two cards and the button get (885 + 15) / 3 - 15 = 285 each. Without
    // cards the button takes the whole width.
    const double width = (page.width + gap) / (count + 1) - gap, top = page.bottom() - cardHeight;
    Layout layout{.view = {page.x, page.y, page.width, viewHeight},
                  .words = {page.x, page.y + viewHeight + 6, page.width, 42},
                  .button = {page.right() - width, top + (cardHeight - buttonHeight) / 2, width, buttonHeight}};
    for (int i = 0; i < count; ++i) layout.cards.push_back({page.x + (width + gap) * i, top, width, cardHeight});
    return layout;
}

// More of them stand in two rows beside it, and the button takes what is left of the second.
Layout gridFor(int count, const Rectangle& page) {
    constexpr double widestCard = 250, narrowestView = 290;
    // Two rows of this many columns always leave a cell free for the button: three cards get 2
    // columns and leave one cell, four get 3 and leave two.
    const int columns = count / 2 + 1;
    // The view keeps at least 290. On a page 890 wide, four cards get 600 / 3 - 15 = 185 each and
    // the view exactly 290; three would get 285, are held to 250, and leave the view 360.
    const double width = std::min(widestCard, (page.width - narrowestView) / columns - gap);
    const double height = (page.height - gap) / 2, left = page.right() - (width + gap) * columns + gap;
    Layout layout{.view = {page.x, page.y, left - gap - page.x, page.height}};
    for (int i = 0; i < count; ++i)
        layout.cards.push_back(
            {left + (width + gap) * (i % columns), page.y + (height + gap) * (i / columns), width, height});
    // From three cards on, the last one stands in the second row, so its right edge is where the
    // free part begins. With fewer it would stand in the first, which is why addCards() sends
    // those to lineFor().
    const double free = layout.cards.back().right() + gap, top = page.y + height + gap;
    layout.button = {free, page.bottom() - buttonHeight, page.right() - free, buttonHeight};
    layout.words = {free, top, page.right() - free, height - buttonHeight - gap};
    return layout;
}

}  // namespace

Ref<MobilePopupWindow> MobileFinishBuildPopup::create(const Value& arguments) {
    return make<MobileFinishBuildPopup>(arguments[0], callbackOf<>(arguments[1]));
}

MobileFinishBuildPopup::MobileFinishBuildPopup(Value buildingData, Callback<> completeNow)
    : MobilePopupWindow({.openSound = "show_popup"}), data_(std::move(buildingData)),
      completeNow_(std::move(completeNow)), allResourcesPacket_(make<Multipacket>()) {
    addBoardFrame(*this, {.title = titleText});
    addCards();
    // This puts the button at `buttonPlace_`, which addCards() has to set first.
    updateCart();
    showHeartsHud();
    center();
}

MobileFinishBuildPopup::~MobileFinishBuildPopup() = default;

void MobileFinishBuildPopup::addSite(const Rectangle& view) {
    const double middle = view.x + view.width / 2, width = std::min(340.0, view.width - 40), foot = view.bottom() - 24;
    const double height = std::min(308.0, view.height - 44);
    addLandscape(*this, view);
    const auto building = add(make<MapPicture>(Tables::BUILDINGS, G::cnt->getData(Tables::BUILDINGS, data_["id"]),
                                               Rectangle{middle - width / 2, foot - height, width, height}));
    const auto ladder = addImage("ladder", {0, view.bottom() - 118, 0.9});
    // The building's right edge is known only once its picture has loaded, so the ladder gets its
    // x here. It leans where its upper end meets the wall and keeps its middle at least 46 inside
    // the view.
    building->callAfterLoad(bind(ladder, [=, ladder = ladder.get(), building = building.get()] {
        constexpr int upperEnd = 70, fromTheWall = 22;  // of its middle
        ladder->setX(std::min(building->rightEdgeAt(ladder->y() - upperEnd) + fromTheWall, view.right() - 46));
    }));
    // In a narrow view, such as one of 290, `middle - 230` would lie outside; the things then
    // stand 88 from the left edge.
    addImage("builders_things", {std::max(middle - 230, view.x + 88), view.bottom() - 46});
    if (view.width > 800) addImage("builders_cart", {middle + 300, view.bottom() - 74});
}

void MobileFinishBuildPopup::addCards() {
    const Value cost = CostUtil::merged(data_["completition_cost"]);
    const int count = int(cost.size());
    const Layout layout = count <= 2 ? lineFor(count, getPage(*this)) : gridFor(count, getPage(*this));
    addSite(layout.view);
    addText("ink", layout.words, G::cnt->getLockit(explanationText),
            {.parameters = {G::cnt->getLockit(data_["name_text_id"])}, .vAlign = IText::MIDDLE});
    for (int i = 0; i < count; ++i) {
        const Rectangle& area = layout.cards[std::size_t(i)];
        const auto card =
            add(make<MobileRequiredResourceSlot>(cost[i][0].text(), cost[i][1].toInt(), Point{area.width, area.height}),
                area.center());
        listeners.on(card->updated, bind(this, &MobileFinishBuildPopup::updateCart));
        resourceSlots_.push_back(card);
    }
    buttonPlace_ = buttonPlace(layout.button);
}

void MobileFinishBuildPopup::updateCart() {
    allResourcesPacket_->clear();
    for (const auto& card : resourceSlots_)
        if (const ResourceModel& need = card->model(); need.missing() > 0 && need.hasPrice())
            allResourcesPacket_->addPacket(need.resourceData["code"].text(), need.missing());

    const bool costsPremium = allResourcesPacket_->getPriceInCurrency("premium") > 0;
    // The style depends on the currency as well as the caption on the price, so the button is
    // replaced as a whole.
    disposeChild(completeNowButton_);
    completeNowButton_ = addButton("buy", costsPremium ? "button_gold_ipad" : "button_mobile_green_ipad", buttonPlace_,
                                   G::cnt->getLockit(completeNowText) + allResourcesPacket_->getPriceLabel(),
                                   bind(this, &MobileFinishBuildPopup::onCompleteNow));
}

// The same button is free where nothing is missing: whoever is used to that has not read the price.
void MobileFinishBuildPopup::onCompleteNow() {
    // No question is asked where a yes could not be carried out. finish() goes ahead all the same,
    // since buyWhatIsMissing() then leads the player to what is lacking.
    if (allResourcesPacket_->packets.empty() || !canBuyWhatIsMissing()) return finish();
    // The cost is worked out when the price is asked for, not fixed here, so it follows a cart
    // that has changed since.
    const PriceTag price = bind(this, [this](Value& cost) { cost = allResourcesPacket_->getMultipacketCost(); });
    askBeforePaying(price, bind(this, &MobileFinishBuildPopup::finish), buyMissingQuestion);
}

void MobileFinishBuildPopup::finish() {
    // Unless everything is there or paid for, the callback does not run and the building stays
    // unfinished.
    if (!payOnce([&] { return buyWhatIsMissing(); })) return;
    guarded(completeNow_);
    closeWhenStanding();
}

bool MobileFinishBuildPopup::canBuyWhatIsMissing() const {
    const auto isObtainable = [](const auto& card) {
        return card->model().meetsRequirements() || card->model().hasPrice();
    };
    // The player has to afford the whole cart at once; being able to pay for each card alone is
    // not enough.
    return std::ranges::all_of(resourceSlots_, isObtainable) &&
           G::player->hasEnoughResources(allResourcesPacket_->getMultipacketCost());
}

bool MobileFinishBuildPopup::buyWhatIsMissing() {
    // This loop comes before the payment, so nothing has been spent when a resource that cannot be
    // bought stops the purchase. The first such resource decides which window opens.
    for (const auto& card : resourceSlots_) {
        const ResourceModel& need = card->model();
        if (need.meetsRequirements() || need.hasPrice()) continue;
        G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::OUT_OF_RESOURCE, {need.resourceId, need.requiredAmount});
        return false;
    }
    // With nothing left to pay, completing is free.
    if (allResourcesPacket_->packets.empty()) return true;

    bool isPaid = false;
    allResourcesPacket_->chargeStat = "finish_building_popup";
    allResourcesPacket_->orboChargeStat = "spent_build";
    allResourcesPacket_->orboSourceId = data_["id"].toText();
    // The callback writes to a local variable that is read right after the call, so this relies on
    // buy() answering before it returns. No answer counts as not paid.
    allResourcesPacket_->buy(unowned([&] { isPaid = true; }));
    if (!isPaid) return false;
    // Reached only after payment; otherwise the cards would hand out resources for nothing.
    for (const auto& card : resourceSlots_) card->addAllResources();
    return true;
}

void MobileFinishBuildPopup::handleClose() {
    if (hasAttention()) MobilePopupWindow::handleClose();
}

}  // namespace fern
