/*
 * Draws the card of one achievement group and keeps it up to date while it is on show. Showing
 * subscribes to the manager's progress signal and builds the widgets; hiding undoes both, so a
 * hidden card holds no children. The card is not patched piece by piece: a claim, or progress in
 * its group, builds it anew from the manager's present state. Building looks for the first active
 * achievement and from it derives the stars, the texts, and either the bar, the claim button or
 * the completed note. Coordinates are measured from the card's centre.
 */
#include "progress/achievements/AchievementSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/achievements/Achievement.h"
#include "economy/achievements/AchievementManager.h"
#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/RewardPicture.h"
#include "platform/run/Tween.h"

namespace fern {

namespace {

constexpr int claimText = 6078;
constexpr int completedText = 6079;
constexpr int rewardsText = 269;

constexpr double margin = 16;
constexpr double rewardsWidth = 216;
constexpr double textsLeft = 166;  // from the card's left edge
// mostStars only reserves room between bar and stars on a broad card. It does not limit addStars,
// which draws one star for each achievement of the group.
constexpr double starPitch = 54, mostStars = 3;
constexpr double barWidth = 278;
constexpr double broadCard = 1100;  // has the bar beside the texts, not beneath them

}  // namespace

void AchievementSlot::show() {
    G::achvMgr->progressed.add(bind(this, &AchievementSlot::onProgressed));
    rebuild();
}

// Removal passes a newly made bind, so it has to name the same object and method as the one in
// show.
void AchievementSlot::hide() {
    G::achvMgr->progressed.remove(bind(this, &AchievementSlot::onProgressed));
    removeAllChildren(true);
    // The cloud was one of the children just removed. Keeping the reference would make the next
    // showCloud dispose of it again.
    cloud_ = nullptr;
}

// The old widgets go last, so that the pictures which both show stay loaded.
void AchievementSlot::rebuild() {
    // A copy, because build adds to the children: this list must hold the old widgets alone, or
    // the new ones would be disposed of too. The cloud is among the old ones, hence the reset
    // below.
    const std::vector<Ref<GUIContainer>> old = children();
    cloud_ = nullptr;
    build();
    for (const Ref<GUIContainer>& child : old) disposeChild(child);
}

void AchievementSlot::build() {
    const Value ids = group_["achievements"];
    // Counts the achievements before the first active one. Of three, with only the last active,
    // shown is 2 and two stars are lit. With none active it ends at 3: all stars are lit, and the
    // id falls back to the last one, ids[2], for the description and the full bar.
    std::size_t shown = 0;
    while (shown < ids.size() && !G::achvMgr->isAchievementActive(ids[shown].toText())) ++shown;
    const Ref<Achievement> achievement = G::achvMgr->getAchievement(ids[shown].toText());
    const Value id = ids[achievement ? shown : shown - 1];

    const double left = -width_ / 2, rewardsLeft = width_ / 2 - margin - rewardsWidth;
    addStretched(*this, "card", {left, -height / 2, width_, height});
    addStretched(*this, "inset", {rewardsLeft, margin - height / 2, rewardsWidth, height - 2 * margin});
    addImage("gold_disc", {left + 84, 0});
    const Ref<GUIImage> picture = add(make<GUIImage>(), {left + 84, 0});
    picture->setMaxSize(78, 78);
    GUIAssets::drawImage(*picture, "achievements/" + group_["img"].toText(), true);
    const bool isBroad = width_ > broadCard;
    const double textsTop = isBroad ? -52 : -69, room = isBroad ? 58 : 40;  // beside the bar, a text may take two lines
    // The texts end 8 before whatever stands to their right: the bar on a broad card, the first
    // star on a narrow one. At width 1000 with three stars, the first star is at 110, so the texts
    // end at 110 - 27 - 8 = 75 and are 75 + 500 - 166 = 409 wide.
    const double textsRight = (isBroad ? barArea().x : placeOfStar(0).x - starPitch / 2) - 8;
    const double textWidth = textsRight - left - textsLeft;
    addText("heading_small", {left + textsLeft, textsTop, textWidth, 44}, G::cnt->getLockit(group_["name_text_id"]),
            {.hAlign = IText::LEFT, .multiline = false});
    TextOptions description = describing(id);
    description.hAlign = IText::LEFT;
    addText("ink_small", {left + textsLeft, textsTop + 39, textWidth, room},
            G::cnt->getLockit(group_["description_text_id"]), description);

    // Nothing is left to claim: the bar shows the required count as both done and total, and the
    // note takes the place of the rewards.
    if (!achievement) {
        const int required = G::achvMgr->getAchievementRequiredActions(id.toText());
        addStars(shown);
        addProgress(required, required);
        addText("condition_done", {rewardsLeft + 8, -50, rewardsWidth - 16, 100}, G::cnt->getLockit(completedText),
                {.vAlign = IText::MIDDLE});
        return;
    }

    const Achievement::Progress progress = achievement->getProgressData();
    // Reached but not yet claimed: the achievement is still the active one, so its star is not in
    // shown and is added by hand. The button then takes the bar's place.
    const bool isReached = progress.doneActions >= progress.totalActions;
    addStars(isReached ? shown + 1 : shown);
    if (isReached)
        addButton("ok", "button_mobile_green_ipad", buttonPlace(barArea()), G::cnt->getLockit(claimText),
                  bind(this, &AchievementSlot::claim, id.toText()));
    else
        addProgress(progress.doneActions, progress.totalActions);
    addRewards(id.toText());
}

// The claim button fills it.
Rectangle AchievementSlot::barArea() const {
    // This local height hides the class constant of 146, so -height / 2 below is -29 and centres
    // the bar on the card. On a narrow card the bar runs from 9 to 67, just inside the lower edge
    // at 73.
    constexpr double height = 58;
    if (width_ <= broadCard) return {textsLeft - width_ / 2, 9, barWidth, height};
    return {starsMiddle() - mostStars * starPitch / 2 - 32 - barWidth, -height / 2, barWidth, height};
}

double AchievementSlot::starsMiddle() const { return width_ / 2 - margin - rewardsWidth - 104; }

// Spreads the stars evenly around starsMiddle. Halving is done in doubles so that an even count
// gets half pitches: two stars stand at -27 and +27, three at -54, 0 and +54.
Point AchievementSlot::placeOfStar(std::size_t index) const {
    return {starsMiddle() + starPitch * (double(index) - (double(group_["achievements"].size()) - 1) / 2), 0};
}

void AchievementSlot::addStars(std::size_t lit) {
    // The lambda takes i by value, since the loop is long over when a star is tapped.
    for (std::size_t i = 0; i < group_["achievements"].size(); ++i)
        addImage(i < lit ? "star_on" : "star_off", placeOfStar(i))->addListener("touchTap", bind(this, [this, i] {
                                                                                    showCloud(i);
                                                                                }));
}

void AchievementSlot::addProgress(int done, int total) {
    add(make<GUIProgressBar>("progressbar_achievement", 260, 34, done, 0, total,
                             std::to_string(done) + "/" + std::to_string(total), "progress_1"),
        barArea().center());
}

// Both the heading and the line of rewards are centred on the inset that build has drawn at the
// right edge.
void AchievementSlot::addRewards(const std::string& id) {
    const double middle = width_ / 2 - margin - rewardsWidth / 2;
    addText("ink_small", {middle - rewardsWidth / 2, -48, rewardsWidth, 30}, G::cnt->getLockit(rewardsText));
    addRewardLine(*this, G::cnt->getData(Tables::ACHIEVEMENT, id)["rewards"], {middle, 14}, 46);
}

// Above the star, whose card has room for one line there.
void AchievementSlot::showCloud(std::size_t star) {
    // One cloud at a time: a second tap replaces the first cloud, even halfway through its fade.
    // cloud_ is null before the first tap and after each rebuild.
    disposeChild(cloud_);
    cloud_ = addGroup({placeOfStar(star).x, -28});
    // The cloud is wide enough to cover neighbouring stars, and must not take their taps.
    cloud_->setMouseEnabled(false);
    cloud_->addImage("achievement_cloud");
    TextOptions words = describing(group_["achievements"][star]);
    words.multiline = false;
    cloud_->addText("hint_2", {-154, -46, 308, 36}, G::cnt->getLockit(group_["description_text_id"]), words);
    platform::Tween::to(cloud_, 0.5, {{"alpha", 0}}, {.delay = 1});
}

// The description tells how many actions this achievement needs.
TextOptions AchievementSlot::describing(const Value& id) const {
    return {.parameters = {G::achvMgr->getAchievementRequiredActions(id.toText())}, .vAlign = IText::MIDDLE};
}

// The rewards are claimed first, so that the rebuild already finds the next active achievement, or
// none.
void AchievementSlot::claim(const std::string& id) {
    G::achvMgr->claimAchievementRewards(id);
    rebuild();
}

// The signal tells of progress in all groups; a card answers for its own id only, and not once
// disposed of.
void AchievementSlot::onProgressed(const std::string&, const std::string& group) {
    if (!isDisposed() && group_["id"] == group) rebuild();
}

}  // namespace fern
