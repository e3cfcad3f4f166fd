/*
 * Plays a comic in four steps, in which enemy and hero take turns. The constructor makes the
 * speakers and bubbles hidden and sorts them into steps_; show() then reveals a step and slides
 * its pieces into place. The spoken lines stand in lines_ in the order of the steps, so the
 * visible ones are at its front, and their count tells show() how far told_ has to rise. Finally
 * write() draws their bubbles again to suit the new height.
 */
#include "progress/story/MobileCrewSingleHeroSlot.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Speech.h"
#include "platform/run/Tween.h"

namespace fern {

namespace {

constexpr int goOnText = 4261;

// The sides of the scene. Pictures look to the right.
constexpr double hero = -1;
constexpr double enemy = 1;

constexpr double feetY = 312, speakerWidth = 240, toRim = 14;
constexpr double linePitch = 135, newestLineTop = 129;  // beside the speakers
constexpr double mouthOfTall = 95, mouthOfSmall = 160;

std::string pictureOf(std::string_view hero) {
    if (hero == "avatar") return G::playerState["avatar"] == "he" ? "he" : "she";
    return std::string(hero);
}

double mouthOf(std::string_view picture) {
    return picture == "dog" || picture.starts_with("thorn") ? mouthOfSmall : mouthOfTall;
}

}  // namespace

MobileCrewSingleHeroSlot::MobileCrewSingleHeroSlot(std::string_view id, std::string_view table, double width)
    : halfWidth_(width / 2) {
    setMouseEnabled(false);  // the stage behind it takes the taps of who reads on
    const Value row = G::cnt->getData(table, id, {"hero"});
    addImage("thorn_flag", {halfWidth_ - 62, 11, -1, 1});
    addImage("thorn_hedge", {halfWidth_ - 242, 74});
    // A row without a hero belongs to the hero itself, so its id names the picture.
    const std::string left = pictureOf(row["hero"].isMissing() ? id : row["hero"].text());
    const std::string right = pictureOf(row["enemy"].text());
    const auto enemyGroup = addSpeaker(enemy, right), heroGroup = addSpeaker(hero, left);
    told_ = addGroup();
    for (const int line : {0, 1}) {
        steps_[std::size_t(2 * line)] = addLine(enemy, mouthOf(right), row["enemy_texts"][line]);
        steps_[std::size_t(2 * line + 1)] = addLine(hero, mouthOf(left), row["hero_texts"][line]);
    }
    // The speakers join the first two steps even if they have no line there, so both come in.
    steps_[0].push_back(enemyGroup);
    steps_[1].push_back(heroGroup);
    addStretched(*this, "scene_hint", {-130, 320, 260, 44});
    addText("sign", {-120, 322, 240, 40}, G::cnt->getLockit(goOnText), {.vAlign = IText::MIDDLE, .multiline = false});
    show();
}

Ref<GUIContainer> MobileCrewSingleHeroSlot::addSpeaker(double side, std::string_view picture) {
    // The group starts away from its place, the hero's up and to the left, the enemy's down and to
    // the right. Its contents are laid out for 0, 0, where show() slides it.
    const Ref<GUIContainer> speaker = addGroup({500 * side, 400 * side});
    const double middle = side * (halfWidth_ - toRim - speakerWidth / 2);
    speaker->addImage("grass_shadow_ipad", {middle, feetY - 2, 1.1});
    // The negative scale mirrors the enemy, who has to look left.
    speaker->addImage(picture, {middle, feetY - 34, -1.15 * side, 1.15});
    speaker->setVisible(false);
    return speaker;
}

// Nothing for a speaker who says nothing.
MobileCrewSingleHeroSlot::Pieces MobileCrewSingleHeroSlot::addLine(double side, double mouth, const Value& textId) {
    // There is no entry in lines_ either, so a missing line leaves no gap between the others.
    if (textId.toInt() <= 0) return {};
    const Ref<GUIContainer> bubble = told_->addGroup({500 * side, 0});
    bubble->setVisible(false);
    lines_.push_back({bubble, G::cnt->getLockit(textId), side, mouth});
    return {bubble};
}

void MobileCrewSingleHeroSlot::show(int steps) {
    // Asking for more steps than are left just shows the rest.
    for (; steps > 0 && !isEverythingVisible(); --steps)
        for (const Ref<GUIContainer>& piece : steps_[currentStep_++]) {
            piece->setVisible(true);
            platform::Tween::to(piece, 0.3, {{"x", 0}, {"y", 0}});
        }
    const auto told = std::ranges::count_if(lines_, [](const Line& line) { return line.bubble->visible(); });
    // The enemy may have come in without a word, and then there is nothing to move.
    if (told == 0) return;
    // With three lines told_ goes to -270. The third line has its top at 129 + 2 * 135 = 399 and
    // so appears at 129, while the first has risen to -141.
    const double moved = linePitch * double(1 - told);
    platform::Tween::to(told_, 0.3, {{"y", moved}});
    for (std::size_t i = 0; i < std::size_t(told); ++i) write(lines_[i], newestLineTop + linePitch * double(i), moved);
}

// Anew whenever the lines move, because its tail stays turned to the speaker's mouth. The old widgets go last, so that
// their pictures stay loaded.
void MobileCrewSingleHeroSlot::write(const Line& line, double top, double moved) {
    constexpr double tail = 30, widest = 620;
    // A half width of 600 gives an edge of 330 and the full 620. At 500 the edge is 230, and the
    // bubble fills the 460 that are left between the speakers.
    const double edge = halfWidth_ - speakerWidth - tail, width = std::min(widest, 2 * edge);
    // A copy, because the bubble's children change in the lines below.
    const std::vector<Ref<GUIContainer>> old = line.bubble->children();
    // The mouth stays where it is while told_ moves, so its height is converted to that group:
    // with told_ at -270, a mouth at 95 is at 365 inside it.
    addSpeech(*line.bubble, {line.words, line.side > 0 ? edge - width : -edge, top, width}, line.mouth - moved,
              line.side > 0 ? Tail::right : Tail::left);
    for (const Ref<GUIContainer>& child : old) line.bubble->disposeChild(child);
}

void MobileCrewSingleHeroSlot::dispose() {
    steps_ = {};
    lines_.clear();
    GUIContainer::dispose();
}

}  // namespace fern
