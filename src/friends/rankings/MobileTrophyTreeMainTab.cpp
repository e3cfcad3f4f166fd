#include "friends/rankings/MobileTrophyTreeMainTab.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/RewardUtil.h"
#include "friends/rankings/ListArrows.h"
#include "friends/rankings/RankingCloud.h"
#include "gui/controls/Finger.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/lists/ListDrag.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"
#include "gui/windows/RewardPicture.h"
#include "media/Clips.h"
#include "social/RankingsManager.h"

namespace fern {

namespace {

constexpr int bookmarkText = 6306;
constexpr int titleText = 269;
constexpr int descriptionText = 6309;
constexpr int placesText = 6402;
constexpr int podiumTexts[] = {6310, 6311, 6312};

constexpr int MAX_IN_LINE = 5;
constexpr double pitch = 140;
constexpr double cardsMiddle = 232;
constexpr double swipeBand = 325;  // to both sides; the arrows lie outside it

// One of the three best prizes, as it would stand in the village.
class PodiumSlot : public GUIContainer {
public:
    PodiumSlot(const Value& reward, int placeText) {
        addImage("grass_stand", {0, -12, 0.8});
        addImage("ribbon", {0, 44, 1.2});
        addText("shop_bookmark", {-56, 29, 112, 28}, G::cnt->getLockit(placeText));
        if (!RewardUtil::hasRewardClip(reward)) {
            add(make<RewardPicture>(reward, RewardLook{.amountPrefix = "x"}), {0, -90});
            return;
        }
        const Value data = RewardUtil::getRewardData(reward);
        happiness_ = data["happiness_reward"].toInt();
        prize_ = addGroup();
        prize_->addListener("touchTap", bind(this, &PodiumSlot::showHappiness));
        clip_ = Clips::make(data["img"].toText());
        prize_->node->addRenderable(clip_);
        guarded([&] { clip_->playAnimation(RewardUtil::getRewardClipAnimationName(reward)); });
        clip_->callAfterLoad(bind(this, &PodiumSlot::fitClip));
    }

private:
    void fitClip() {
        const lumencore::Bounds bounds = clip_->getBounds();
        const double scale = std::min({1.2, 165.0 / bounds.width(), 175.0 / bounds.height()});
        prize_->setScale(scale);
        prize_->setPosition(-(bounds.left + bounds.right) * scale / 2, 8 - bounds.bottom * scale);
    }
    void showHappiness() { RankingCloud::showHappiness(happiness_, *this, {0, -140}); }

    int happiness_ = 0;
    Ref<GUIContainer> prize_;
    Ref<lumencore::Clip> clip_;
};

// The prize of a range of places.
class PlaceSlot : public GUIContainer, public IScrollableItem {
public:
    explicit PlaceSlot(const Value& row) : row_(row), reward_(row["reward"][0]) {}

    void show() override {
        addImage("ranking_prize_card");
        addText("hint_1", {-60, -104, 120, 54},
                G::cnt->getLockit(placesText) + "\n" + row_["start_place"].toText() + " - " +
                    row_["end_place"].toText());
        const Ref<GUIImage> picture = add(make<GUIImage>(), {0, 6});
        GUIAssets::drawImage(*picture, RewardUtil::getRewardImageName(reward_), true);
        picture->setMaxSize(100, 100);
        picture->addListener("touchTap", bind(this, &PlaceSlot::showTooltip));
        addText("amount_4", {-60, 58, 120, 44}, "x" + reward_["amount"].toText());
    }
    void hide() override { removeAllChildren(true); }

private:
    void showTooltip() { RewardPicture::showTooltipOf(reward_); }

    const Value row_, reward_;
};

}  // namespace

MobileTrophyTreeMainTab::MobileTrophyTreeMainTab()
    : rewards_(RankingsManager::getRewardsForPlaces(Tables::TROPHY_TREE, 1)) {
    setLabel("icon_ranking_rewards", bookmarkText);
}

MobileTrophyTreeMainTab::~MobileTrophyTreeMainTab() = default;

void MobileTrophyTreeMainTab::show() {
    LabelledTab::show();
    container_->addText("expansion_name", {-464, -200, 320, 50}, G::cnt->getLockit(titleText));
    container_->addText("hint_2", {-464, -140, 320, 210}, G::cnt->getLockit(descriptionText));
    container_->addImage("big_wood_hole", {0, 100, 2.3, 1});

    for (std::size_t i = 0; i < std::size(podiumTexts); ++i)
        if (const Value& reward = rewards_[i]["reward"][0]; reward.isObject())
            container_->add(make<PodiumSlot>(reward, podiumTexts[i]), {-24 + 196 * double(i), 6});
    addCards();
}

void MobileTrophyTreeMainTab::hide() {
    finger_ = nullptr;
    drag_ = nullptr;
    LabelledTab::hide();
}

void MobileTrophyTreeMainTab::addCards() {
    const auto list = container_->add(make<GUIScrollView>());
    list->initialize({pitch, 0}, MAX_IN_LINE);
    list->fadeOutsideView();
    for (std::size_t i = std::size(podiumTexts); i < rewards_.size(); ++i)
        if (rewards_[i]["reward"].size() > 0) list->addScrollableItem(make<PlaceSlot>(rewards_[i]));

    const int cards = list->getChildrenAmount();
    list->setPosition(-(std::min(cards, MAX_IN_LINE) - 1) * pitch / 2, cardsMiddle);
    if (cards > MAX_IN_LINE) letScroll(list);
}

void MobileTrophyTreeMainTab::letScroll(const Ref<GUIScrollView>& list) {
    const auto arrows = container_->add(make<ListArrows>(list, 410), {0, cardsMiddle});
    arrows->left->addListener("touchTap", bind(list, [view = list.get()] { view->moveByOneItem(1); }));
    arrows->right->addListener("touchTap", bind(list, [view = list.get()] { view->moveByOneItem(-1); }));

    finger_ = make<Finger>(*this);  // first, so that it hears of a press before the drag does
    finger_->pressed.add(bind(this, [this](Point place) { drag_->setEnabled(std::abs(place.x) <= swipeBand); }));
    drag_ = make<ListDrag>(list);
}

}  // namespace fern
