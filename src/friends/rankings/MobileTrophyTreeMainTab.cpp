/*
 * Shows the prizes by place, with a description at the upper left, the podium beside it and a line
 * of cards below. The rewards are fetched once in the constructor. The first three rows go to the
 * podium and the rest to addCards, which brings in letScroll when the cards do not fit. Positions
 * count from the middle of the page, so the page has to be centred on x = 0.
 */
#include "friends/rankings/MobileTrophyTreeMainTab.h"

#include <cmath>

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/RewardUtil.h"
#include "friends/rankings/ListArrows.h"
#include "friends/rankings/Podium.h"
#include "friends/rankings/RankingCloud.h"
#include "gui/controls/Finger.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/lists/ListDrag.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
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

constexpr double wordsWidth = 280, gap = 14;
constexpr double cardHeight = 224, narrowestPitch = 146;
constexpr double arrowRoom = 64;  // beside the cards

// One of the three best prizes, as it would stand in the village, on its step.
class PodiumSlot : public GUIContainer {
public:
    // frontBelow is the distance from the top of the step, where the slot stands, down to the
    // middle of its front. The sign is 36 high and so begins 18 above that.
    PodiumSlot(const Value& reward, int placeText, double frontBelow) {
        addText("sign", {-90, frontBelow - 18, 180, 36}, G::cnt->getLockit(placeText),
                {.vAlign = IText::MIDDLE, .multiline = false});
        // A reward without a clip gets a still picture with its amount. The rest of the
        // constructor, with the tap for happiness, is for clips.
        if (!RewardUtil::hasRewardClip(reward)) {
            add(make<RewardPicture>(reward, RewardLook{.amountPrefix = "x"}), {0, -98});
            return;
        }
        const Value data = RewardUtil::getRewardData(reward);
        happiness_ = data["happiness_reward"].toInt();
        prize_ = addGroup();
        prize_->addListener("touchTap", bind(this, &PodiumSlot::showHappiness));
        clip_ = Clips::make(data["img"].toText());
        prize_->node->addRenderable(clip_);
        guarded([&] { clip_->playAnimation(RewardUtil::getRewardClipAnimationName(reward)); });
        // The size of the clip is known only after loading, so the fitting has to wait.
        clip_->callAfterLoad(bind(this, &PodiumSlot::fitClip));
    }

private:
    void fitClip() {
        const lumencore::Bounds bounds = clip_->getBounds();
        // The clip may grow to 1.2 at most and must fit into 170 by 150. One of 200 by 100 gets
        // min(1.2, 0.85, 1.5) = 0.85.
        const double scale = std::min({1.2, 170.0 / bounds.width(), 150.0 / bounds.height()});
        prize_->setScale(scale);
        // The bounds need not be centred on the clip's origin. This moves their middle to x = 0
        // and their lower edge to 4 below the top of the step.
        prize_->setPosition(-(bounds.left + bounds.right) * scale / 2, 4 - bounds.bottom * scale);
    }
    void showHappiness() { RankingCloud::showHappiness(happiness_, *this, {0, -140}); }

    int happiness_ = 0;
    Ref<GUIContainer> prize_;
    Ref<lumencore::Clip> clip_;
};

// The prize of a range of places.
class PlaceSlot : public GUIContainer, public IScrollableItem {
public:
    // A card shows the first reward of its row. addCards leaves out rows that have none.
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
    // show builds everything anew, so a hidden card keeps no more than its data.
    void hide() override { removeAllChildren(true); }

private:
    void showTooltip() { RewardPicture::showTooltipOf(reward_); }

    const Value row_, reward_;
};

}  // namespace

MobileTrophyTreeMainTab::MobileTrophyTreeMainTab(const Rectangle& page)
    : page_(page), rewards_(RankingsManager::getRewardsForPlaces(Tables::TROPHY_TREE, 1)) {
    setLabel("icon_ranking_rewards", bookmarkText);
}

MobileTrophyTreeMainTab::~MobileTrophyTreeMainTab() = default;

void MobileTrophyTreeMainTab::show() {
    LabelledTab::show();
    const Rectangle words{page_.x, page_.y, wordsWidth, page_.height - cardHeight - gap};
    addStretched(*container_, "card", words);
    container_->addText("heading", {words.x + 12, words.y + 12, words.width - 24, 52}, G::cnt->getLockit(titleText));
    container_->addText("ink_small", {words.x + 18, words.y + 66, words.width - 36, words.height - 80},
                        G::cnt->getLockit(descriptionText), {.vAlign = IText::MIDDLE});

    const double left = words.right() + gap;
    const Podium podium(*container_, {left, words.y, page_.right() - left, words.height});
    for (std::size_t i = 0; i < std::size(podiumTexts); ++i) {
        const auto& [top, front] = podium.steps[i];
        // A place without a reward leaves its step empty.
        if (const Value& reward = rewards_[i]["reward"][0]; reward.isObject())
            container_->add(make<PodiumSlot>(reward, podiumTexts[i], front.y - top.y), top);
    }
    addCards();
}

void MobileTrophyTreeMainTab::hide() {
    // The finger goes first because its callback uses drag_. Both belong to the list of this
    // showing, and the next show makes new ones.
    finger_ = nullptr;
    drag_ = nullptr;
    LabelledTab::hide();
}

void MobileTrophyTreeMainTab::addCards() {
    const double room = page_.width - 2 * arrowRoom;
    // As many cards as fit at the narrowest pitch, which then widens to fill the room. A page 1000
    // wide leaves 872, so 5 cards at a pitch of 174. The page must be at least 274 wide, or inLine
    // would be 0 and the division below would fail.
    const int inLine = int(room / narrowestPitch);
    const double pitch = std::floor(room / inLine);
    const auto list = container_->add(make<GUIScrollView>());
    list->initialize({pitch, 0}, inLine);
    list->fadeOutsideView();
    for (std::size_t i = std::size(podiumTexts); i < rewards_.size(); ++i)
        if (rewards_[i]["reward"].size() > 0) list->addScrollableItem(make<PlaceSlot>(rewards_[i]));

    // Counted in the list and not in rewards_, since rows without a reward were skipped.
    const int cards = list->getChildrenAmount();
    // The list's position is the middle of its first card. Three cards at a pitch of 174 start at
    // -174 and so stand at -174, 0 and 174. A longer list is placed as if it had just the cards in
    // view.
    list->setPosition(-(std::min(cards, inLine) - 1) * pitch / 2, page_.bottom() - cardHeight / 2);
    if (cards > inLine) letScroll(list, room / 2);
}

void MobileTrophyTreeMainTab::letScroll(const Ref<GUIScrollView>& list, double halfWidth) {
    // Each arrow stands in the middle of the 64 left free beside the cards.
    const auto arrows = container_->add(make<ListArrows>(list, halfWidth + arrowRoom / 2), {0, list->y()});
    arrows->left->addListener("touchTap", bind(list, [view = list.get()] { view->moveByOneItem(1); }));
    arrows->right->addListener("touchTap", bind(list, [view = list.get()] { view->moveByOneItem(-1); }));

    finger_ = make<Finger>(*this);  // first, so that it hears of a press before the drag does
    finger_->pressed.add(
        bind(this, [this, halfWidth](Point place) { drag_->setEnabled(std::abs(place.x) <= halfWidth); }));
    drag_ = make<ListDrag>(list);
}

}  // namespace fern
