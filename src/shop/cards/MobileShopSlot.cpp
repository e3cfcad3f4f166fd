/*
 * Builds the card of one product and leads its purchase. show() reads the product's row and has
 * setupGraphics() get the packet and the lock before the parts, since paper, frame, stars and
 * button depend on them; hide() drops the parts but keeps row, packet and lock for the next
 * show(). The parts take their places from layout(), which follows from the size given to
 * setArea(). The button calls buy(), which leads to completeTransaction() of the kind, or
 * premiumUnlock(), which pays for the lock and then brings the card up to date through
 * refreshLock().
 */
#include "shop/cards/MobileShopSlot.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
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
constexpr double tallCard = 400, broadCard = 400;
constexpr double buttonHeight = 69, tagWidth = 66;

constexpr struct {
    const char* clip;
    Point place;  // in shares of the picture
} stars[] = {
    {"fx_shining_star_blue", {0.72, 0.78}},
    {"fx_shining_star_blue", {0.3, 0.24}},
    {"fx_shining_star_yellow", {0.84, 0.36}},
    {"fx_shining_star_yellow", {0.18, 0.62}},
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
    // A card that is already showing is built anew, not twice over; refreshLock() relies on it.
    hide();
    if (productData_.isNothing()) productData_ = G::cnt->getData(productTable_, containerId);
    setupGraphics();
}

// The members are cleared along with the children they point to: a null buyArea_ tells
// refreshLock() that the card shows nothing.
void MobileShopSlot::hide() {
    removeAllChildren(true);
    img_ = nullptr;
    countLabel_ = nullptr;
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
    // Nothing means open. An open card is asked about again at each show(), a locked one keeps its
    // answer until refreshLock().
    if (locked_.isNothing()) locked_ = G::unlockMgr->isLocked(productData_);

    addPaper();
    addPicture();
    if (!locked_.isNothing()) addLockOverlay();
    setupTexts();
    addName(G::cnt->getLockit(productData_["name_text_id"]));
    setupCard();
    setupStars();
}

bool MobileShopSlot::isPrecious() const { return packet_ && (costsPremium() || packet_->isIAP()); }

// The card's origin is not its corner: a size of 314 by 536 puts the corner at (-157, -268), so an
// area at (0, 0) moves the card to (157, 268). layout() reads size_, which must therefore be set
// first. Parts already shown keep their places until the next show().
void MobileShopSlot::setArea(const Rectangle& area) {
    size_ = {area.width, area.height};
    setPosition(area.x - layout().card.x, area.y - layout().card.y);
}

// All three forms begin the button at y = 183 and end it at 252, centred on x = 0, whatever the
// size; a higher card grows upwards from there.
MobileShopSlot::Layout MobileShopSlot::layout() const {
    constexpr double buttonFoot = 252;
    if (size_.y > tallCard) {
        // At 314 by 536 the inside is 282 wide, from y = -252 to 252: the frame ends at -6, the
        // name runs from -2 to 44, the facts from 48 to 172, and then comes the button.
        const Rectangle card{-size_.x / 2, buttonFoot + 16 - size_.y, size_.x, size_.y}, inside = card.grown(-16);
        return {.card = card,
                .frame = {inside.x, inside.y, inside.width, 246},
                .picture = {inside.x + 24, inside.y + 20, inside.width - 48, 208},
                .name = {inside.x + 4, inside.y + 250, inside.width - 8, 46},
                .facts = {inside.x, inside.y + 300, inside.width, 124},
                .button = {inside.x, buttonFoot - buttonHeight, inside.width, buttonHeight},
                .count = {inside.right() - 4 - tagWidth / 2, inside.y + 274}};
    }
    const double top = buttonFoot + 24 - size_.y, words = buttonFoot - buttonHeight - 8;
    if (size_.x > broadCard) {
        // Three margins of 12 take 36 of the width: at 500 the frame gets 225 and the words 239.
        // The words are centred on x = 0, so the frame lies wholly to the left.
        const double frameWidth = size_.x * 0.45, width = size_.x - frameWidth - 36, x = -width / 2;
        const Rectangle frame{x - 12 - frameWidth, top, frameWidth, buttonFoot - top};
        return {.card = {frame.x - 12, top - 12, size_.x, size_.y},
                .frame = frame,
                .picture = {frame.x + 16, frame.y + 48, frame.width - 32, frame.height - 68},
                .name = {x, top - 2, width, 44},
                .facts = {x, top + 46, width, words - top - 46},
                .button = {x, buttonFoot - buttonHeight, width, buttonHeight},
                .count = {frame.x + 42, frame.y + 28}};
    }
    // Here the facts lie inside the frame, near its foot. setupTexts() and setupCard() know this
    // form by that.
    const double width = size_.x - 24, x = -width / 2;
    const Rectangle frame{x, top + 40, width, words - top - 40};
    return {.card = {x - 12, top - 12, size_.x, size_.y},
            .frame = frame,
            .picture = {x, frame.y + 4, width, frame.height - 38},
            .name = {x, top - 4, width, 42},
            .facts = {x, frame.bottom() - 36, width, 34},
            .button = {x, buttonFoot - buttonHeight, width, buttonHeight},
            .count = {x + 42, frame.y + 28}};
}

