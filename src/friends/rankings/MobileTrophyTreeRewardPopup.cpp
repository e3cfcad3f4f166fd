/*
 * Presents one reward with its picture, amount, description and the player's place, and claims it
 * on closing. Callers go through replaceCurrentPopup(), which packs the server's answer for the
 * popup manager; create() unpacks it in the same order. Both buttons lead to handleClose(), the
 * one spot from which the claim is sent.
 */
#include "friends/rankings/MobileTrophyTreeRewardPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/RewardUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "shop/MapPicture.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

namespace {

constexpr int titleText = 1821;
constexpr int messageText = 6322;
constexpr int placeText = 6316;
constexpr int okText = 6258;

constexpr Rectangle view{-420, -226, 420, 384};
constexpr double columnLeft = 20, columnWidth = 396;

}  // namespace

Ref<MobilePopupWindow> MobileTrophyTreeRewardPopup::create(const Value& arguments) {
    // The packed list is the first argument: [0][0] holds the rewards and [0][1] the place. The
    // first reward alone is shown, so the list must not be empty; the callers of
    // replaceCurrentPopup() check that beforehand.
    return make<MobileTrophyTreeRewardPopup>(arguments[0][0][0], arguments[0][1].toInt());
}

void MobileTrophyTreeRewardPopup::replaceCurrentPopup(const Value& answer) {
    G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::TROPHY_TREE_REWARD_POPUP,
                                             {Value::list({answer["reward"], answer["player_place"]})});
}

MobileTrophyTreeRewardPopup::MobileTrophyTreeRewardPopup(const Value& reward, int place)
    : MobilePopupWindow({.fullscreen = false, .overTopPanel = true}) {
    const Callback<> close = bind(this, &MobileTrophyTreeRewardPopup::handleClose);
    addImage("wood_board_ipad");
    addTitlePlate(*this, -302, G::cnt->getLockit(titleText));
    // The landscape comes before the picture, which has to stand in front of it.
    addLandscape(*this, view, {.variety = 3});
    addPicture(reward);
    addText("ink", {columnLeft, -226, columnWidth, 76}, G::cnt->getLockit(messageText), {.vAlign = IText::MIDDLE});
    addPlace(place);
    addDescription(reward);
    addButton("ok", "button_mobile_green_ipad", buttonPlace({-150, 184, 300, 84}), G::cnt->getLockit(okText), close);
    add(make<GUIXButton>("mobile", close), {430, -280});
    keepCentered();
}

void MobileTrophyTreeRewardPopup::addPlace(int place) {
    const double middle = columnLeft + columnWidth / 2;
    addText("ink_small", {columnLeft, -144, columnWidth, 32}, G::cnt->getLockit(placeText));
    addImage("ranking_laurel", {middle, -44});
    addText("heading_large", {middle - 50, -84, 100, 76}, std::to_string(place), {.vAlign = IText::MIDDLE});
}

void MobileTrophyTreeRewardPopup::addDescription(const Value& reward) {
    const Value row = RewardUtil::getRewardData(reward);
    addText("heading", {columnLeft, 36, columnWidth, 52}, G::cnt->getLockit(row["name_text_id"]));
    const TextBox box{columnLeft, 90, columnWidth, 60};
    // A decoration is described by the happiness it brings. Other rewards show their description,
    // and where the row has none the box stays blank.
    if (reward["type"][2] == Tables::DECORATIONS)
        addText("ink", box, "%i{hud_icon_happiness} " + row["happiness_reward"].toText());
    else if (!row["description_text_id"].isMissing())
        addText("ink_small", box, G::cnt->getLockit(row["description_text_id"]));
}

void MobileTrophyTreeRewardPopup::addPicture(const Value& reward) {
    // With the view above this gives x -360, y -136, 300 wide and 224 high, so an image is centred
    // at -210, -24. The space left at the bottom is for the amount plate, which starts at y 96.
    const Rectangle stand{view.x + 60, view.y + 90, view.width - 120, view.height - 160};
    if (RewardUtil::hasRewardClip(reward))
        add(make<MapPicture>(reward["type"][2].text(), RewardUtil::getRewardData(reward), stand));
    else
        ResourceParts::addPicture(*this, RewardUtil::getRewardImageName(reward),
                                  {stand.center().x, stand.center().y, 1.7});
    const Rectangle plate{view.right() - 116, view.bottom() - 62, 100, 46};
    addStretched(*this, "plate_green", plate);
    addText("sign", plate, "x" + reward["amount"].toText(), {.vAlign = IText::MIDDLE, .multiline = false});
}

// A wish to close is ignored while the window grows, and may come again while it leaves.
void MobileTrophyTreeRewardPopup::handleClose() {
    // A second press while the window leaves ends here, otherwise the reward would be claimed
    // twice.
    if (isRemoved()) return;
    MobilePopupWindow::handleClose();
    // Asks again because the base class may have refused to close. In that case nothing is claimed
    // and a later press can still do it.
    if (isRemoved()) G::c2s->claimRankingReward();
}

}  // namespace fern
