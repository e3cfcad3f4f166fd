#include "friends/account/MobileFacebookTeasePopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/CallbackValue.h"
#include "gui/windows/Frames.h"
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

int rewardAmount() {
    const Value rewards = G::cnt->getParameter("one_time_premium_rewards");
    for (const Value& reward : rewards.items())
        if (reward[0].text() == GlobalEffects::FACEBOOK_TEASE_REWARD) return reward[1].toInt();
    return 0;
}

// Every tap on "Connect" that led to no log-in is still waiting for this one.
void grantReward(const Callback<>& connected) {
    connected();
    if (G::isEffectActive(GlobalEffects::FACEBOOK_TEASE_REWARD)) return;
    G::globalEffects.push(GlobalEffects::FACEBOOK_TEASE_REWARD);
    G::c2s->assignPremiumReward(TransformationUtil::screenCenterToTileCoords(), GlobalEffects::FACEBOOK_TEASE_REWARD);
}

}  // namespace

Ref<MobilePopupWindow> MobileFacebookTeasePopup::create(const Value& arguments) {
    return make<MobileFacebookTeasePopup>(callbackOf<>(arguments[0]));
}

MobileFacebookTeasePopup::MobileFacebookTeasePopup(const Callback<>& connected) {
    addBoardFrame(*this, {.title = titleText, .skyline = "village_violet"});
    addImage("tease_friends", {-250, 20});
    addText("expansion_name", {-10, -170, 490, 60}, G::cnt->getLockit(headlineText), {.vAlign = IText::MIDDLE});
    addText("information", {10, -100, 450, 110}, G::cnt->getLockit(bodyText));
    addReward();
    addButton("ok", "button_mobile_green_ipad", {235, 250}, G::cnt->getLockit(connectText),
              bind(this, [this, connected] { answer(unowned([connected] { connect(connected); })); }));
    center();
}

void MobileFacebookTeasePopup::addReward() {
    const Ref<GUIContainer> paper = addGroup({235, 90});
    paper->addImage("tease_paper");
    paper->addText("hint_3", {-210, -56, 420, 40}, G::cnt->getLockit(rewardText), {.vAlign = IText::MIDDLE});
    paper->addText("amount_4", {-190, -8, 130, 56}, std::to_string(rewardAmount()),
                   {.hAlign = IText::RIGHT, .vAlign = IText::MIDDLE});
    paper->addImage("rune_upper_bar", {-22, 20});
    paper->addText("amount_4", {16, -8, 180, 56}, G::cnt->getLockit(runesText),
                   {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
}

void MobileFacebookTeasePopup::connect(const Callback<>& connected) {
    G::facebook->onLoggedInSignal.addOnce(unowned([connected] { grantReward(connected); }));
    G::facebook->attempLogin();
}

}  // namespace fern
