#include "friends/rankings/MobileTrophyTreeRewardPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/RewardUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "world/camera/Camera.h"

namespace fern {

namespace {

constexpr int titleText = 1821;
constexpr int messageText = 6322;
constexpr int placeText = 6316;
constexpr int okText = 6258;

constexpr double pictureSize = 170;

}  // namespace

Ref<MobilePopupWindow> MobileTrophyTreeRewardPopup::create(const Value& arguments) {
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
    addText("level_up", {-340, -276, 680, 62}, G::cnt->getLockit(titleText));
    addText("information", {-400, -208, 800, 36}, G::cnt->getLockit(messageText));
    addPlaceLine(place);
    addDescription(reward);
    addPicture(reward);
    addButton("ok", "button_mobile_green_ipad", {0, 232}, G::cnt->getLockit(okText), close);
    add(make<GUIXButton>("mobile", close), {430, -280});
    center();
    listeners.on(G::camera->screenResized, bind(this, &MobileTrophyTreeRewardPopup::center));
}

void MobileTrophyTreeRewardPopup::addPlaceLine(int place) {
    constexpr int gap = 10;
    const TextOptions left{.hAlign = IText::LEFT, .vAlign = IText::MIDDLE};
    const auto label = addText("information", {0, -170, 400, 44}, G::cnt->getLockit(placeText), left);
    const auto number = addText("amount_4", {0, -170, 200, 44}, std::to_string(place), left);
    label->setX(-(label->getProperTextWidth() + gap + number->getProperTextWidth()) / 2);
    number->setX(label->x() + label->getProperTextWidth() + gap);
}

void MobileTrophyTreeRewardPopup::addDescription(const Value& reward) {
    const Value row = RewardUtil::getRewardData(reward);
    addText("dog_name", {-400, -116, 800, 44}, G::cnt->getLockit(row["name_text_id"]));
    if (reward["type"][2] == Tables::DECORATIONS)
        addText("hint_3", {-400, -66, 800, 40}, "%i{hud_icon_happiness} " + row["happiness_reward"].toText());
    else if (!row["description_text_id"].isMissing())
        addText("hint_2", {-400, -70, 800, 52}, G::cnt->getLockit(row["description_text_id"]));
}

void MobileTrophyTreeRewardPopup::addPicture(const Value& reward) {
    picture_ = add(make<GUIImage>(), {0, 70});
    picture_->imageCreated.add(bind(this, &MobileTrophyTreeRewardPopup::fitPicture));
    GUIAssets::drawImage(*picture_, RewardUtil::getRewardImageName(reward), true);
    addText("amount_2", {40, 132, 160, 50}, "x" + reward["amount"].toText(), {.hAlign = IText::LEFT});
}

void MobileTrophyTreeRewardPopup::fitPicture() {
    picture_->setScale(pictureSize / std::max(picture_->originalImageWidth(), picture_->originalImageHeight()));
}

// A wish to close is ignored while the window grows, and may come again while it leaves.
void MobileTrophyTreeRewardPopup::handleClose() {
    if (isRemoved()) return;
    MobilePopupWindow::handleClose();
    if (isRemoved()) G::c2s->claimRankingReward();
}

}  // namespace fern
