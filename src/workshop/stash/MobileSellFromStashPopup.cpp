/*
 * Lets the player choose an amount, takes the goods at once and pays when the coin's flight ends.
 * Slider and buttons all go through setAmount, which keeps the choice within what is held, and
 * placeKnob brings the slider back in line with it. A sale notes its price in goldDue_, which also
 * marks that the flight is under way. The end of the flight calls remove, and both remove and
 * destroy call payGold, which clears goldDue_ so that the gold is added only once.
 */
#include "workshop/stash/MobileSellFromStashPopup.h"

#include <algorithm>
#include <cmath>

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "economy/Stash.h"
#include "gui/controls/Finger.h"
#include "gui/controls/MobileOptionsSlider.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/MobileGUI.h"
#include "hud/top/MobileTopPanel.h"
#include "link/ClientToServer.h"
#include "media/Layers.h"
#include "platform/base/Numbers.h"
#include "platform/run/Timer.h"
#include "platform/run/Tween.h"
#include "platform/stage/InputEvents.h"
#include "publisher/OrboIntegration.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "shop/shortages/ResourceParts.h"
#include "social/Friends.h"

namespace fern {

using platform::Tween;

namespace {

constexpr int titleText = 4627;
constexpr int amountText = 4628;
constexpr int goldText = 4629;
constexpr int sellText = 328;

constexpr int tickMilliseconds = 20;
// At 20 ms a tick this is half a second of holding before the steps repeat, and then one step a
// tick.
constexpr int ticksBeforeRepeat = 25;

bool isOn(const GUIImage& button, Point place) {
    // The place must be in the coordinates of the button's parent; subtracting the button's
    // position makes it local to the button.
    return button.localBounds().value_or(Rectangle()).contains(place.x - button.x(), place.y - button.y());
}

int heldOf(const Value& row, const Ref<StashedObject>& holding) {
    return holding ? holding->count : G::player->getCharacteristic(row["id"].text());
}

}  // namespace

// Rows are shared, so the folder goes into a copy.
void MobileSellFromStashPopup::open(const Value& row, std::string_view folder,
                                    const Ref<StashedObject>& stashedObject) {
    Value ware = row.clone();
    ware.set("folder", folder);
    // create reads these back by index, so the order must stay row, count, holding; the holding is
    // null for a resource.
    G::popwMgr->addPopupOnTop(PopupEnum::SELL_FROM_STASH_POPUP, {ware, heldOf(row, stashedObject), stashedObject});
}

std::string MobileSellFromStashPopup::pictureOf(const Value& row, std::string_view folder) {
    // The img column wins if the row has one; a row with only the id "wood" gives "resources/wood"
    // for the folder "resources/".
    return std::string(folder) + row[row["img"].isMissing() ? "id" : "img"].toText();
}

Ref<MobilePopupWindow> MobileSellFromStashPopup::create(const Value& arguments) {
    // At least 1, to agree with the amount of 1 that the window starts with.
    return make<MobileSellFromStashPopup>(arguments[0], std::max(1, arguments[1].toInt()),
                                          arguments[2].as<StashedObject>());
}

MobileSellFromStashPopup::MobileSellFromStashPopup(Value row, int maxCount, const Ref<StashedObject>& stashedObject)
    : MobilePopupWindow({.fullscreen = false}), row_(std::move(row)), stashedObject_(stashedObject),
      maxCount_(maxCount), finger_(make<Finger>(*this)), repeatTimer_(make<platform::Timer>(tickMilliseconds)) {
    addStretched(*this, "board", {-360, -212, 720, 440});
    addText("heading", {-300, -190, 600, 60}, G::cnt->getLockit(titleText), {.vAlign = IText::MIDDLE});
    addAmounts();
    addControls();
    addButton("ok", "button_mobile_green_ipad", {0, 168, 0.97, 0.86}, G::cnt->getLockit(sellText),
              bind(this, [this] { payOnce([this] { return sell(); }); }));
    addCloseHint(*this, 234);
    keepCentered();

    listeners.onBackKey(bind(this, &MobilePopupWindow::handleClose));
    listeners.onScreenTap(bind(this, &MobileSellFromStashPopup::onScreenTap));
    listeners.on(G::stash->changed, bind(this, &MobileSellFromStashPopup::onHoldingChanged));
    listeners.on(G::player->statusChanged, bind(this, &MobileSellFromStashPopup::onHoldingChanged));
}

MobileSellFromStashPopup::~MobileSellFromStashPopup() = default;

void MobileSellFromStashPopup::addAmounts() {
    const TextOptions inLine{.vAlign = IText::MIDDLE, .multiline = false};
    for (const double left : {-326.0, 74.0}) {
        addStretched(*this, "card", {left, -120, 252, 146});
        addStretched(*this, "inset", {left + 14, -106, 116, 118});
    }
    addImage("arrow_gold", {0, -47});
    ResourceParts::addPicture(*this, pictureOf(row_, row_["folder"].text()), {-254, -47}, 92);
    addText("ink_small", {-194, -98, 116, 34}, G::cnt->getLockit(amountText), inLine);
    amountText_ = addText("ink", {-194, -56, 116, 44}, "1", inLine);
    addText("ink_small", {206, -98, 116, 34}, G::cnt->getLockit(goldText), inLine);
    goldText_ = addText("ink", {206, -56, 116, 44}, std::to_string(priceOf(1)), inLine);
    goldIcon_ = add(make<GUIImage>(), {146, -47, 0.8});
    GUIAssets::drawImage(*goldIcon_, "resources/gold", true);
}

// The finger is followed everywhere, so that one that slides off its button still lets go of it.
void MobileSellFromStashPopup::addControls() {
    slider_ = add(make<MobileOptionsSlider>(bind(this, &MobileSellFromStashPopup::onSliderMoved), true, 0, maxCount_),
                  {-189, 62});
    minus_ = addImage("button_minus", {-278, 76});
    plus_ = addImage("button_plus", {278, 76});
    listeners.on(finger_->pressed, bind(this, &MobileSellFromStashPopup::onPressed));
    listeners.on(finger_->released, bind(this, &MobileSellFromStashPopup::onReleased));
    listeners.on(repeatTimer_->ticked, bind(this, &MobileSellFromStashPopup::onTick));
}

void MobileSellFromStashPopup::onScreenTap(platform::TouchEvent& tap) {
    if (!node->getHitNode(tap.stageX, tap.stageY)) handleClose();
}

// --- Choosing the amount

int MobileSellFromStashPopup::priceOf(int amount) const {
    // The product is taken in 64 bits, since 50,000 things at 50,000 each make 2,500,000,000, more
    // than a 32-bit int holds.
    return cutToInt(std::int64_t(row_["sell_price"].toInt()) * amount);
}

void MobileSellFromStashPopup::setAmount(int amount) {
    // Zero is a permitted choice, which sell treats as closing. The clamp needs maxCount_ not to
    // be negative.
    sellAmount_ = std::clamp(amount, 0, maxCount_);
    amountText_->setText(std::to_string(sellAmount_) + " / " + std::to_string(maxCount_));
    goldText_->setText(std::to_string(priceOf(sellAmount_)));
}

// Only a drag chooses: the slider also reports when its pictures have come, and when it is let go of.
void MobileSellFromStashPopup::onSliderMoved(double percent, bool isDragged) {
    // With 7 held, a drag to 50 percent is 3.5 and rounds to 4. The first report after the drag
    // then moves the knob to 57.1 percent, where 4 of 7 belongs.
    if (isDragged)
        setAmount(int(std::round(maxCount_ * percent / 100)));
    else if (wasDragged_)
        placeKnob();
    wasDragged_ = isDragged;
}

// The divisor is at least 1 because the holding can fall to 0 while the window is open.
void MobileSellFromStashPopup::placeKnob() { slider_->setSliderPercent(100.0 * sellAmount_ / std::max(1, maxCount_)); }

// Work that was queued uses some of it, and drops bring more.
void MobileSellFromStashPopup::onHoldingChanged() {
    const int held = heldOf(row_, stashedObject_);
    // The exchange stores the new count and yields the old one, so a signal that leaves this
    // holding unchanged ends here. If 10 fall to 6 while 8 are chosen, setAmount lowers the choice
    // to 6.
    if (goldDue_ || held == std::exchange(maxCount_, held)) return;
    slider_->setSteps(maxCount_);
    setAmount(sellAmount_);
    placeKnob();
}

void MobileSellFromStashPopup::onPressed(Point place) {
    repeatTimer_->reset();
    // The two tests subtract to 1 on the plus, -1 on the minus and 0 elsewhere. Only a press on a
    // button starts the timer, so a running timer tells onReleased that one was held.
    heldStep_ = isOn(*plus_, place) - isOn(*minus_, place);
    if (heldStep_ == 0) return;
    finger_->follow();
    repeatTimer_->start();
}

void MobileSellFromStashPopup::onTick() {
    if (repeatTimer_->currentCount() > ticksBeforeRepeat) step();
}

void MobileSellFromStashPopup::onReleased() {
    if (!repeatTimer_->isRunning()) return;
    // A short press has not stepped yet, so letting go makes its single step: after 200 ms the
    // count is about 10. After a longer hold onTick has already stepped, and the release adds
    // nothing.
    if (repeatTimer_->currentCount() <= ticksBeforeRepeat) step();
    repeatTimer_->reset();
}

void MobileSellFromStashPopup::step() {
    setAmount(sellAmount_ + heldStep_);
    placeKnob();
}

// --- Selling

bool MobileSellFromStashPopup::sell() {
    repeatTimer_->reset();
    const std::string id = row_["id"].toText();
    // The holding is read afresh, so no more is sold than is there at this moment.
    const int amount = std::min(sellAmount_, heldOf(row_, stashedObject_));
    if (amount == 0) {
        closeWhenStanding();
        return true;
    }

    // This must be set before the goods are taken: their signals reach onHoldingChanged, which
    // leaves the slider and amount alone once gold is due.
    goldDue_ = priceOf(amount);
    if (stashedObject_) {
        G::c2s->sellFromStash(stashedObject_->stashDataObject(), amount);
        stashedObject_->addToCount(-amount);
        if (stashedObject_->basicStashType == Tables::STASH_BUILDINGS) Friends::freeEmployees(id);
    } else {
        G::c2s->sellCharacteristic(id, amount);
        G::player->add(id, -amount);
    }
    flyGold();
    G::questReqDispatcher->update(QuestRequirementType::SELL_FROM_STASH, id, amount);
    return true;
}

void MobileSellFromStashPopup::flyGold() {
    const double scale = getPopupScale();
    const Point counter = G::gui->topPanel->getGoldCoords();
    // Position and scale are converted while the coin is still inside the window, so that it
    // doesn't jump when it moves to the top bar's layer. In a window scaled by 0.5 its 0.8 becomes
    // 0.4.
    goldIcon_->setPosition(goldIcon_->derivedX(), goldIcon_->derivedY());
    goldIcon_->setScale(goldIcon_->scaleX() * scale);
    goldIcon_->setMouseEnabled(false);
    removeChild(goldIcon_);
    G::layers->topBarLayer->addChild(goldIcon_->node);

    // The coin swells for 0.25 s, then shrinks towards the counter for 0.35 s; removal follows and
    // brings the payment.
    const auto flight = platform::Timeline::create({.onComplete = bind(this, &MobileSellFromStashPopup::remove)});
    flight->append(Tween::to(goldIcon_, 0.25, {{"scale", 1.3 * scale}}));
    flight->append(Tween::to(goldIcon_, 0.35, {{"scale", 0.1 * scale}, {"x", counter.x - 10}, {"y", counter.y - 10}}));
}

// When the coin lands, or earlier if the game itself closes the window.
void MobileSellFromStashPopup::payGold() {
    const std::optional<int> gold = std::exchange(goldDue_, std::nullopt);
    // This tests whether a sale is pending, not its worth, so a price of 0 still clears the coin
    // away.
    if (!gold) return;
    // The flight may still be running, so its tweens end before the coin is disposed of. The coin
    // hangs in the top bar's layer by now and has to be detached from there.
    Tween::killOf(goldIcon_.get());
    goldIcon_->node->detachFromParent();
    goldIcon_->dispose();
    G::player->add(GameEnum::GOLD, *gold);
    // The balance is read after the gold is added, so the report carries the new total.
    G::orboIntegration->report("ce_resource_change",
                               {GameEnum::GOLD, *gold, G::player->getCharacteristic(GameEnum::GOLD), "earned_sell"});
}

void MobileSellFromStashPopup::remove() {
    if (isRemoved()) return;
    MobilePopupWindow::remove();
    repeatTimer_->reset();
    payGold();
}

void MobileSellFromStashPopup::destroy() {
    // Destruction may come without remove, so the payment is made here too, while the window's
    // members are still intact.
    payGold();
    MobilePopupWindow::destroy();
}

}  // namespace fern