Point MobileShopSlot::cornerPlace() const {
    const Rectangle frame = layout().frame;
    return {frame.right() - 38, frame.y + 38};
}

void MobileShopSlot::addPaper() { addStretched(*this, isPrecious() ? "card_violet" : "card", layout().card); }

// What will stand in the valley is shown there.
void MobileShopSlot::addPicture() {
    const Layout at = layout();
    if (imgFolder_ == "thumbnails/") {
        const bool hidesTrees = !getCountText().empty() && at.frame.contains(at.count.x, at.count.y);
        // The length of the id picks the variety, so a product keeps the same landscape each time
        // it is shown.
        addLandscape(*this, at.frame,
                     {.variety = int(containerId.size()), .trees = hidesTrees ? Trees::none : Trees::both});
        // img_ stays null on this path, so code that moves the picture needs a card with another
        // image folder.
        add(make<MapPicture>(productTable_, productData_, at.picture));
        return;
    }
    const Value& name = productData_["img"].isMissing() ? productData_["id"] : productData_["img"];
    const Point middle = at.picture.center();
    addStretched(*this, isPrecious() ? "inset_violet" : "inset", at.frame);
    img_ = add(make<GUIImage>(), {middle.x, middle.y, std::min(1.5, at.picture.height / 120)});
    GUIAssets::drawImage(*img_, imgFolder_ + name.toText(), true);
}

void MobileShopSlot::setupTexts() {
    if (!textsContainer_) textsContainer_ = addGroup();
    textsContainer_->removeAllChildren(true);
    const Layout at = layout();
    const bool isFramed = at.frame.contains(at.facts.x, at.facts.y);
    const std::string_view inset = isPrecious() ? "inset_violet" : "inset";
    SlotTextsCreator::createSlotTexts(*textsContainer_, productTable_, productData_,
                                      {.area = at.facts, .inset = isFramed ? "" : inset, .isOwned = isOwned()});
}

void MobileShopSlot::addName(std::string_view name) {
    const Layout at = layout();
    const std::string count = getCountText();
    const bool isBesidePicture = at.name.x > at.frame.right();
    // True in the tall form, where the tag shares the name's line: at a card width of 314, the
    // name's 274 units shrink by 72 to 202.
    const bool isBesideCount = !count.empty() && at.name.contains(at.count.x, at.count.y);
    Rectangle line = at.name;
    if (isBesideCount) line.width -= tagWidth + 6;
    addText("heading_small", line, name,
            {.hAlign = isBesidePicture || isBesideCount ? IText::LEFT : IText::CENTER,
             .vAlign = IText::MIDDLE,
             .multiline = false});
    if (count.empty()) return;

    const bool isAtLimit = !isOwned() && limitCheck();
    addImage(isAtLimit ? "count_tag_full" : "count_tag", at.count);
    countLabel_ = addText(isAtLimit ? "info_pellorry" : "sign_small", {at.count.x - 30, at.count.y - 16, 60, 30}, count,
                          {.vAlign = IText::MIDDLE, .multiline = false});
}

void MobileShopSlot::setupCard() {
    const Layout at = layout();
    const Point middle = at.button.center();
    const bool areFactsOnPicture = at.frame.contains(at.facts.x, at.facts.y);
    // starPlace is counted from the middle of the button, where the BuyArea stands. At 314 by 536
    // that middle is (0, 217.5), which gives (-104, -261.5). In the small form the star goes 22
    // higher, to clear the facts.
    BuyArea::Terms terms{
        .productId = containerId,
        .price = packet_,
        .priceSuffix = getPriceSuffix(),
        .limitReached = limitCheck(),
        .buy = bind(this, &MobileShopSlot::buy),
        .unlock = bind(this, &MobileShopSlot::premiumUnlock),
        .starPlace = {at.frame.x + 37 - middle.x, at.picture.bottom() - (areFactsOnPicture ? 42 : 20) - middle.y},
        .isPlaced = isPlacedOnMap(),
        .width = at.button.width};
    buyArea_ = add(make<BuyArea>(std::move(terms), !locked_.isNothing()), middle);
}

