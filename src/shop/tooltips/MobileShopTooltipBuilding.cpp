#include "shop/tooltips/MobileShopTooltipBuilding.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/CostUtil.h"
#include "economy/locks/UnlockManager.h"
#include "economy/packets/PacketsUtil.h"
#include "economy/RewardUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "media/Clips.h"
#include "platform/stage/Stage.h"
#include "shop/BuyArea.h"
#include "shop/cards/MobileBuildingShopSlot.h"
#include "world/effects/AnimationFx.h"

namespace fern {

namespace {

constexpr int bringsText = 42;
constexpr int upkeepText = 2016;
constexpr int closeHintText = 3564;
constexpr int chancesText = 6240;
constexpr int completionText = 6241;
constexpr int rewardsText = 6242;
constexpr int nothingNeededText = 6697;

constexpr Point buildingFoot{-73, 330};
constexpr double widestClip = 250;

}  // namespace

MobileShopTooltipBuilding::MobileShopTooltipBuilding(const Value& arguments)
    : objectData_(G::cnt->getData(Tables::BUILDINGS, arguments[0])), buyCallback_(callbackOf<>(arguments[1])),
      unlockCallback_(callbackOf<>(arguments[2])) {}

MobileShopTooltipBuilding::~MobileShopTooltipBuilding() = default;

void MobileShopTooltipBuilding::created() {
    MobilePopupWindow::created();
    center();
    addStretched(*this, "shop_tooltip_paper", {-488, -316, 976, 624});
    addText("tooltip_close", {-80, 250, 514, 34}, G::cnt->getLockit(closeHintText));
    addImage("big_wood_hole", {244, -20, 1, 1, 90});
    content_ = addGroup({-222, -290});
    content_->addText("tooltip_info", {0, 0, 455, 46}, G::cnt->getLockit(objectData_["name_text_id"]));
    setupLeftContent();
    setupMiddleContent();
    setupRightContent();
    setupBuyButton();

    listeners.onScreenTap(bind(this, &MobileShopTooltipBuilding::handleTap));
    listeners.onBackKey(bind(this, &MobileShopTooltipBuilding::handleClose));
}

void MobileShopTooltipBuilding::dispose() {
    if (effects_) effects_->disable();
    MobilePopupWindow::dispose();
}

// --- The building

void MobileShopTooltipBuilding::setupLeftContent() {
    content_->addImage("grass_ground_ipad", {buildingFoot.x, buildingFoot.y - 45, 1.25, 1.4});
    content_->addImage("grass_stand", {buildingFoot.x, buildingFoot.y - 50, 1.1, 1.5});
    building_ = content_->addGroup(buildingFoot);
    clip_ = Clips::make(objectData_["symbol_id"].toText());
    building_->node->addRenderable(clip_);
    guarded([&] { clip_->playAnimation("work"); });
    effects_ = make<AnimationFx>();
    effects_->setParent(building_->node, clip_);
    effects_->enable();
    clip_->callAfterLoad(bind(this, &MobileShopTooltipBuilding::fitClip));
}

void MobileShopTooltipBuilding::fitClip() {
    if (isDisposed()) return;
    const lumencore::Bounds bounds = clip_->getBounds();
    const double scale = bounds.width() > widestClip ? widestClip / bounds.width() : 1;
    building_->setScale(scale);
    building_->setPosition(buildingFoot.x - (bounds.left + bounds.right) * scale / 2,
                           buildingFoot.y - bounds.bottom * scale);
}

// --- What it brings

void MobileShopTooltipBuilding::addHeading(int textId, int y, int height) {
    content_->addText("hint", {LEFT, y, 305, height}, G::cnt->getLockit(textId), {.hAlign = IText::LEFT});
}

void MobileShopTooltipBuilding::addBrings(std::string_view name, int y) {
    content_->addText("hint", {LEFT, y, 118, 34}, G::cnt->getLockit(bringsText), {.hAlign = IText::LEFT});
    content_->addText("hint_blue", {267, y, 164, 34}, name, {.hAlign = IText::LEFT});
}

void MobileShopTooltipBuilding::addPicture(std::string_view path, Point place, int side) {
    const Ref<GUIImage> picture = content_->add(make<GUIImage>(), {place.x + side / 2, place.y + side / 2});
    GUIAssets::drawImage(*picture, path, true);
    picture->setMaxSize(side, side);
}

void MobileShopTooltipBuilding::addResource(std::string_view id, Point place, int amount) {
    addPicture("resources/" + G::cnt->getData(Tables::RESOURCES, id)["img"].toText(), place);
    if (amount > 0)
        content_->addText("hint_2", {place.x + 58, place.y + 10, 70, 34}, std::to_string(amount),
                          {.hAlign = IText::LEFT});
}

void MobileShopTooltipBuilding::addUpkeepAndRewards(std::string_view resourceId, int amount, const Value& rewards,
                                                    int y) {
    addHeading(upkeepText, y);
    addResource(resourceId, {LEFT, y + 38.0}, amount);
    addHeading(rewardsText, y + 2 * LINE + 20);
    setupRewards(rewards, y + 3 * LINE + 13);
}

void MobileShopTooltipBuilding::setupRewards(const Value& rewards, int startY) {
    Value fixed = Value::list();
    std::vector<std::string> fixedTypes{"gold", "energy"}, chanceTypes;
    for (const Value& reward : rewards.items()) {
        const bool isFixed = reward["chance"].isMissing() && reward["frequency"].isMissing();
        if (isFixed) fixed.push(reward);
        std::vector<std::string>& types = isFixed ? fixedTypes : chanceTypes;
        if (std::ranges::find(types, reward["type"].text()) == types.end()) types.push_back(reward["type"].toText());
    }

    double x = LEFT;
    for (const std::string& type : fixedTypes) {
        if (!RewardUtil::hasCurrency(fixed, type)) continue;
        addResource(type, {x, double(startY)}, RewardUtil::getSelectedRewardAmount(type, fixed));
        x += 110;
    }

    if (chanceTypes.empty()) return;
    addHeading(chancesText, x == LEFT ? startY : startY + 65);
    const double top = x == LEFT ? startY + 38 : startY + 103;
    for (std::size_t i = 0; i < chanceTypes.size(); ++i)
        addResource(chanceTypes[i], {LEFT + 60 * double(i % 5), top + 60 * double(i / 5)});
}

// --- What finishing it costs

void MobileShopTooltipBuilding::setupRightContent() {
    content_->addText("hint", {480, TOP, 200, 66}, G::cnt->getLockit(completionText));
    const Value& cost = objectData_["completition_cost"];
    if (cost.size() == 0) {
        content_->addText("hint_2", {505, 160, 150, 100}, G::cnt->getLockit(nothingNeededText));
    } else if (cost[0] == "friend") {
        addPicture("default_friend_img", {512, 150}, 70);
        content_->addText("hint_2", {590, 168, 80, 34}, "x" + std::to_string(cost.size() - 1), {.hAlign = IText::LEFT});
    } else {
        const Value merged = CostUtil::merged(cost);
        double y = 140;
        for (const Value& pair : merged.items()) {
            addResource(pair[0].text(), {532, y}, pair[1].toInt());
            y += 60;
        }
    }
}

// --- Buying

void MobileShopTooltipBuilding::setupBuyButton() {
    const std::string id = objectData_["id"].toText();
    const Ref<Packet> price = G::pcktUtil->getPacket(id, objectData_["cost"].toText());
    BuyArea::Terms terms{.productId = id,
                         .price = price,
                         .priceSuffix = MobileBuildingShopSlot::houseSlotLabel(*price),
                         .limitReached = MobileBuildingShopSlot::isAtLimit(objectData_),
                         .buy = bind(this, &MobileShopTooltipBuilding::onBuy),
                         .unlock = bind(this, &MobileShopTooltipBuilding::onPremiumUnlock),
                         .starPlace = {135, -40}};
    buyArea_ = add(make<BuyArea>(std::move(terms), G::unlockMgr->isLocked(objectData_).isObject()), {-300, 235});
}

void MobileShopTooltipBuilding::handleTap(platform::TouchEvent& tap) {
    if (!buyArea_->hasButtonAt(tap.stageX, tap.stageY)) handleClose();
}

void MobileShopTooltipBuilding::onBuy() {
    G::popwMgr->removeCurrentPopup();
    G::popwMgr->removePopup(PopupEnum::SHOP_POPUP);
    buyCallback_();
}

// The buy button comes only when the lock has really gone, which at the store takes a while.
void MobileShopTooltipBuilding::onPremiumUnlock() {
    if (!buyArea_->unlockPacket()->canAfford()) G::popwMgr->removePopup(PopupEnum::SHOP_POPUP);
    unlockCallback_();
    refreshLock();
    listeners.on(G::unlockMgr->unlocksChanged, bind(this, &MobileShopTooltipBuilding::refreshLock));
}

void MobileShopTooltipBuilding::refreshLock() { buyArea_->setLocked(G::unlockMgr->isLocked(objectData_).isObject()); }

}  // namespace fern
