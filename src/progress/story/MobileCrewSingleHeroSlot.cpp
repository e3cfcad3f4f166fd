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

std::string pictureOf(std::string_view hero) {
    if (hero == "avatar") return G::playerState["avatar"] == "he" ? "he" : "she";
    return std::string(hero);
}

}  // namespace

MobileCrewSingleHeroSlot::MobileCrewSingleHeroSlot(std::string_view id, std::string_view table, double width)
    : halfWidth_(width / 2) {
    setMouseEnabled(false);  // the stage behind it takes the taps of who reads on
    const Value row = G::cnt->getData(table, id, {"hero"});
    addImage("thorn_flag", {halfWidth_ - 62, 11, -1, 1});
    addImage("thorn_hedge", {halfWidth_ - 242, 74});
    const auto enemyGroup = addSpeaker(enemy, row["enemy"].text());
    const auto heroGroup = addSpeaker(hero, pictureOf(row["hero"].isMissing() ? id : row["hero"].text()));
    lines_ = addGroup();
    steps_ = {addLine(enemy, row["enemy_texts"][0]), addLine(hero, row["hero_texts"][0]),
              addLine(enemy, row["enemy_texts"][1]), addLine(hero, row["hero_texts"][1])};
    steps_[0].push_back(enemyGroup);
    steps_[1].push_back(heroGroup);
    addStretched(*this, "scene_hint", {-130, 320, 260, 44});
    addText("sign", {-120, 322, 240, 40}, G::cnt->getLockit(goOnText), {.vAlign = IText::MIDDLE, .multiline = false});
    show();
}

Ref<GUIContainer> MobileCrewSingleHeroSlot::addSpeaker(double side, std::string_view picture) {
    const Ref<GUIContainer> speaker = addGroup({500 * side, 400 * side});
    const double middle = side * (halfWidth_ - toRim - speakerWidth / 2);
    speaker->addImage("grass_shadow_ipad", {middle, feetY - 2, 1.1});
    speaker->addImage(picture, {middle, feetY - 34, -1.15 * side, 1.15});
    speaker->setVisible(false);
    return speaker;
}

// Nothing for a speaker who says nothing.
MobileCrewSingleHeroSlot::Pieces MobileCrewSingleHeroSlot::addLine(double side, const Value& textId) {
    if (textId.toInt() <= 0) return {};
    constexpr double tail = 30, widest = 620;
    const double top = newestLineTop + linePitch * double(lines_->children().size());
    const Ref<GUIContainer> line = lines_->addGroup({500 * side, 0});
    const double edge = halfWidth_ - speakerWidth - tail, width = std::min(widest, 2 * edge);
    addSpeech(*line, {G::cnt->getLockit(textId), side > 0 ? edge - width : -edge, top, width}, top + 36,
              side > 0 ? Tail::right : Tail::left);
    line->setVisible(false);
    return {line};
}

void MobileCrewSingleHeroSlot::show(int steps) {
    for (; steps > 0 && !isEverythingVisible(); --steps)
        for (const Ref<GUIContainer>& piece : steps_[currentStep_++]) {
            piece->setVisible(true);
            platform::Tween::to(piece, 0.3, {{"x", 0}, {"y", 0}});
        }
    const auto told = std::ranges::count_if(lines_->children(), [](const auto& line) { return line->visible(); });
    if (told > 0) platform::Tween::to(lines_, 0.3, {{"y", linePitch * double(1 - told)}});
}

void MobileCrewSingleHeroSlot::dispose() {
    steps_ = {};
    GUIContainer::dispose();
}

}  // namespace fern
