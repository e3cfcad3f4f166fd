/*
 * Offers a reward for a Facebook log-in and arranges for it to be paid. The button hands connect
 * to answer; connect leaves a one-time handler on the log-in signal and starts the log-in. When
 * the signal comes, grantReward runs the caller's callback and then asks the server for the
 * reward. The handler holds the callback and not the window, so it works without the latter.
 */
#include "friends/account/MobileFacebookTeasePopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/CallbackValue.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "link/ClientToServer.h"
#include "social/Facebook.h"
#include "world/map/TransformationUtil.h"

namespace fern {

namespace {

constexpr int titleText = 4301;
constexpr int headlineText = 4302;
constexpr int bodyText = 4303;
constexpr int rewardText = 4304;
constexpr int runesText = 4305;
constexpr int connectText = 4306;

// Searches a list of pairs, effect first and amount second, for this offer's effect. Without such
// a pair the window shows 0.
int rewardAmount() {
    const Value rewards = G::cnt->getParameter("one_time_premium_rewards");
    for (const Value& reward : rewards.items())
        if (reward[0].text() == GlobalEffects::FACEBOOK_TEASE_REWARD) return reward[1].toInt();
    return 0;
}

// Every tap on "Connect" that led to no log-in is still waiting for this one.
void grantReward(const Callback<>& connected) {
    connected();
    // Checked after connected(), so the caller hears of the log-in even when the reward has been
    // granted before.
    if (G::isEffectActive(GlobalEffects::FACEBOOK_TEASE_REWARD)) return;
    G::c2s->assignPremiumReward(TransformationUtil::screenCenterToTileCoords(), GlobalEffects::FACEBOOK_TEASE_REWARD);
}

}  // namespace

Ref<MobilePopupWindow> MobileFacebookTeasePopup::create(const Value& arguments) {
    return make<MobileFacebookTeasePopup>(callbackOf<>(arguments[0]));
}

MobileFacebookTeasePopup::MobileFacebookTeasePopup(const Callback<>& connected) {
    addBoardFrame(*this, {.title = titleText});
    // The card of words is 424 wide and starts 464 before the page's right edge, which leaves a
    // margin of 40.
    const Rectangle page = getPage(*this), words{page.right() - 464, page.y + 40, 424, 390};
    addLandscape(*this, page, {.picture = "view_sky", .trees = Trees::left});
    addImage("tease_friends", {(page.x + words.x) / 2, 116, 1.1});
    addStretched(*this, "card", words);
    addText("heading", {words.x + 20, words.y + 20, words.width - 40, 60}, G::cnt->getLockit(headlineText),
            {.vAlign = IText::MIDDLE});
    addText("ink", {words.x + 24, words.y + 84, words.width - 48, 110}, G::cnt->getLockit(bodyText),
            {.vAlign = IText::MIDDLE});
    addReward({words.x + 20, words.y + 210, words.width - 40, 160});
    // The button is centred under the card: (424 - 300) / 2 = 62.
    addButton("ok", "button_mobile_green_ipad", buttonPlace({words.x + 62, words.bottom() + 26, 300, 84}),
              G::cnt->getLockit(connectText),
              bind(this, [this, connected] { answer(unowned([connected] { connect(connected); })); }));
    center();
}

void MobileFacebookTeasePopup::addReward(const Rectangle& area) {
    // Keeps 160 on the left for the rune and 10 free on the right: an area 384 wide leaves 214 for
    // the words.
    const double left = area.x + 160, width = area.right() - left - 10;
    addStretched(*this, "inset_violet", area);
    GUIAssets::drawImage(*add(make<GUIImage>(), {area.x + 92, area.center().y, 1.05}), "resources/currency_magic_rune",
                         true);
    addText("ink", {left, area.y + 30, width, 40}, G::cnt->getLockit(rewardText), {.vAlign = IText::MIDDLE});
    addText("heading", {left, area.y + 74, width, 56},
            std::to_string(rewardAmount()) + " " + G::cnt->getLockit(runesText), {.vAlign = IText::MIDDLE});
}

void MobileFacebookTeasePopup::connect(const Callback<>& connected) {
    // Connected before the attempt, so that a log-in which succeeds at once is not missed.
    G::facebook->onLoggedInSignal.addOnce(unowned([connected] { grantReward(connected); }));
    G::facebook->attempLogin();
}

}  // namespace fern
