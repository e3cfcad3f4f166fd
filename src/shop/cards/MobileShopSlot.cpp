#include "shop/cards/MobileShopSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "economy/locks/UnlockManager.h"
#include "economy/packets/PacketsUtil.h"
#include "gui/dialogs/PriceQuestion.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "media/Clips.h"
#include "platform/base/Chance.h"
#include "platform/run/Tween.h"
#include "shop/BuyArea.h"
#include "shop/cards/SlotTextsCreator.h"
#include "shop/MapPicture.h"
#include "social/VisitManager.h"
#include "world/map/BuildingsUtil.h"

namespace fern {

namespace {

constexpr PriceQuestion unlockQuestion{.titleText = 7281, .text = 7282};

constexpr double longestStarDelay = 5;
constexpr double tagWidth = 66;

constexpr struct {
    const char* clip;
    Point place;
} stars[] = {
    {"fx_shining_star_blue", {60, 0}},
    {"fx_shining_star_blue", {-50, -90}},
    {"fx_shining_star_yellow", {100, 40}},
    {"fx_shining_star_yellow", {-10, -50}},
};

void twinkleSoon(const Ref<lumencore::Clip>& star) {
    star->callAfterLoad(bind(star, [clip = star.get()] {
        platform::Tween::delayedCall(Chance::next() * longestStarDelay,
                                     bind(clip, [clip] { clip->playAnimation("1"); }));
    }));
}

}  // namespace

MobileShopSlot::MobileShopSlot(std::string_view productId, std::string_view productTable, std::string_view imgFolder)
    : productTable_(productTable), imgFolder_(imgFolder) {
    containerId = productId;
}

MobileShopSlot::~MobileShopSlot() = default;

// --- Life

void MobileShopSlot::show() {
    hide();
    if (productData_.isNothing()) productData_ = G::cnt->getData(productTable_, containerId);
    setupGraphics();
}

void MobileShopSlot::hide() {
    removeAllChildren(true);
    img_ = nullptr;
    textsContainer_ = lockOverlay_ = nullptr;
    buyArea_ = nullptr;
}

// Its packets are only let go of: the store may still owe them an answer.
void MobileShopSlot::dispose() {
    hide();
    packet_ = nullptr;
    GUIContainer::dispose();
}

// --- The face

void MobileShopSlot::setupGraphics() {
    if (!packet_) packet_ = G::pcktUtil->getPacket(containerId, productData_["cost"].toText());
    if (locked_.isNothing()) locked_ = G::unlockMgr->isLocked(productData_);

    addPaper();
    addPicture();
    setupTexts();
    addName(G::cnt->getLockit(productData_["name_text_id"]), getCountText(), limitCheck());
    setupCard();
    setupStars();
}

bool MobileShopSlot::isPrecious() const { return packet_ && (costsPremium() || packet_->isIAP()); }

void MobileShopSlot::addPaper() {
    addStretched(*this, isPrecious() ? "card_violet" : "card", {-width_ / 2, -268, width_, 536});
}

// What will stand in the valley is shown there.
void MobileShopSlot::addPicture() {
    const Rectangle area = pictureArea();
    if (imgFolder_ == "thumbnails/") {
        addLandscape(*this, area, {.variety = int(containerId.size())});
        add(make<MapPicture>(productTable_, productData_, Rectangle{area.x + 24, area.y + 20, area.width - 48, 208}));
        return;
    }
    const Value& name = productData_["img"].isMissing() ? productData_["id"] : productData_["img"];
    addStretched(*this, "inset_violet", area);
    img_ = add(make<GUIImage>(), {0, -129, 1.5});
    GUIAssets::drawImage(*img_, imgFolder_ + name.toText(), true);
}

void MobileShopSlot::setupTexts() {
    if (!textsContainer_) textsContainer_ = addGroup();
    textsContainer_->removeAllChildren(true);
    SlotTextsCreator::createSlotTexts(
        *textsContainer_, productTable_, productData_,
        {.width = width_, .inset = isPrecious() ? "inset_violet" : "inset", .isOwned = isOwned()});
}

Ref<GUITextField> MobileShopSlot::addName(std::string_view name, std::string_view count, bool isAtLimit) {
    const double left = 20 - width_ / 2, width = width_ - 40;
    const TextOptions middle{.vAlign = IText::MIDDLE, .multiline = false};
    if (count.empty()) return addText("heading_small", {left, -2, width, 46}, name, middle);

    addText("heading_small", {left, -2, width - tagWidth - 6, 46}, name,
            {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    const double tag = left + width - tagWidth / 2;
    if (isAtLimit) return addText("info_pellorry", {tag - 33, 2, 66, 40}, count, middle);
    addImage("count_tag", {tag, 22});
    return addText("sign_small", {tag - 30, 6, 60, 30}, count, middle);
}

void MobileShopSlot::setupCard() {
    const bool isLocked = !locked_.isNothing();
    if (isLocked) addLockOverlay();
    BuyArea::Terms terms{.productId = containerId,
                         .price = packet_,
                         .priceSuffix = getPriceSuffix(),
                         .limitReached = limitCheck(),
                         .buy = bind(this, &MobileShopSlot::buy),
                         .unlock = bind(this, &MobileShopSlot::premiumUnlock),
                         .starPlace = {-104, -262},
                         .isPlaced = isPlacedOnMap(),
                         .width = buttonWidth()};
    buyArea_ = add(make<BuyArea>(std::move(terms), isLocked), BUTTON_PLACE);
}

void MobileShopSlot::addLockOverlay() {
    lockOverlay_ = addGroup();
    addStretched(*lockOverlay_, "paper_blend_ipad", pictureArea());
    lockOverlay_->addImage("padlock1_ipad", {0, -162, 0.62});
    lockOverlay_->addText("sign", {-136, -104, 272, 80}, LockitUtil::getLockText(locked_), {.vAlign = IText::MIDDLE});
}

void MobileShopSlot::setupStars() {
    if (!costsPremium()) return;
    for (const auto& star : stars) {
        const Ref<GUIContainer> holder = addGroup({star.place.x, star.place.y, 1.5});
        const Ref<lumencore::Clip> clip = Clips::make(star.clip);
        holder->setMouseEnabled(false);
        holder->node->addRenderable(clip);
        twinkleSoon(clip);
    }
}

bool MobileShopSlot::costsPremium() const { return packet_->getPriceInCurrency("premium") > 0; }

bool MobileShopSlot::limitCheck() const {
    return productData_["limit"].toInt() != 0 && G::bldgsUtil->hasThisWorldObject(containerId, false);
}

// --- Buying. What the store is paid for takes effect even when the card has left the shop by then.

void MobileShopSlot::buy() {
    if (!packet_) return;
    if (packet_->isIAP()) return buyPacket();
    if (packet_->canAfford(true)) completeTransaction();
}

void MobileShopSlot::buyPacket() {
    const Ref<Packet> packet = packet_;
    const Callback<> complete = unowned([card = Ref<MobileShopSlot>(this)] { card->completeTransaction(); });
    if (!isPlacedOnMap()) return packet->buy(complete);
    packet->buy(unowned([complete] { G::visitMgr->onceAtHome(complete); }));  // the store may answer during a visit
}

// It pays for no more than the right to buy.
void MobileShopSlot::premiumUnlock() {
    const Ref<Packet> present = BuyArea::findUnlockPacket(containerId);
    if (!present) return refreshLock();  // it has opened by itself meanwhile

    const Ref<Packet> packet = buyArea_ && buyArea_->unlockPacket() ? buyArea_->unlockPacket() : present;
    if (packet->isIAP()) return payUnlock(packet);
    askBeforePaying(packet->getCost(), bind(this, &MobileShopSlot::payUnlock, packet), unlockQuestion);
}

void MobileShopSlot::payUnlock(const Ref<Packet>& packet) {
    if (!BuyArea::findUnlockPacket(containerId)) return refreshLock();  // a new level came while the player was asked
    packet->orboChargeStat = getOrboUnlockStat();
    packet->buy(unowned([id = containerId, card = WeakRef<MobileShopSlot>(this)] {
        G::unlockMgr->premiumUnlocked(id);
        if (const auto living = card.lock()) living->refreshLock();
    }));
}

// A building that it needs may still be missing.
void MobileShopSlot::refreshLock() {
    locked_ = G::unlockMgr->isLocked(productData_);
    if (!buyArea_) return;
    if (!locked_.isNothing()) return show();
    disposeChild(std::exchange(lockOverlay_, nullptr));
    buyArea_->setLocked(false);
}

}  // namespace fern
