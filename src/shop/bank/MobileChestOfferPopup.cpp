#include "shop/bank/MobileChestOfferPopup.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "gui/windows/RewardPicture.h"
#include "publisher/offers/SpecialOffer.h"
#include "shop/bank/ChestSelectionSlot.h"

namespace fern {

namespace {

constexpr int titleText = 6201;
constexpr int descriptionText = 6200;
constexpr int rewardsText = 6199;
constexpr int okText = 96;

constexpr int middle = 96;  // of what stands beside the chests

}  // namespace

Ref<MobilePopupWindow> MobileChestOfferPopup::create(const Value& arguments) {
    return make<MobileChestOfferPopup>(arguments[0].isNothing() ? "gold" : arguments[0].toText(),
                                       arguments[1].isTrue());
}

MobileChestOfferPopup::MobileChestOfferPopup(const std::string& openAtChest, bool isOnTop)
    : MobilePopupWindow({.fullscreen = false}) {
    center();
    addBoard();
    addText("amount_4", {middle - 209, -236, 418, 46}, G::cnt->getLockit(titleText), {.vAlign = IText::MIDDLE});
    addText("collection_time_left", {middle - 209, -176, 418, 122}, G::cnt->getLockit(descriptionText));
    addText("tooltip_white", {middle - 155, -46, 310, 31}, G::cnt->getLockit(rewardsText));
    if (!isOnTop)
        addButton("ok", "button_mobile_green_ipad", {middle, 204, 0.72}, G::cnt->getLockit(okText),
                  bind(this, &MobileChestOfferPopup::btnTapped));
    add(make<GUIXButton>("mobile", bind(this, &MobilePopupWindow::handleClose)), {352, -262});
    setOffset(-1, 42);

    int y = -118;
    for (const std::string quality : {"gold", "silver", "bronze"}) {
        const Callback<> tapped = bind(this, &MobileChestOfferPopup::slotTapped, quality);
        selectionSlots_.push_back(add(make<ChestSelectionSlot>(quality, tapped), {-244, y}));
        y += 160;
    }
    slotTapped(openAtChest);
}

MobileChestOfferPopup::~MobileChestOfferPopup() = default;

void MobileChestOfferPopup::addBoard() {
    addStretched(*this, "premiumshop_bg_ipad", {-360, -270, 720, 540});
    for (const int side : {-1, 1}) {
        addImage("frame", {0, side * 270, 720 / 1024.0, 1});
        addImage("frame", {side * 360, 0, 1, 540 / 1024.0, 90});
    }
    for (const int x : {-360, 360})
        for (const int y : {-270, 270}) addImage("corner_frame", {x, y});
    for (const int y : {-56, 156}) addImage("big_wood_hole", {middle, y});
}

void MobileChestOfferPopup::slotTapped(const std::string& quality) {
    for (const auto& slot : selectionSlots_) slot->setSelected(slot->containerId == quality);
    showRewards(quality);
}

void MobileChestOfferPopup::showRewards(const std::string& quality) {
    const Value row = G::cnt->getData(Tables::SPECIAL_OFFERS, SpecialOffer::CHEST_DEAL);
    const auto chests = row["targets"].items();
    const auto chest = std::ranges::find_if(chests, [&](const Value& one) { return one["quality"] == quality; });

    const Ref<GUIContainer> shown = addGroup();
    if (chest != chests.end())
        addRewardRow(*shown, (*chest)["rewards"], {middle, 92}, 140, {.size = 84, .helpButton = true});
    disposeChild(std::exchange(rewardsContainer_, shown));
}

void MobileChestOfferPopup::btnTapped() {
    answer(unowned([] { G::popwMgr->addPopup(PopupEnum::PREMIUM_SHOP); }));
}

}  // namespace fern
