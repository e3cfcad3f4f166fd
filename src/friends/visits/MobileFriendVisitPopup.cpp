/*
 * Greets the player in a friend's village and shows what the visit brings. Three factories lead to
 * one constructor and differ in the awards they pass and in what happens on confirming. Known
 * awards get a card each, an empty value gets a wrapped gift. The greeting is written immediately
 * and rebuilt once the friend's name has come.
 */
#include "friends/visits/MobileFriendVisitPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/RewardUtil.h"
#include "friends/FriendParts.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/Speech.h"
#include "progress/CelebrationPopup.h"
#include "social/PartnerManager.h"
#include "social/VisitManager.h"

namespace fern {

namespace {

constexpr int confirmText = 235;
constexpr int greetingText = 236;
constexpr int titleText = 2028;

constexpr Rectangle greetingArea{-134, -190, 460, 112};  // in the sky

// The awards come from the content tables, where a first visit has a row of its own.
Value awardsOf(bool isFirstVisit) {
    return G::cnt->getData(Tables::FRIEND_SETTLEMENT_ACTIONS, isFirstVisit ? "first_visit" : "visit")["visitor_awards"];
}

}  // namespace

Ref<MobilePopupWindow> MobileFriendVisitPopup::create(const Value& arguments) {
    return make<MobileFriendVisitPopup>(arguments[0].toText(), awardsOf(arguments[1].isTrue()));
}

Ref<MobilePopupWindow> MobileFriendVisitPopup::createForFirstVisit(const Value& arguments) {
    return make<MobileFriendVisitPopup>(arguments[0].toText(), awardsOf(true));
}

Ref<MobilePopupWindow> MobileFriendVisitPopup::createForExtraAwards(const Value& arguments) {
    // The empty value makes the constructor draw the gift, and the awards are requested from the
    // visit manager when the player confirms.
    return make<MobileFriendVisitPopup>(arguments[0].toText(), Value(),
                                        bind(G::visitMgr, &VisitManager::getExtraVisitAwards));
}

MobileFriendVisitPopup::MobileFriendVisitPopup(const std::string& friendId, const Value& awards,
                                               const Callback<>& confirmed)
    : friendData_(G::partnerMgr->getFriendData(friendId)) {
    addBoardFrame(*this, {.title = titleText});
    const Rectangle page = getPage(*this);
    addLandscape(*this, {page.x, page.y, page.width, 474}, {.treesAside = 2, .clearSky = true});
    addSpeech(*this, greetingArea, greetingArea.center().y, Tail::left);
    FriendParts::addFramedAvatar(*this, friendId, {-240, greetingArea.center().y, 1.3});
    showGreeting();
    // Registered after the first greeting, so the popup has a text even if the name is slow to
    // come.
    friendData_->callWhenNameAndAvatarFilled(bind(this, &MobileFriendVisitPopup::showGreeting));
    awards.size() > 0 ? addAwards(awards) : addGift();
    addButton("ok", "button_mobile_green_ipad", buttonPlace({-140, 268, 280, 76}), G::cnt->getLockit(confirmText),
              bind(this, [this, confirmed] { answer(confirmed); }));
    center();
}

MobileFriendVisitPopup::~MobileFriendVisitPopup() = default;

// Anew each time, since a name may need another font.
void MobileFriendVisitPopup::showGreeting() {
    // The name may arrive after the popup was closed, when no child may be added any more.
    if (isDisposed()) return;
    disposeChild(greeting_);
    greeting_ = addForeignText("ink", greetingArea, G::cnt->getLockit(greetingText),
                               {.parameters = {friendData_->firstName()}, .vAlign = IText::MIDDLE});
}

void MobileFriendVisitPopup::addAwards(const Value& awards) {
    constexpr double width = 180, gap = 14;
    // Centres the row, with one gap fewer than cards. Three awards take 3 * 194 - 14 = 568, so the
    // cards start at -284, -90 and 104, and the last ends at 284.
    double x = -(double(awards.size()) * (width + gap) - gap) / 2;
    for (const Value& award : awards.items()) {
        CelebrationPopup::addRewardCard(*this, {x, 10, width, 220}, RewardUtil::getRewardImageName(award),
                                        RewardUtil::getRewardName(award), "x" + award["amount"].toText());
        x += width + gap;
    }
}

// What is in it, only the server knows.
void MobileFriendVisitPopup::addGift() {
    // Glow and shadow are added first to lie behind the gift, the sparkles last to lie over it.
    addImage("glow", {0, 100, 0.8});
    addImage("grass_shadow_ipad", {0, 200, 1.1});
    addImage("visit_gift", {0, 108});
    for (const Point star : {Point{-150, 40}, {146, 70}, {104, 10}}) addImage("sparkle", star);
}

}  // namespace fern
