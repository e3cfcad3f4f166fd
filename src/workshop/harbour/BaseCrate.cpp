/*
 * Draws one crate of a ship's order and, while it is chosen, its details with needs, rewards and
 * buttons. A ResourceModel tracks how much of the goods the player holds and calls update when
 * that changes. A tap on the load button ends in loadOnShip, which a derived class supplies,
 * either at once or after the missing goods are bought. item_ is the card's own copy of the
 * order's entry, and markAsLoaded changes it there. Members for the details are null while the
 * details are closed, so code that can run at any time checks them.
 */
#include "workshop/harbour/BaseCrate.h"

#include "buildings/harbour/TradingBuilding.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/packets/Multipacket.h"
#include "economy/Player.h"
#include "gui/dialogs/PriceQuestion.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "gui/windows/RewardPicture.h"
#include "shop/OutOfResourceUtil.h"
#include "shop/shortages/ResourceModel.h"
#include "shop/shortages/ResourceParts.h"
#include "workshop/harbour/HarbourPage.h"
#include "workshop/harbour/Squash.h"
#include "workshop/harbour/TradeRewards.h"

namespace fern {

namespace {

constexpr int rewardsText = 269;
constexpr int needsText = 7105;
constexpr int loadText = 7106;
constexpr PriceQuestion buyMissingQuestion{.titleText = 205, .text = 7179};

constexpr const char* chargeStat = "spent_buy_resource_harbour";

}  // namespace

BaseCrate::BaseCrate(const Ref<TradingBuilding>& harbour, const TradingItem& crate,
                     const Ref<GUIContainer>& detailsPlace, const char* plainBox)
    : harbour_(harbour), item_(crate), plainBox_(plainBox), model_(make<ResourceModel>(crate.id, crate.amount)),
      box_(add(make<GUIImage>())), detailsPlace_(detailsPlace) {
    containerId = crate.id;
    model_->updated.add(bind(this, &BaseCrate::update));
    box_->addListener("touchTap", bind(this, [this] { squash(*this); }));
}

BaseCrate::~BaseCrate() = default;

// Stands apart from the constructor because canBeFilled is virtual: during construction the call
// would reach the version of this class, which says yes to every crate.
void BaseCrate::created() {
    // For a loaded crate, asked tells whether a friend filled it, and so it is passed on as
    // byFriend.
    if (item_.loaded) return markAsLoaded(item_.asked);
    if (canBeFilled()) addFace();
    drawBox();
}

// The model goes before the tab, so that it no longer reports changes to a card being taken down.
void BaseCrate::dispose() {
    model_->destroy();
    MobileTab::dispose();
}

// --- The card

void BaseCrate::drawBox() { GUIAssets::drawImage(*box_, item_.asked ? LOADED_BY_FRIEND_ASSET_ID : plainBox_, true); }

void BaseCrate::addFace() {
    // Before the harbour is unlocked the card shows the goods without their amount, with the
    // picture in the middle instead of 13 higher.
    const bool showsAmount = harbour_->isUnlocked();
    face_ = addGroup();
    face_->setMouseEnabled(false);
    face_->addImage("paper_background");
    ResourceParts::addPicture(*face_, model_->imageUrl, {0, showsAmount ? -13.0 : 0.0}, 50);
    if (showsAmount) face_->addText("hint_2", {-34, 13, 68, 28}, "x" + std::to_string(item_.amount));
}

// Can be called with the details open or closed, hence the checks. From here on asked means that a
// friend filled the crate, which is what drawBox picks the box by.
void BaseCrate::markAsLoaded(bool byFriend) {
    item_.loaded = true;
    item_.asked = byFriend;
    if (buttons_) buttons_->setVisible(false);
    if (loadTick_) loadTick_->setVisible(true);
    // The tick is added and stored first, then the old goods are disposed of. A crate that never
    // had a face passes null.
    disposeChild(std::exchange(face_, addImage("thick_green_ipad")));
    face_->setMouseEnabled(false);
    drawBox();
}

// --- Its details

void BaseCrate::show() {
    MobileTab::show();
    container_->setMouseEnabled(false);
    container_->addImage("order_chosen");
    // All crates of the order share this place, so hide has to take out what is added here before
    // another crate's details can stand alone.
    details_ = detailsPlace_->addGroup();
    addStretched(*details_, "card", HarbourPage::details);
    addDescription();
    buttons_ = details_->addGroup();
    buttons_->setVisible(!item_.loaded);
    // A crate that cannot be filled gets neither buttons nor tick, so goldButton_, loadButton_ and
    // loadTick_ stay null even while its details are open.
    if (canBeFilled()) addButtons();
    // Comes last because it writes into the name text and the gold button made above.
    showHolding();
}

void BaseCrate::hide() {
    // A place that is being disposed of takes the details along.
    if (!detailsPlace_->isDisposed()) detailsPlace_->disposeChild(details_);
    // Null tells update and markAsLoaded that no details are open; otherwise they would write to
    // disposed objects.
    details_ = buttons_ = nullptr;
    goldButton_ = loadButton_ = nullptr;
    productName_ = nullptr;
    loadTick_ = nullptr;
    MobileTab::hide();
}

void BaseCrate::addDescription() {
    const TextOptions inLine{.vAlign = IText::MIDDLE, .multiline = false};
    details_->addText("ink_small", {-152, -254, 156, 34}, G::cnt->getLockit(needsText), inLine);
    addStretched(*details_, "inset", {-152, -216, 156, 150});
    ResourceParts::addPicture(*details_, model_->imageUrl, {-74, -141}, 110);
    ResourceParts::addHelpButton(*details_, item_.id, {-20, -192});

    details_->addText("ink_small", {12, -254, 144, 34}, G::cnt->getLockit(rewardsText), inLine);
    const Value rewards = TradeRewards::ofCrate(item_, harbour_->packageMultiplier());
    // Each reward takes a row 74 below the one before: the first at -178, the second at -104.
    for (int i = 0; i < int(rewards.size()); ++i) {
        const int y = -178 + 74 * i;
        details_->add(make<RewardPicture>(rewards[i], RewardLook{.size = 50, .amountStyle = {}}), {46, y});
        details_->addText("ink", {78, y - 20, 78, 40}, rewards[i]["amount"].toText(),
                          {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    }
    // Left empty here; showHolding fills in the name and amount, and does so again whenever the
    // holding changes.
    productName_ = details_->addText("ink", {-152, -54, 304, 44}, {}, inLine);
}

void BaseCrate::addButtons() {
    // Goods without a premium price cannot be bought by the piece, so they get no gold button, and
    // showHolding allows for that.
    if (harbour_->isUnlocked() && model_->resourcesPacket->getPriceInCurrency(GameEnum::PREMIUM) > 0)
        goldButton_ =
            buttons_->addButton("buy", "button_gold_ipad", {0, buyY, buttonScale}, " ", bind(this, &BaseCrate::buyOne));
    loadButton_ = buttons_->addButton("ok", "button_mobile_green_ipad", {0, loadY, buttonScale},
                                      G::cnt->getLockit(loadText), bind(this, &BaseCrate::onLoad));
    // This is decided as the details open. onLoad asks again, since the ship may stop taking cargo
    // while they are shown.
    loadButton_->setVisible(harbour_->takesCargo());
    loadTick_ = details_->addImage("thick_green_ipad", {0, askY, 1.5});
    loadTick_->setVisible(item_.loaded);
}

void BaseCrate::update() {
    // The model also reports while the details are closed, when there is no text to write to.
    if (details_) showHolding();
}

void BaseCrate::showHolding() {
    productName_->setText(model_->name + (harbour_->isUnlocked() ? " " + model_->getAmountRequiredText() : ""));
    if (!goldButton_ || item_.loaded) return;
    goldButton_->setVisible(!model_->meetsRequirements());
    goldButton_->setText(model_->getPieceLabel());
}

// --- Filling it

void BaseCrate::buyOne() { model_->buyMissing(true, "ship", chargeStat); }

// Made anew for each use, so that it holds what is missing at that moment: the price shown in the
// question and the later purchase each count again.
Ref<Multipacket> BaseCrate::cartOfMissing() const {
    const auto cart = make<Multipacket>();
    cart->orboChargeStat = chargeStat;
    cart->addPacket(model_->resourceData["code"].text(), model_->missing());
    return cart;
}

void BaseCrate::onLoad() {
    if (item_.loaded || !harbour_->takesCargo()) return;
    if (model_->meetsRequirements()) return loadOnShip();
    // Goods that have no price cannot be bought here, so the player is told they are short instead
    // of being asked to pay.
    if (!model_->hasPrice()) {
        G::popwMgr->addPopupOnTop(PopupEnum::OUT_OF_RESOURCE, {item_.id});
        return;
    }
    const PriceTag price = bind(this, [this](Value& cost) { cost = cartOfMissing()->getMultipacketCost(); });
    askWithPrice(price, bind(this, &BaseCrate::buyMissingAndLoad), buyMissingQuestion);
}

// While the player was being asked, goods may have come, a friend may have helped, or time may have run out.
void BaseCrate::buyMissingAndLoad() {
    if (item_.loaded || !harbour_->takesCargo()) return;
    if (model_->meetsRequirements()) return loadOnShip();

    const Ref<Multipacket> cart = cartOfMissing();
    // Too little premium currency ends the attempt: the harbour window closes before the offer to
    // get more opens, and nothing is bought.
    if (!G::player->hasEnoughResources(cart->getMultipacketCost())) {
        G::popwMgr->removePopup(PopupEnum::HARBOUR_SHIP_POPUP);
        return OutOfResourceUtil::getMoreResource(GameEnum::PREMIUM);
    }
    cart->buy(bind(this, [this] {
        // The bought goods are entered in the model before loading, because loadOnShip expects the
        // player to have all that the crate takes.
        model_->addBought(model_->missing());
        loadOnShip();
    }));
}

}  // namespace fern
