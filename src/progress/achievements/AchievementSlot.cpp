#include "progress/achievements/AchievementSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/achievements/Achievement.h"
#include "economy/achievements/AchievementManager.h"
#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/RewardPicture.h"
#include "platform/run/Tween.h"

namespace fern {

namespace {

constexpr int claimText = 6078;
constexpr int completedText = 6079;
constexpr int rewardsText = 269;

constexpr double rightMiddle = 350;  // of the rewards

Point placeOfStar(std::size_t index) { return {-268 + 56 * double(index), 46}; }

}  // namespace

void AchievementSlot::show() {
    G::achvMgr->progressed.add(bind(this, &AchievementSlot::onProgressed));
    rebuild();
}

void AchievementSlot::hide() {
    G::achvMgr->progressed.remove(bind(this, &AchievementSlot::onProgressed));
    removeAllChildren(true);
    cloud_ = nullptr;
}

// The old widgets go last, so that the pictures which both show stay loaded.
void AchievementSlot::rebuild() {
    const std::vector<Ref<GUIContainer>> old = children();
    cloud_ = nullptr;
    build();
    for (const Ref<GUIContainer>& child : old) disposeChild(child);
}

void AchievementSlot::build() {
    const Value ids = group_["achievements"];
    std::size_t shown = 0;
    while (shown < ids.size() && !G::achvMgr->isAchievementActive(ids[shown].toText())) ++shown;
    const Ref<Achievement> achievement = G::achvMgr->getAchievement(ids[shown].toText());
    const Value id = ids[achievement ? shown : shown - 1];

    addImage("achievement_card");
    GUIAssets::drawImage(*add(make<GUIImage>(), {-392, 0}), "achievements/" + group_["img"].toText(), true);
    addText("expansion_name", {-296, -76, 510, 46}, G::cnt->getLockit(group_["name_text_id"]), {.hAlign = IText::LEFT});
    TextOptions description = describing(id);
    description.hAlign = IText::LEFT;
    addText("information", {-296, -26, 510, 38}, G::cnt->getLockit(group_["description_text_id"]), description);

    if (!achievement) {
        const int required = G::achvMgr->getAchievementRequiredActions(id.toText());
        addStars(shown);
        addProgress(required, required);
        addText("condition_done", {rightMiddle - 110, -50, 220, 100}, G::cnt->getLockit(completedText),
                {.vAlign = IText::MIDDLE});
        return;
    }

    const Achievement::Progress progress = achievement->getProgressData();
    const bool isReached = progress.doneActions >= progress.totalActions;
    addStars(isReached ? shown + 1 : shown);
    if (isReached)
        addButton("ok", "button_mobile_green_ipad", {70, 46, 0.85, 0.78}, G::cnt->getLockit(claimText),
                  bind(this, &AchievementSlot::claim, id.toText()));
    else
        addProgress(progress.doneActions, progress.totalActions);
    addRewards(id.toText());
}

void AchievementSlot::addStars(std::size_t lit) {
    for (std::size_t i = 0; i < group_["achievements"].size(); ++i)
        addImage(i < lit ? "achievement_star" : "achievement_star_brown", placeOfStar(i))
            ->addListener("touchTap", bind(this, [this, i] { showCloud(i); }));
}

void AchievementSlot::addProgress(int done, int total) {
    add(make<GUIProgressBar>("progressbar_achievement", 260, 34, done, 0, total,
                             std::to_string(done) + "/" + std::to_string(total), "progress_1"),
        {70, 46});
}

void AchievementSlot::addRewards(const std::string& id) {
    addText("hint_2", {rightMiddle - 110, -68, 220, 34}, G::cnt->getLockit(rewardsText));
    addRewardRow(*this, G::cnt->getData(Tables::ACHIEVEMENT, id)["rewards"], {rightMiddle, 0}, 72,
                 {.size = 56, .amountStyle = "hint_3"});
}

void AchievementSlot::showCloud(std::size_t star) {
    disposeChild(cloud_);
    cloud_ = addGroup({placeOfStar(star).x, -18});
    cloud_->setMouseEnabled(false);
    cloud_->addImage("achievement_cloud");
    cloud_->addText("hint_2", {-150, -44, 300, 68}, G::cnt->getLockit(group_["description_text_id"]),
                    describing(group_["achievements"][star]));
    platform::Tween::to(cloud_, 0.5, {{"alpha", 0}}, {.delay = 1});
}

// The description tells how many actions this achievement needs.
TextOptions AchievementSlot::describing(const Value& id) const {
    return {.parameters = {G::achvMgr->getAchievementRequiredActions(id.toText())}, .vAlign = IText::MIDDLE};
}

void AchievementSlot::claim(const std::string& id) {
    G::achvMgr->claimAchievementRewards(id);
    rebuild();
}

void AchievementSlot::onProgressed(const std::string&, const std::string& group) {
    if (!isDisposed() && group_["id"] == group) rebuild();
}

}  // namespace fern
