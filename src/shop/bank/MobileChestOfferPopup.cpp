/*
 * Shows three chests in a column and, beside them, the rewards of the selected one. A tap on a
 * chest goes through `slotTapped`, which moves the selection and has `showRewards` build a new row
 * in place of the old. The constructor makes the first selection by the same path, so nothing is
 * shown twice in different ways. The rewards are read from the chest deal's row in the special
 * offers table, matched by quality.
 */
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

// The first argument is the quality to open at, gold when it is left out; the second says whether
// the window lies on top of the bank, in which case it gets no OK button.
Ref<MobilePopupWindow> MobileChestOfferPopup::create(const Value& arguments) {
    return make<MobileChestOfferPopup>(arguments[0].isNothing() ? "gold" : arguments[0].toText(),
                                       arguments[1].isTrue());
}

MobileChestOfferPopup::MobileChestOfferPopup(const std::string& openAtChest, bool isOnTop)
    : MobilePopupWindow({.fullscreen = false}) {
    keepCentered();
    addBoard();
    addText("heading", {middle - 230, -246, 460, 60}, G::cnt->getLockit(titleText), {.vAlign = IText::MIDDLE});
    addText("ink_small", {middle - 230, -182, 460, 92}, G::cnt->getLockit(descriptionText), {.vAlign = IText::MIDDLE});
    addText("ink_small", {middle - 230, -74, 460, 34}, G::cnt->getLockit(rewardsText), {.vAlign = IText::MIDDLE});
    if (!isOnTop)
        addButton("ok", "button_mobile_green_ipad", {middle, 208, 1, 0.86}, G::cnt->getLockit(okText),
                  bind(this, &MobileChestOfferPopup::btnTapped));
    add(make<GUIXButton>("mobile", bind(this, &MobilePopupWindow::handleClose)), {358, -266});
    setOffset(0, 24);

    int y = -136;
    for (const std::string quality : {"gold", "silver", "bronze"}) {
        const Callback<> tapped = bind(this, &MobileChestOfferPopup::slotTapped, quality);
        selectionSlots_.push_back(add(make<ChestSelectionSlot>(quality, tapped), {-250, y}));
        y += 160;
    }
    // Must come after the loop, because it selects among the slots made there.
    slotTapped(openAtChest);
}

MobileChestOfferPopup::~MobileChestOfferPopup() = default;

void MobileChestOfferPopup::addBoard() {
    addStretched(*this, "board", {-372, -280, 744, 560});
    addStretched(*this, "inset", {middle - 234, -84, 468, 234});
}

void MobileChestOfferPopup::slotTapped(const std::string& quality) {
    for (const auto& slot : selectionSlots_) slot->setSelected(slot->containerId == quality);
    showRewards(quality);
}

// A quality without an entry in `targets` still swaps in an empty group, so the rewards of the
// chest before it do not linger.
void MobileChestOfferPopup::showRewards(const std::string& quality) {
    const Value row = G::cnt->getData(Tables::SPECIAL_OFFERS, SpecialOffer::CHEST_DEAL);
    const auto chests = row["targets"].items();
    const auto chest = std::ranges::find_if(chests, [&](const Value& one) { return one["quality"] == quality; });

    constexpr double width = 460, pitch = 148;
    const Ref<GUIContainer> shown = addGroup({middle, 44});
    if (chest != chests.end()) {
        const Value& rewards = (*chest)["rewards"];
        addRewardRow(*shown, rewards, {}, pitch, {.size = 92, .helpButton = true});
        // Fits the row into 460: three rewards at a pitch of 148 take 444 and keep scale 1, four
        // take 592 and shrink to about 0.78.
        shown->setScale(std::min(1.0, width / pitch / double(rewards.size())));
    }
    // The member takes the new row and hands out the old one for disposal; on the first call the
    // old one is null.
    disposeChild(std::exchange(rewardsContainer_, shown));
}

void MobileChestOfferPopup::btnTapped() {
    // The callback captures nothing, so it does not depend on this window still being there when
    // it runs.
    answer(unowned([] { G::popwMgr->addPopup(PopupEnum::PREMIUM_SHOP); }));
}

}  // namespace fern
