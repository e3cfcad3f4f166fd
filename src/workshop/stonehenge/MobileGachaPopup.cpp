/*
 * Runs one draw at a time between the circle, which makes it, and the panel, which shows it. draw
 * asks the circle and locks the window; onRewardReceived keeps the answer in lastReward_ and hands
 * it to the panel, or unlocks if it holds no reward. The panel then calls collectReward to find
 * the card and applyRewards to credit the reward and unlock.
 */
#include "workshop/stonehenge/MobileGachaPopup.h"

#include "buildings/special/Stonehenge.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/lists/GUISwipedGridContainer.h"
#include "gui/lists/PaginationDots.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "hud/MobileGUI.h"
#include "hud/top/MobileTopPanel.h"
#include "workshop/stonehenge/CommonCollectionSlot.h"
#include "workshop/stonehenge/MenhirCollectionSlot.h"
#include "workshop/stonehenge/MobileStonehengeSlot.h"

namespace fern {

namespace {

constexpr int titleText = 6265;

constexpr double pageHeight = 50;
constexpr double postWidth = 20;

}  // namespace

Ref<MobilePopupWindow> MobileGachaPopup::create(const Value& arguments) {
    return make<MobileGachaPopup>(arguments[0].as<Stonehenge>());
}

MobileGachaPopup::MobileGachaPopup(const Ref<Stonehenge>& circle) : circle_(circle) {
    const Rectangle screen = getScreenArea();
    const double top = contentTop - 30, height = screen.bottom() + 2 - top, half = (screen.width - postWidth) / 2;
    // The origin is the middle of the window: with a screen 1000 wide, half is 490 and the right
    // half is centred at (490 + 20) / 2 = 255.
    pageMiddle_ = {(half + postWidth) / 2, pageHeight};
    pageWidth_ = half;
    addBackdrop(*this);
    addGrid();
    addStretched(*this, "night_circle", {screen.x - 2, top, half + 4, height});
    addStretched(*this, "stone_circle_post", {-postWidth / 2, top, postWidth, height});
    closeButton_ = addTitleBar(*this, {.title = titleText}).closeButton;
    panel_ = add(make<MobileStonehengeSlot>(circle, *this, half), {-pageMiddle_.x, 0});
    center();
}

MobileGachaPopup::~MobileGachaPopup() = default;

void MobileGachaPopup::addGrid() {
    const Value table = G::cnt->getTable(Tables::GACHA_COLLECTIONS);
    std::vector<Value> collections(table.items().begin(), table.items().end());
    // Stable, so collections with equal positions keep their order in the table.
    std::ranges::stable_sort(collections, {}, [](const Value& row) { return row["position"].toReal(); });

    grid_ = add(make<GUISwipedGridContainer>(1, 1, 0, 0, getEffectivePopupWidth(), 100), pageMiddle_);
    // The menhirs must be the first page: collectReward turns to page 0 for them and to i + 1 for
    // collection i.
    grid_->addSlot(menhirPage_ = make<MenhirCollectionSlot>(circle_->menhirCount, pageWidth_));
    for (const Value& collection : collections)
        grid_->addSlot(collectionPages_.emplace_back(make<CommonCollectionSlot>(collection, pageWidth_)));
    const auto dots = make<PaginationDots>(*grid_, "swipe_orient 1_ipad");
    add(dots, {pageMiddle_.x - dots->span() / 2.0, 346});
}

// --- A draw

bool MobileGachaPopup::draw() {
    const Callback<const Value&> show = bind(this, &MobileGachaPopup::onRewardReceived);
    // A refused draw leaves the window unlocked. The answer has to come after this method has
    // returned, since setDrawing clears lastReward_.
    if (!circle_->draw(listeners.whileOpen(show))) return false;
    setDrawing(true);
    return true;
}

void MobileGachaPopup::onRewardReceived(const Value& reward) {
    lastReward_ = reward;
    // A reward is recognised by a type that is text or a list. With anything else the panel starts
    // over.
    if (lastReward_["type"].isText() || lastReward_["type"].isList()) return panel_->rewardDrawn(lastReward_);
    setDrawing(false);
    panel_->cancelDraw();
}

std::optional<Point> MobileGachaPopup::collectReward() {
    // Cards are placed relative to the middle of their page; the result is in the window's
    // coordinates.
    const auto turnTo = [this](std::size_t page, Point card) {
        grid_->gotoPage(int(page));
        return Point{pageMiddle_.x + card.x, pageMiddle_.y + card.y};
    };
    // takeReward has not run yet, so the present count is the index of the new menhir: with 2
    // standing, it is card 2, the third. The minimum keeps the index on the last card when all
    // stand.
    if (Stonehenge::isMenhir(lastReward_))
        return turnTo(0, menhirPage_->placeOfCard(std::min(circle_->menhirCount, Stonehenge::mostMenhirs - 1)));
    for (std::size_t i = 0; i < collectionPages_.size(); ++i)
        if (const auto card = collectionPages_[i]->placeOfElement(lastReward_["type"])) return turnTo(i + 1, *card);
    return {};
}

void MobileGachaPopup::applyRewards() {
    // The panel, remove and destroy all come here. After the first of them the flag is down, so
    // the reward is credited once.
    if (!isDrawing_) return;
    if (lastReward_.isObject()) circle_->takeReward(lastReward_);
    if (Stonehenge::isMenhir(lastReward_)) menhirPage_->addMenhir();
    // Last, because it clears lastReward_, which the lines above read.
    setDrawing(false);
}

void MobileGachaPopup::setDrawing(bool drawing) {
    isDrawing_ = drawing;
    lastReward_ = {};
    closeButton_->setMouseEnabled(!drawing);
    for (const auto& page : collectionPages_) page->setButtonAvailability(!drawing);
    G::gui->topPanel->setPacketPurchasePosibility(!drawing);
}

// --- Closing

void MobileGachaPopup::handleClose() {
    if (!isDrawing_) MobilePopupWindow::handleClose();
}

// Something else may close the window in the middle of a draw. Its reward is the player's all the same.
void MobileGachaPopup::remove() {
    applyRewards();
    MobilePopupWindow::remove();
}

void MobileGachaPopup::destroy() {
    applyRewards();
    MobilePopupWindow::destroy();
}

}  // namespace fern