// A group of its own lets refreshLock() take the overlay away without building the card again.
void MobileShopSlot::addLockOverlay() {
    const Rectangle frame = layout().frame;
    const Point middle = frame.center();
    lockOverlay_ = addGroup();
    addStretched(*lockOverlay_, "paper_blend_ipad", frame);
    lockOverlay_->addImage("padlock1_ipad", {middle.x, middle.y - frame.height * 0.13, frame.height / 400});
    lockOverlay_->addText("sign", {frame.x + 8, middle.y + frame.height * 0.1, frame.width - 16, frame.height * 0.33},
                          LockitUtil::getLockText(locked_), {.vAlign = IText::MIDDLE});
}

void MobileShopSlot::setupStars() {
    if (!costsPremium()) return;
    const Rectangle picture = layout().picture;
    for (const auto& star : stars) {
        const Ref<GUIContainer> holder = addGroup({picture.x + picture.width * star.place.x,
                                                   picture.y + picture.height * star.place.y, picture.height / 140});
        const Ref<lumencore::Clip> clip = Clips::make(star.clip);
        holder->setMouseEnabled(false);
        holder->node->addRenderable(clip);
        twinkleSoon(clip);
    }
}

// From above, or beside a picture that has the name above it: it never covers what it points at.
void MobileShopSlot::addArrow() {
    const Layout at = layout();
    // Only the small form passes: in the broad one the name also starts higher than the frame, by
    // 2, but lies to its right.
    const bool isBelowName = at.name.y < at.frame.y && at.name.x < at.frame.right();
    const Point thing = at.picture.center();
    const Ref<GUIContainer> arrow = isBelowName ? addGroup({thing.x + 46, thing.y - 2, 0.5})
                                                : addGroup({at.frame.center().x, at.frame.y + 34, 0.55});
    arrow->setMouseEnabled(false);
    arrow->node->addRenderable(
        Clips::loopingEffect(isBelowName ? "fx_tutorial_arrow_corner" : std::string(GameEnum::ARROW_SHOW_PATH)));
}

bool MobileShopSlot::costsPremium() const { return packet_->getPriceInCurrency("premium") > 0; }

// A limit of 0 means none; otherwise the card is full once the product is found among the world's
// objects.
bool MobileShopSlot::limitCheck() const {
    return productData_["limit"].toInt() != 0 && G::bldgsUtil->hasThisWorldObject(containerId, false);
}

// --- Buying. What the store is paid for takes effect even when the card has left the shop by then.

void MobileShopSlot::buy() {
    if (!packet_) return;
    if (packet_->isIAP()) return buyPacket();
    // packet->buy() is not called on this path: completeTransaction() of the kind goes on from
    // here, for a decoration by starting its placement.
    if (packet_->canAfford(true)) completeTransaction();
}

void MobileShopSlot::buyPacket() {
    // Held apart from packet_, which dispose() may clear while the payment is under way.
    const Ref<Packet> packet = packet_;
    // The strong Ref keeps the card alive until the answer has come, since completing needs the
    // whole card; payUnlock() gets by with a weak one.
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
    askBeforePaying(priceTag(packet), bind(this, &MobileShopSlot::payUnlock, packet), unlockQuestion);
}

void MobileShopSlot::payUnlock(const Ref<Packet>& packet) {
    if (!BuyArea::findUnlockPacket(containerId)) return refreshLock();  // a new level came while the player was asked
    packet->orboChargeStat = getOrboUnlockStat();
    // The id is copied and the card held weakly, so the unlock is recorded even when the card is
    // gone. It must be recorded before refreshLock() asks for the lock again.
    packet->buy(unowned([id = containerId, card = WeakRef<MobileShopSlot>(this)] {
        G::unlockMgr->premiumUnlocked(id);
        if (const auto living = card.lock()) living->refreshLock();
    }));
}

// A building that it needs may still be missing.
void MobileShopSlot::refreshLock() {
    locked_ = G::unlockMgr->isLocked(productData_);
    // A hidden card just remembers the new lock and uses it at the next show().
    if (!buyArea_) return;
    if (!locked_.isNothing()) return show();
    disposeChild(std::exchange(lockOverlay_, nullptr));
    buyArea_->setLocked(false);
}

}  // namespace fern
