/*
 * Shows a card about one player, with buttons to visit and remove a friend or to invite a
 * stranger. The constructor draws what the id alone yields and asks the server for the rest; fill
 * adds that when the answer comes, or at once for the tutor. Questions wait in a queue that the
 * cards share, and passAnswerOn matches answers to them by order alone. For friends, one box shows
 * the available actions or a countdown, which the timer manager drives through onTimerUpdate and
 * onTimerFinish.
 */
#include "friends/card/MobileUserInfoPopup.h"

#include <algorithm>
#include <cmath>
#include <deque>

#include "buildings/IBuildingBehaviour.h"
#include "characters/minigame/MinigameRank.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "core/time/TimeManager.h"
#include "friends/FriendParts.h"
#include "friends/MobileUserNameTextField.h"
#include "friends/PlayerLook.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "link/Dispatcher.h"
#include "social/Facebook.h"
#include "social/PartnerManager.h"
#include "social/VisitManager.h"
#include "world/map/BuildingsUtil.h"

namespace fern {

namespace {

constexpr int visitText = 2242;
constexpr int inviteText = 323;
constexpr int levelText = 7096;
constexpr int actionsText = 7076;
constexpr int lastLoginText = 7077;

// Coordinates count from the middle of the window. The space beside the village and the row of
// facts both end at x = 390, which is 20 inside the card's right edge.
constexpr Rectangle card{-410, -230, 820, 470};
constexpr Point village{-162, -124};
constexpr Rectangle besideVillage{86, -210, 304, 172};
constexpr Rectangle facts{-236, -18, 626, 112};
constexpr double factGap = 12;
constexpr Rectangle mainButton{-150, 130, 300, 84};

// An answer does not say whom it is about, so each goes to the oldest question, whether or not its card is still open.
std::deque<Callback<const Value&>>& openQuestions = perGame<std::deque<Callback<const Value&>>>();

void passAnswerOn(const Value& answer) {
    // An answer that nobody waits for is dropped, since front() must not be called on an empty
    // deque.
    if (openQuestions.empty()) return;
    // Copied and taken off the queue before the call, so the asker may put a new question without
    // disturbing this one.
    const Callback<const Value&> asker = openQuestions.front();
    openQuestions.pop_front();
    asker(answer["player_info"]);
}

// A question left over from before a reload would take the first answer after it, and the later
// answers would go to the wrong cards.
void forgetQuestions() { openQuestions.clear(); }

void askAbout(std::string_view playerId, const Callback<const Value&>& answered) {
    // The queue and the requests must keep the same order, so each request adds exactly one entry,
    // and a card that closes must not take its entry out.
    openQuestions.push_back(answered);
    G::dispatcher->dispatchMgr->registerCallback("player cards", "get_player_info", unowned(passAnswerOn));
    G::c2s->gameWillReload.add(unowned(forgetQuestions));
    G::c2s->getPlayerInfo(playerId);
}

// Whether a hired neighbour may leave is up to their building, which cannot be asked from a friend's village.
bool isRemovable(const FriendData& neighbour) {
    const std::string& host = G::visitMgr->visiteeId;
    // In the player's own village, where host is empty, an occupied slot is enough. On a visit,
    // the host and the neighbours with a work place are left out.
    return !neighbour.occupiedSlot.empty() && neighbour.id != host &&
           (host.empty() || neighbour.getWorkPlace().empty());
}

bool canLeave(const std::string& workPlace) {
    // A building that is not found counts as one that cannot be left.
    const auto building = refCast<Building>(G::bldgsUtil->getBuilding(workPlace, false));
    return building && building->buildingBehaviour->canRemoveFriend();
}

}  // namespace

Ref<MobilePopupWindow> MobileUserInfoPopup::create(const Value& arguments) {
    return make<MobileUserInfoPopup>(arguments[0].toText());
}

// The village stays drawn for whoever opens the card over it.
MobileUserInfoPopup::MobileUserInfoPopup(std::string playerId)
    : MobilePopupWindow({.fullscreen = false}), playerId_(std::move(playerId)),
      isFriend_(playerId_ == Friends::TUTOR_ID || G::partnerMgr->friends->getNeighbourById(playerId_)),
      friendData_(G::partnerMgr->getFriendData(playerId_)) {
    addStretched(*this, "board", card.grown(18));
    GUIAssets::drawImage(*add(make<GUIImage>(), village), PlayerLook::villageOf(playerId_), true);
    addImage("village_frame", village);
    addButtons();
    listeners.onScreenTap(bind(this, &MobileUserInfoPopup::closeAfterTap));
    listeners.onBackKey(bind(this, &MobilePopupWindow::handleClose));
    // The tutor's details are put together here, with the present as the last log-in and without
    // any rankings.
    if (playerId_ == Friends::TUTOR_ID)
        fill({{"level", friendData_->level}, {"last_login", G::timeMgr->getCurrentTime()}});
    else
        askAbout(playerId_, listeners.whileOpen(Callback<const Value&>(bind(this, &MobileUserInfoPopup::fill))));
    center();
}

MobileUserInfoPopup::~MobileUserInfoPopup() = default;

void MobileUserInfoPopup::dispose() {
    // The countdown registers this object with the timer manager, which would otherwise go on
    // calling a card that is disposed of.
    G::timerMgr->remove(this);
    MobilePopupWindow::dispose();
}

void MobileUserInfoPopup::addButtons() {
    if (!isFriend_) {
        inviteButton_ = addButton("ok", "button_mobile_blue_ipad", buttonPlace(mainButton),
                                  G::cnt->getLockit(inviteText), bind(this, &MobileUserInfoPopup::invite));
        return;
    }
    addButton("ok", "button_mobile_green_ipad", buttonPlace(mainButton), G::cnt->getLockit(visitText),
              bind(this, &MobileUserInfoPopup::visit));
    if (isRemovable(*friendData_))
        addButton("ok", "icon_trash", {-316, mainButton.center().y, 1.15}, {},
                  bind(this, &MobileUserInfoPopup::askToRemove));
}

// --- What the server says of the player

void MobileUserInfoPopup::fill(const Value& info) {
    // An empty id marks a record without data. It is completed before the name field is made,
    // because that field reads the record in its constructor.
    if (friendData_->id.empty()) {
        friendData_->id = playerId_;
        friendData_->setName(info["nick"]);
    }
    add(make<MobileUserNameTextField>(friendData_, "heading", besideVillage.width, 60),
        {besideVillage.x, besideVillage.y});
    FriendParts::addFramedAvatar(*this, playerId_, {-316, 16, 1.2});

    // Counts the boxes used so far: a stranger has none for actions, so the last log-in moves up
    // from place 2 to place 1.
    int place = 0;
    const Rectangle level = addFact(place++, levelText);
    FriendParts::addLevelStar(*this, info["level"].toInt(), {level.center().x, level.center().y});
    if (isFriend_) addActions(addFact(place++, actionsText));
    addText("ink", addFact(place, lastLoginText), LockitUtil::getFormattedDateText(info["last_login"].toInt64(), true),
            {.vAlign = IText::MIDDLE});
    addBadges(info);
}

// Gives where its value goes.
Rectangle MobileUserInfoPopup::addFact(int place, int labelText) {
    const int count = isFriend_ ? 3 : 2;
    // One gap is added before the division and one taken off each part, so boxes and gaps fill the
    // row exactly: two boxes get (626 + 12) / 2 - 12 = 307 each, and 307 + 12 + 307 = 626.
    const double width = (facts.width + factGap) / count - factGap;
    const Rectangle fact{facts.x + place * (width + factGap), facts.y, width, facts.height};
    addStretched(*this, "inset", fact);
    addText("ink_small", {fact.x + 8, fact.y + 10, width - 16, 34}, G::cnt->getLockit(labelText));
    return {fact.x + 8, fact.y + 48, width - 16, 52};
}

void MobileUserInfoPopup::addActions(const Rectangle& area) {
    actionsText_ = addText("ink", area, {}, {.vAlign = IText::MIDDLE});

    const std::int64_t refill = G::cnt->getParameter("pez_regeneration_timeout").toInt64();
    const std::int64_t waited = G::timeMgr->getCurrentTime() - friendData_->lastEnergyReplenishTime;
    if (friendData_->isActionAvailable()) {
        // One action comes back for each full period: 250 seconds at a period of 100 add 2, and
        // the sum is capped by maximum_pez. A period of 0 adds none and avoids a division by zero,
        // and a time in the future does not lower the count.
        const std::int64_t regained = refill > 0 ? std::max<std::int64_t>(0, waited / refill) : 0;
        return showActions(std::min(G::cnt->getParameter("maximum_pez").toInt64(), friendData_->energy + regained));
    }
    // Shows the remainder at once, without waiting for the timer's first update: 30 seconds into a
    // period of 100 it starts at 70.
    showWait(int(refill - waited));
    G::timerMgr->addObject(this, double(refill - waited), 0);
}

void MobileUserInfoPopup::showActions(std::int64_t count) {
    actionsText_->setText(std::to_string(count) + " %i{energy_friends_upper_bar}");
}

void MobileUserInfoPopup::showWait(int seconds) {
    // std::exchange stores the new value and returns the old one, so the text is set only when the
    // whole second has changed, however often the timer calls.
    if (std::exchange(shownWait_, seconds) != seconds) actionsText_->setText(LockitUtil::getFormattedTimeText(seconds));
}

void MobileUserInfoPopup::onTimerUpdate(double actual, double total, int, const Value&) {
    // Rounded up, so that 0.4 seconds still read as 1 and 0 is not shown before the time is over.
    showWait(int(std::ceil(total - actual)));
}

// The wait was for a single action, hence one more than the record says. The record itself is not
// changed here.
void MobileUserInfoPopup::onTimerFinish(int, const Value&) { showActions(friendData_->energy + 1); }

void MobileUserInfoPopup::addBadges(const Value& info) {
    // Collected before anything is drawn, because their number decides the spacing and the size.
    // Ranks and places of 0 or below give no badge.
    std::vector<std::pair<std::string, int>> badges;
    if (const int points = info["minigame_rank_points"].toInt(); points > 0)
        badges.emplace_back("icon_minigame_rank", MinigameRank(points).current["id"].toInt());
    if (const int place = info["trophy_tree_ranking"].toInt(); place > 0)
        badges.emplace_back("icon_trophy_tree", place);
    for (const Value& ranking : info["trading_ranking"].items())
        if (ranking[1].toInt() > 0) badges.emplace_back(ranking[0].toText() + "_icon", ranking[1].toInt());

    // Two badges get 304 / 2 = 152 each and keep full size; four get 76 and shrink to 76 / 104,
    // about 0.73. The lower limit of 1 avoids a division by zero when there are none.
    const double pitch = besideVillage.width / double(std::max<std::size_t>(1, badges.size()));
    const double scale = std::min(1.0, pitch / 104);
    double x = besideVillage.x + pitch / 2;
    for (const auto& [picture, number] : badges) {
        const Ref<GUIContainer> badge = addGroup({x, besideVillage.bottom() - 66, scale});
        badge->addImage(picture)->setMaxSize(78, 78);
        badge->addText("ink", {-50, 36, 100, 34}, std::to_string(number));
        x += pitch;
    }
}

// --- Taps

// The screen hears a tap before the button under it does.
void MobileUserInfoPopup::closeAfterTap() { G::enterFrame.addOnce(bind(this, &MobilePopupWindow::handleClose)); }

void MobileUserInfoPopup::visit() {
    G::popwMgr->removeAllVisiblePopups();  // the list, and whatever window of the own village has led to it
    G::visitMgr->changeVillage(playerId_);
}

void MobileUserInfoPopup::invite() {
    G::facebook->inviteById(playerId_, bind(this, [this] { inviteButton_->setVisible(false); }));
}

void MobileUserInfoPopup::askToRemove() {
    // A neighbour whose building does not let them go leads to the explanation, and no question is
    // asked.
    if (const std::string workPlace = friendData_->getWorkPlace(); !workPlace.empty() && !canLeave(workPlace)) {
        G::popwMgr->addPopupOnTop(PopupEnum::FORBID_FRIEND_REMOVAL_POPUP, {workPlace});
        return;
    }
    // Not bound to the card, which is gone by then.
    const Callback<> removal = bind(G::partnerMgr->friends, &Friends::removeNeighbour, playerId_);
    // The record and then the callback, in the order in which MobileRemoveFriendPopup::create
    // reads them.
    G::popwMgr->addPopupOnTop(PopupEnum::REMOVE_FRIEND_POPUP, {friendData_, callbackValue<>(removal)});
}

}  // namespace fern
