/*
 * Shows a ship's order as a grid of crates with a countdown, and for the owner also the shipment's
 * pay and a paid way to hurry the ship. show waits for the list of crates if need be, and then
 * setupGraphics builds everything from it. hide undoes this and drops any pending wait, but keeps
 * selectedIndex_, so the same crate is chosen after a rebuild. Two timers run on the tab, told
 * apart by id: one for the countdown and one that renews the price of hurrying.
 */
#include "workshop/harbour/MobileHarbourOrderTab.h"

#include <algorithm>

#include "buildings/harbour/TradingBuilding.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "economy/CostUtil.h"
#include "economy/Player.h"
#include "gui/controls/MobileRadioButtonGroup.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "platform/base/Numbers.h"
#include "social/VisitManager.h"
#include "workshop/harbour/FriendCrate.h"
#include "workshop/harbour/PlayerCrate.h"
#include "workshop/harbour/ShipmentCompletionComponent.h"
#include "world/GameState.h"

namespace fern {

namespace {

constexpr int hurryText = 381;
constexpr int captionText = 7081;
constexpr int leavesInText = 7082;
constexpr int chooseCrateText = 7084;
constexpr int arrivesInText = 7085;
constexpr int bookmarkText = 7210;

constexpr int SPEED_UP_REFRESH_TIMEOUT = 1;
constexpr int cratesInRow = 4, fewestRows = 2;
constexpr Point crateRoom{124, 131};  // of each, with its distance to the next
constexpr double largestCrate = 1.3;
constexpr double headingHeight = 54;
constexpr double widePage = 800, shipWidth = 274, shipHeight = 152;

bool isVisiting() { return G::stateMgr->isInFriendMode(); }
// Negative once the time has passed; getTime raises that to zero for the countdown.
int secondsUntil(std::int64_t time) { return cutToInt(time - G::timeMgr->getCurrentTime()); }

}  // namespace

MobileHarbourOrderTab::MobileHarbourOrderTab(const Ref<TradingBuilding>& harbour, const HarbourPage& page)
    : harbour_(harbour), page_(page) {
    // A visitor sees no bookmarks, so the tab needs no label there.
    if (!isVisiting()) setLabel("dock_main", bookmarkText);
}

MobileHarbourOrderTab::~MobileHarbourOrderTab() = default;

void MobileHarbourOrderTab::show() {
    LabelledTab::show();
    if (isVisiting()) {
        harbour_->getListLoadedByFriend(G::visitMgr->visiteeId);
        // A visitor's crates need the list of what was already loaded, which addCrates uses to
        // tick them, so the building waits for that answer.
        harbour_->onItemsListLoadedByFriend.addOnce(bind(this, &MobileHarbourOrderTab::setupGraphics));
    } else if (!harbour_->isItemsListLoaded()) {
        harbour_->onItemListLoaded.addOnce(bind(this, &MobileHarbourOrderTab::setupOwnGraphics));
    } else {
        setupOwnGraphics();
    }
}

void MobileHarbourOrderTab::hide() {
    G::timerMgr->remove(this);
    // If the tab closes before the list has come, a late answer would otherwise build crates in a
    // hidden tab.
    harbour_->onItemListLoaded.remove(bind(this, &MobileHarbourOrderTab::setupOwnGraphics));
    harbour_->onItemsListLoadedByFriend.remove(bind(this, &MobileHarbourOrderTab::setupGraphics));
    if (const auto crates = std::exchange(crates_, nullptr)) crates->dispose();
    LabelledTab::hide();
    // These belong to what the tab showed. Null keeps later calls from using them, and the next
    // setup makes new ones.
    timeText_ = nullptr;
    invitation_ = nullptr;
    speedUpButton_ = nullptr;
    completion_ = nullptr;
}

void MobileHarbourOrderTab::setupGraphics(const Value& loadedList) {
    // Has to be read before canSpeedUpTrader is asked below, since that looks for the cost in this
    // row.
    speedUpRow_ = G::cnt->getData(Tables::STATE_CHANGE, "complete_work", {"target_state"});
    // A negative index means that no crate has been chosen yet.
    if (selectedIndex_ < 0) addInvitation();

    // What the shipment pays stands below the crates, on a wide page beside them.
    Rectangle crates = page_.main, ship = page_.main;
    // A main area 900 wide gives the shipment 274 at the right and leaves 900 - 274 - 14 = 612 for
    // the crates. On a narrow page the shipment takes 152 of the height of 536 at the bottom, and
    // the crates keep 370.
    if (page_.main.width > widePage) {
        ship.width = shipWidth;
        ship.x = page_.main.right() - shipWidth;
        crates.width -= shipWidth + HarbourPage::gap;
    } else {
        ship.height = shipHeight;
        ship.y = page_.main.bottom() - shipHeight;
        crates.height -= shipHeight + HarbourPage::gap;
    }
    addHeading(crates);
    // A visitor gets no shipment panel, so the crates may use its room as well.
    addCrates(isVisiting() ? page_.main : crates, loadedList);
    if (!isVisiting()) {
        // Decided once, so that the panel and the button agree on whether there is an offer.
        const bool isHurried = canSpeedUpTrader();
        completion_ = container_->add(make<ShipmentCompletionComponent>(harbour_, ship, isHurried));
        if (isHurried) offerSpeedUp(ShipmentCompletionComponent::hurryPlaceIn(ship));
    }
    // Runs for the seconds left: onTimerUpdate rewrites the text as they pass, and onTimerFinish
    // disables the shipment panel at the end.
    G::timerMgr->addObject(this, getTime(), TIME_ID);
}

// Before a crate is tapped, the fisher asks for one.
void MobileHarbourOrderTab::addInvitation() {
    const Rectangle& scene = page_.scene;
    invitation_ = container_->addGroup();
    invitation_->addImage("harbour_bubble", {scene.x + 232, scene.y + 372});
    invitation_->addText("ink_small", {scene.x + 158, scene.y + 340, 160, 62}, G::cnt->getLockit(chooseCrateText),
                         {.vAlign = IText::MIDDLE});
}

void MobileHarbourOrderTab::addHeading(const Rectangle& area) {
    // The time gets the last 204 of the width. The caption ends 44 before it, which leaves room
    // for the clock between them.
    const double middle = area.y + headingHeight / 2 - 10, time = area.right() - 204;
    container_->addText("heading", {area.x, middle - 27, time - 44 - area.x, 54}, G::cnt->getLockit(captionText),
                        {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    container_->addImage("clock", {time - 26, middle});
    timeText_ = container_->addText("ink_small", {time, middle - 20, 204, 40}, {},
                                    {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    // Fills the text at once instead of leaving it empty until the timer's first update.
    showTime(getTime());
}

// --- Crates

// As large as they fit, with equal distances.
void MobileHarbourOrderTab::addCrates(const Rectangle& area, const Value& loadedList) {
    const std::vector<TradingItem>& items = harbour_->getItemsList();
    const double height = area.height - headingHeight;
    // Adding three before the whole-number division rounds up: 9 crates make 12 / 4 = 3 rows.
    // Three crates would make one row, but two are always reckoned, so a short order does not get
    // oversized crates.
    const double rows = std::max(fewestRows, int(items.size() + cratesInRow - 1) / cratesInRow);
    // The tighter of width and height decides, up to 1.3. An area of 612 by 370 with two rows
    // allows 612 / 4 / 124 = 1.23 across and 316 / 2 / 131 = 1.21 down, so 1.21 is used.
    const double scale = std::min({largestCrate, area.width / cratesInRow / crateRoom.x, height / rows / crateRoom.y});
    // Divided by the scale because the grid itself is scaled: columns 153 apart on the page are
    // about 127 apart inside it.
    const Point pitch{area.width / cratesInRow / scale, height / rows / scale};
    // Crates are placed by their middle, so the first stands half a pitch in from the corner.
    const Ref<GUIContainer> grid =
        container_->addGroup({area.x + pitch.x * scale / 2, area.y + headingHeight + pitch.y * scale / 2, scale});
    const Ref<GUIContainer> details = container_->addGroup(page_.scene.center());
    crates_ = make<MobileRadioButtonGroup>();
    crates_->onChangedSignal.add(bind(this, &MobileHarbourOrderTab::onCrateTap));
    int position = 0;
    for (const TradingItem& item : items) {
        const Ref<BaseCrate> card = isVisiting() ? Ref<BaseCrate>(make<FriendCrate>(harbour_, item, details))
                                                 : Ref<BaseCrate>(make<PlayerCrate>(harbour_, item, details));
        // The card is passed twice because it is both the face of the button and the tab that the
        // button opens.
        const auto button = make<MobileRadioButton>(position, card, card);
        button->addTo(*grid, pitch.x * (position % cratesInRow), pitch.y * (position / cratesInRow));
        crates_->addToGroup(button);
        // Chooses the crate from before a rebuild again. This goes by position in the grid, while
        // the line below compares the item's own index with the server's list.
        button->setPressed(position == selectedIndex_);
        if (std::ranges::count(loadedList.items(), Value(item.index)) > 0) card->markAsLoaded(true);
        ++position;
    }
}

void MobileHarbourOrderTab::onCrateTap(MobileRadioButton& button) {
    selectedIndex_ = button.id;
    // The invitation goes with the first choice. Later taps find the member already null.
    container_->disposeChild(std::exchange(invitation_, nullptr));
}

// --- The countdown

void MobileHarbourOrderTab::offerSpeedUp(const Place& place) {
    speedUpButton_ = container_->addButton("buy", "button_gold_ipad", place, getSpeedUpTraderLabel(),
                                           bind(this, &MobileHarbourOrderTab::speedUpTrader));
    // Runs for one second under its own id; onTimerFinish starts it again for as long as the offer
    // holds.
    G::timerMgr->addObject(this, SPEED_UP_REFRESH_TIMEOUT, SPEED_UP_ID);
}

int MobileHarbourOrderTab::getTime() const {
    // An unlocked harbour counts down to the ship's departure, a locked one to its arrival.
    return std::max(secondsUntil(harbour_->isUnlocked() ? harbour_->getDepartTime() : harbour_->getArrivalTime()), 0);
}

void MobileHarbourOrderTab::showTime(int seconds) {
    shownSeconds_ = seconds;
    timeText_->setText(G::cnt->getLockit(harbour_->isUnlocked() ? leavesInText : arrivesInText) + " " +
                       LockitUtil::getFormattedTimeText(seconds));
}

void MobileHarbourOrderTab::onTimerUpdate(double actual, double total, int id, const Value&) {
    // Updates come more often than the text changes: with a total of 90, both 30.2 and 30.4 give
    // 59, and the second is skipped. The id check keeps the price timer from writing its own
    // second here.
    if (const int seconds = int(total - actual); id == TIME_ID && seconds != shownSeconds_) showTime(seconds);
}

void MobileHarbourOrderTab::onTimerFinish(int id, const Value&) {
    if (id == TIME_ID) {
        // A visitor has no shipment panel, so this may be null.
        if (completion_) completion_->disable();
    } else if (canSpeedUpTrader()) {
        // The amount falls with the time left, so the label is written anew each second.
        speedUpButton_->setText(getSpeedUpTraderLabel());
        G::timerMgr->addObject(this, SPEED_UP_REFRESH_TIMEOUT, SPEED_UP_ID);
    } else {
        // It is now too late to hurry the ship, and the rebuilt tab leaves the offer out.
        refresh();
    }
}

// --- Hurrying the ship

bool MobileHarbourOrderTab::canSpeedUpTrader() const {
    // Hurrying must still gain more than a second: with a timeout of 60, an arrival in 62 seconds
    // passes and one in 61 does not. A row without a cost makes no offer, which also keeps
    // getSpeedUpResource from reading an empty list.
    return !isVisiting() && speedUpRow_["resource_cost"].size() > 0 &&
           secondsUntil(harbour_->getArrivalTime()) > harbour_->getArriveTimout() + 1;
}

std::string MobileHarbourOrderTab::getSpeedUpResource() const { return speedUpRow_["resource_cost"][0][0].toText(); }

int MobileHarbourOrderTab::getSpeedUpTraderAmount() const {
    // At least one, so that a missing or zero offset cannot lead to a division by zero. As a
    // double it keeps the fraction for rounding: 3650 seconds at 600 for one is 6.08, which costs
    // 7.
    const double secondsForOne = std::max(speedUpRow_["target_time_offset"].toInt(), 1);
    return CostUtil::roundUp(secondsUntil(harbour_->getArrivalTime()) / secondsForOne);
}

std::string MobileHarbourOrderTab::getSpeedUpTraderLabel() const {
    return G::cnt->getLockit(hurryText) + " " + priceLabel(getSpeedUpResource(), getSpeedUpTraderAmount());
}

void MobileHarbourOrderTab::speedUpTrader() {
    // The label may be up to a second old, so the offer is checked and the amount counted again at
    // the tap.
    if (!canSpeedUpTrader()) return refresh();
    const std::string resource = getSpeedUpResource();
    const int amount = getSpeedUpTraderAmount();
    // A player who is short is sent to the window for that resource in place of this one, and
    // nothing is charged.
    if (!G::player->hasEnough(resource, amount))
        return G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::OUT_OF_RESOURCE, {resource});
    // Uses the amount taken before speedUp, since a new arrival time would change what
    // getSpeedUpTraderAmount returns.
    G::player->add(resource, -amount, {}, "spent_speedup_trader", harbour_->harbourId());
    harbour_->speedUp();
    G::popwMgr->removeCurrentPopup();
}

}  // namespace fern
