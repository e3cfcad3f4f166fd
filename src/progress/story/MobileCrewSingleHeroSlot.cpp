#include "progress/story/MobileCrewSingleHeroSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "platform/run/Tween.h"

namespace fern {

namespace {
constexpr int goOnText = 4261;

// The sides of the scene. Pictures look to the right, and clouds point to the left.
constexpr double hero = -1;
constexpr double enemy = 1;
}  // namespace

MobileCrewSingleHeroSlot::MobileCrewSingleHeroSlot(std::string_view id, std::string_view table) {
    const Value row = G::cnt->getData(table, id, {"hero"});
    addSpeaker(0, enemy, row["enemy"].text());
    addSpeaker(1, hero, row["hero"].isMissing() ? id : row["hero"].text());
    addLine(0, enemy, row["enemy_texts"][0]);
    addLine(1, hero, row["hero_texts"][0]);
    addLine(2, enemy, row["enemy_texts"][1]);
    addLine(3, hero, row["hero_texts"][1]);
    addText("tooltip_close", {-145, 318, 290, 36}, G::cnt->getLockit(goOnText));
    show();
}

Ref<GUIContainer> MobileCrewSingleHeroSlot::addPiece(std::size_t step, Point start) {
    const Ref<GUIContainer> piece = steps_[step].emplace_back(addGroup(start));
    piece->setVisible(false);
    return piece;
}

void MobileCrewSingleHeroSlot::addSpeaker(std::size_t step, double side, std::string_view picture) {
    if (picture == "avatar") picture = G::playerState["avatar"] == "he" ? "he" : "she";
    const Ref<GUIContainer> piece = addPiece(step, {500 * side, 400 * side});
    piece->addImage("grass_ground_ipad", {420 * side, 350, 1.92 * side, 1.48});
    piece->addImage("grass_stand", {395 * side, 305, -side, 1});
    piece->addImage(picture, {395 * side, 280, -side, 1});
}

void MobileCrewSingleHeroSlot::addLine(std::size_t step, double side, const Value& textId) {
    if (textId.toInt() <= 0) return;
    const auto cloud = addPiece(step, {500 * side, 0})->addGroup({16 * side, -240 + 135 * int(step)});
    cloud->addImage("cloud_3", {0, 0, -side, 1});
    cloud->addText("information", {-235 - 14 * side, -49, 470, 98}, G::cnt->getLockit(textId),
                   {.vAlign = IText::MIDDLE});
}

void MobileCrewSingleHeroSlot::show(int steps) {
    for (; steps > 0 && !isEverythingVisible(); --steps) {
        for (const Ref<GUIContainer>& piece : steps_[currentStep_++]) {
            piece->setVisible(true);
            platform::Tween::to(piece, 0.3, {{"x", 0}, {"y", 0}});
        }
    }
}

void MobileCrewSingleHeroSlot::dispose() {
    steps_ = {};
    GUIContainer::dispose();
}

}  // namespace fern
