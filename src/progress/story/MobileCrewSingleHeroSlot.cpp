#include "progress/story/MobileCrewSingleHeroSlot.h"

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

constexpr double feetY = 312;
constexpr double bubbleWidth = 466, bubbleBottom = -88;

// A bubble hangs beside a head, but over one that is low.
struct LowSpeaker {
    std::string_view picture;
    double headInFront, headTop;
};
constexpr LowSpeaker lowSpeakers[] = {{"dog", 62, 104}, {"thorn_bush_spy", 0, 150}, {"thorn_turtle", 64, 140}};

std::string pictureOf(std::string_view hero) {
    if (hero == "avatar") return G::playerState["avatar"] == "he" ? "he" : "she";
    return std::string(hero);
}

}  // namespace

MobileCrewSingleHeroSlot::MobileCrewSingleHeroSlot(std::string_view id, std::string_view table, double width)
    : speakerX_(width / 2 - 200) {
    const Value row = G::cnt->getData(table, id, {"hero"});
    addImage("thorn_flag", {width / 2 - 62, 11, -1, 1});
    addImage("thorn_hedge", {width / 2 - 242, 74});
    const std::string friendly = pictureOf(row["hero"].isMissing() ? id : row["hero"].text());
    const std::string angry = row["enemy"].toText();
    addSpeaker(hero, friendly);
    addSpeaker(enemy, angry);
    lines_ = {addLine(enemy, angry, row["enemy_texts"][0]), addLine(hero, friendly, row["hero_texts"][0]),
              addLine(enemy, angry, row["enemy_texts"][1]), addLine(hero, friendly, row["hero_texts"][1])};
    addStretched(*this, "scene_hint", {-130, 320, 260, 44});
    addText("sign", {-120, 322, 240, 40}, G::cnt->getLockit(goOnText), {.vAlign = IText::MIDDLE, .multiline = false});
    show();
}

void MobileCrewSingleHeroSlot::addSpeaker(double side, std::string_view picture) {
    addImage("grass_shadow_ipad", {speakerX_ * side, feetY - 2, 1.1});
    addImage(picture, {speakerX_ * side, feetY - 34, -1.15 * side, 1.15});
}

// Nothing for a speaker who says nothing.
Ref<GUIContainer> MobileCrewSingleHeroSlot::addLine(double side, std::string_view speaker, const Value& textId) {
    if (textId.toInt() <= 0) return nullptr;
    const Ref<GUIContainer> line = addGroup();
    const std::string words = G::cnt->getLockit(textId);
    const auto low = std::ranges::find(lowSpeakers, speaker, &LowSpeaker::picture);
    if (low == std::end(lowSpeakers)) {
        const double mouth = side * (speakerX_ - 70), left = side * (speakerX_ - 277) - bubbleWidth / 2;
        addSpeech(*line, {words, left, bubbleBottom, bubbleWidth, true}, mouth,
                  side > 0 ? Tail::belowToTheRight : Tail::belowToTheLeft);
    } else {
        const double mouth = side * (speakerX_ - low->headInFront), left = side * (speakerX_ - 150) - bubbleWidth / 2;
        addSpeech(*line, {words, left, low->headTop - 40, bubbleWidth, true}, mouth);
    }
    line->setVisible(false);
    return line;
}

// Only the last line stays, above whoever says it.
void MobileCrewSingleHeroSlot::show(int steps) {
    for (; steps > 0 && !isEverythingVisible(); --steps) {
        const Ref<GUIContainer> next = lines_[currentStep_++];
        if (!next) continue;
        for (const Ref<GUIContainer>& line : lines_)
            if (line) line->setVisible(line == next);
        next->setAlpha(0);
        platform::Tween::to(next, 0.2, {{"alpha", 1}});
    }
}

void MobileCrewSingleHeroSlot::dispose() {
    lines_ = {};
    GUIContainer::dispose();
}

}  // namespace fern
