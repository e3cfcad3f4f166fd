#include "workshop/stonehenge/CommonCollectionSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "economy/RewardUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "media/Clips.h"
#include "world/effects/AnimationFx.h"

namespace fern {

namespace {

constexpr int elementText = 6250;
constexpr int collectText = 6251;

constexpr double cardPitch = 162;
constexpr double roomForCards = 490;

}  // namespace

CommonCollectionSlot::CommonCollectionSlot(Value collection) : collection_(std::move(collection)) {}
CommonCollectionSlot::~CommonCollectionSlot() = default;

void CommonCollectionSlot::setupGraphics() {
    addText("heading", {-230, -272, 460, 56}, G::cnt->getLockit(collection_["name_text_id"]),
            {.vAlign = IText::MIDDLE});
    addText("hint_2", {-226, -204, 260, 160}, G::cnt->getLockit(collection_["description_text_id"]),
            {.vAlign = IText::MIDDLE});
    addReward(collection_["rewards"][0]);
    addElements();
    button_ = addButton("ok", "button_mobile_green_ipad", {0, 222, 0.9}, G::cnt->getLockit(collectText),
                        bind(this, &CommonCollectionSlot::collect));
    showAmounts();
    G::player->statusChanged.add(bind(this, &CommonCollectionSlot::showAmounts));
}

void CommonCollectionSlot::addReward(const Value& reward) {
    const Ref<GUIContainer> spot = addGroup({140, -124});
    if (!RewardUtil::hasRewardClip(reward)) {
        const Ref<GUIImage> picture = spot->add(make<GUIImage>());
        GUIAssets::drawImage(*picture, RewardUtil::getRewardImageName(reward), true);
        return picture->setMaxSize(MAX_WIDTH, MAX_HEIGHT);
    }

    const Ref<GUIContainer> holder = spot->addGroup();
    const Ref<lumencore::Clip> clip = Clips::make(RewardUtil::getRewardClipName(reward));
    holder->setMouseEnabled(false);
    holder->node->addRenderable(clip);
    clip->playAnimation(RewardUtil::getRewardClipAnimationName(reward));
    rewardFx_ = make<AnimationFx>();
    rewardFx_->setParent(holder->node, clip);
    rewardFx_->enable();
    clip->callAfterLoad(bind(holder, [shown = holder.get(), data = clip.get()] {
        const lumencore::Bounds& bounds = data->getBounds();
        const double fit = std::min({1.0, MAX_WIDTH / data->width(), MAX_HEIGHT / data->height()});
        shown->setScale(fit);
        shown->setPosition(-fit * (bounds.left + bounds.right) / 2, -fit * (bounds.top + bounds.bottom) / 2);
    }));
}

void CommonCollectionSlot::addElements() {
    for (const Value& id : collection_["elements"].items()) {
        const Point place = placeOfCard(amounts_.size());
        const Ref<GUIContainer> card = addGroup({place.x, place.y, cardScale()});
        addStretched(*card, "card", {-74, -90, 148, 180});
        addStretched(*card, "inset_violet", {-64, -50, 128, 92});
        card->addText("hint_1", {-68, -84, 136, 32}, G::cnt->getLockit(elementText),
                      {.parameters = {amounts_.size() + 1}, .vAlign = IText::MIDDLE});
        GUIAssets::drawImage(*card->add(make<GUIImage>(), {0, -4, 0.8}),
                             "resources/" + G::cnt->getData(Tables::RESOURCES, id)["img"].toText(), true);
        amounts_.push_back(card->addText("hint_3", {-66, 42, 132, 36}));
    }
}

double CommonCollectionSlot::cardScale() const {
    return std::min(1.0, roomForCards / (cardPitch * double(collection_["elements"].size())));
}

Point CommonCollectionSlot::placeOfCard(std::size_t index) const {
    return {cardPitch * cardScale() * (double(index) - (double(collection_["elements"].size()) - 1) / 2), 66};
}

std::optional<Point> CommonCollectionSlot::placeOfElement(const Value& resourceId) const {
    for (std::size_t i = 0; i < collection_["elements"].size(); ++i)
        if (collection_["elements"][i] == resourceId) return placeOfCard(i);
    return {};
}

void CommonCollectionSlot::setButtonAvailability(bool available) {
    isAvailable_ = available;
    showAmounts();
}

void CommonCollectionSlot::showAmounts() {
    if (!isInitied()) return;
    bool isComplete = true;
    for (std::size_t i = 0; i < amounts_.size(); ++i) {
        const int owned = G::player->getCharacteristic(collection_["elements"][i].text());
        amounts_[i]->setText(std::to_string(owned) + "/1");
        isComplete &= owned > 0;
    }
    button_->setEnabled(isComplete && isAvailable_);
}

void CommonCollectionSlot::collect() {
    setButtonAvailability(false);  // once, also with enough for twice
    for (const Value& id : collection_["elements"].items()) G::player->add(id.text(), -1);
    G::c2s->completeGachaCollection(collection_["id"].toText());
    G::popwMgr->removeCurrentPopup();
}

void CommonCollectionSlot::destroySlot() {
    if (!isInitied()) return;
    G::player->statusChanged.remove(bind(this, &CommonCollectionSlot::showAmounts));
    if (rewardFx_) std::exchange(rewardFx_, nullptr)->disable();
    button_ = nullptr;
    amounts_.clear();
    GridSlot::destroySlot();
}

}  // namespace fern
