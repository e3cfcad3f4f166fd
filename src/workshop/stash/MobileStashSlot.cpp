/*
 * Builds the card of one holding, with a button that takes it out and, where it has a price, a
 * corner button that sells it. The name, the label and the way of taking out are virtual, so other
 * kinds of card can replace them and keep the rest. Changes of the stash go to showCount, which
 * renews the number without rebuilding the card.
 */
#include "workshop/stash/MobileStashSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Stash.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "link/ClientToServer.h"
#include "social/VisitManager.h"
#include "workshop/stash/MobileSellFromStashPopup.h"
#include "world/placement/FromStashPlacement.h"

namespace fern {

namespace {
constexpr int placeText = 103;
}  // namespace

MobileStashSlot::MobileStashSlot(const Ref<StashedObject>& stashedObject, std::string_view table,
                                 std::string_view imgFolder)
    : MobileShopSlot(stashedObject->objectId, table, imgFolder), stashedObject_(stashedObject) {
    // Bound before setupGraphics has run, so showCount must cope with a label that does not exist
    // yet.
    G::stash->changed.add(bind(this, &MobileStashSlot::showCount));
}

MobileStashSlot::~MobileStashSlot() = default;

void MobileStashSlot::setupGraphics() {
    addPaper();
    addPicture();
    setupTexts();
    addName(getProductName());
    const auto take = addButton("ok", "button_mobile_green_ipad", buttonPlace(layout().button), getButtonLabel(),
                                bind(this, &MobileStashSlot::takeFromStash));
    // Only taking out is blocked during a visit; the sell button below does not depend on it.
    if (G::visitMgr->isAway()) take->disable();
    // A price that is zero or absent from the content leaves the card without a way to sell.
    if (productData_["sell_price"].toInt() > 0)
        addImage("button_stash_sell", cornerPlace())
            ->addListener("touchTap", bind(this, &MobileStashSlot::showSellPopup));
}

std::string MobileStashSlot::getProductName() const { return G::cnt->getLockit(productData_["name_text_id"]); }

std::string MobileStashSlot::getButtonLabel() const { return G::cnt->getLockit(placeText); }

std::string MobileStashSlot::getCountText() const { return "x" + std::to_string(stashedObject_->count); }

void MobileStashSlot::showCount() {
    if (countLabel_) countLabel_->setText(getCountText());
}

// --- Taking out

void MobileStashSlot::takeFromStash() {
    // The placement begins at once, without waiting for an answer; the server is told only the
    // object id.
    FromStashPlacement::begin(stashedObject_);
    G::c2s->takeFromStash(stashedObject_->objectId);
}

void MobileStashSlot::showSellPopup() { MobileSellFromStashPopup::open(productData_, imgFolder_, stashedObject_); }

}  // namespace fern
