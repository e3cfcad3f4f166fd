/*
 * Arranges the crew in two rows around the player's figure and lets them speak. The constructor
 * adds things from back to front, creates slots for the heroes in the list and sorts them by
 * arrival. They then either appear at once or pop up one after another through animateNext, where
 * each arrival triggers the next. A tapped hero, or the newest one on arriving, sends `spoke`, and
 * showLineOf replaces the previous line with the new one.
 */
#include "progress/heroes/MobileCrewFullSlot.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "gui/windows/Speech.h"
#include "progress/heroes/HeroSlot.h"

namespace fern {

namespace {

constexpr int hintText = 4204;
constexpr int okText = 4558;

constexpr double feetToOrigin = 30;  // of the pictures
constexpr double lineWidth = 254, shortLineWidth = 130;
constexpr double shoulders = 100;  // of the front row

// An arc around the player's own figure, from the back to the front. Pictures look to the right. Who usually comes next
// stands on the other side.
constexpr HeroPlace backRow[] = {
    {"foreigner", {-302, 150}, {0.66, 0.66}, 4206}, {"princess", {-102, 142}, {0.66, 0.66}, 4212},
    {"innkeeper", {102, 142}, {-0.66, 0.66}, 4209}, {"archer", {302, 150}, {-0.66, 0.66}, 4205},
    {"bard", {-200, 209}, {0.8, 0.8}, 4213},        {"warrior", {206, 209}, {-0.8, 0.8}, 4211},
};
constexpr HeroPlace frontRow[] = {
    {"helper", {-400, 251}, {0.8, 0.8}, 4208},
    {"gaul", {400, 251}, {-0.8, 0.8}, 4207},
    {"druid", {-290, 290}, {0.66, 0.66}, 4210},
    {"dog", {118, 282}, {0.56, 0.56}, 4214},
};

}  // namespace

MobileCrewFullSlot::MobileCrewFullSlot(const std::vector<std::string>& heroIds, bool triggerAnimation) {
    const bool isHe = G::playerState["avatar"] == "he";
    glow_ = addImage("glow");
    glow_->setVisible(false);
    glow_->setMouseEnabled(false);
    // Must exist before the first addRow, which hands it to the slots, and must be added before
    // the figures so that their effects stay behind them.
    effects_ = addGroup();
    addRow(backRow, heroIds);
    addImage("grass_shadow_ipad", {0, 236, 0.9})->setMouseEnabled(false);
    addImage(isHe ? "he" : "she", {0, 236 - feetToOrigin * 0.9, 0.9})->setMouseEnabled(false);
    addRow(frontRow, heroIds);
    addImage("paper_scroll", {0, -246})->setMouseEnabled(false);
    addText("hint_2", {-287, -264, 575, 34}, G::cnt->getLockit(hintText), {.vAlign = IText::MIDDLE});
    addButton("ok", "button_mobile_green_ipad", buttonPlace({-140, 304, 280, 66}), G::cnt->getLockit(okText),
              bind(G::popwMgr, &MobilePopupManager::removeCurrentPopup), {.closesCurrentPopup = true});

    // The slots were created in the order of the places, so they are sorted by their position in
    // heroIds. animateNext depends on this to find the newest at the end. What is painted over
    // what does not change, since only the vector is reordered.
    std::ranges::sort(heroes_, {}, [&](const auto& hero) { return std::ranges::find(heroIds, hero->place.heroId); });
    if (triggerAnimation)
        GUIAssets::registerForLoadingCompleted(bind(this, &MobileCrewFullSlot::animateNext));
    else
        for (const Ref<HeroSlot>& hero : heroes_) hero->showHero();
}

MobileCrewFullSlot::~MobileCrewFullSlot() = default;

// Only those of the crew get a place, so no picture of a stranger is loaded.
void MobileCrewFullSlot::addRow(std::span<const HeroPlace> places, const std::vector<std::string>& heroIds) {
    for (const HeroPlace& place : places) {
        if (std::ranges::find(heroIds, place.heroId) == heroIds.end()) continue;
        const Point feet = place.position;
        // The shadow lies at the feet and takes the scale without its sign, as mirrored heroes
        // have a negative one.
        addImage("grass_shadow_ipad", {feet.x, feet.y, std::abs(place.scale.x)})->setMouseEnabled(false);
        // The slot's origin is above the feet by the scaled distance: feet at 150 with a scale of
        // 0.66 put it at 130.2.
        const Ref<HeroSlot> hero = heroes_.emplace_back(
            add(make<HeroSlot>(place, *effects_), {feet.x, feet.y - feetToOrigin * place.scale.y}));
        hero->spoke.add(bind(this, [this, speaker = hero.get()] { showLineOf(*speaker); }));
    }
}

// The last hero gets the newcomer's entrance and has no successor to trigger; a crew of one starts
// there directly. For the others, the listener is attached before the animation starts, so its
// signal cannot be missed. An empty crew returns at once.
void MobileCrewFullSlot::animateNext() {
    if (nextToAnimate_ >= heroes_.size()) return;
    const Ref<HeroSlot> hero = heroes_[nextToAnimate_++];
    if (nextToAnimate_ == heroes_.size()) return hero->animateNewHero();
    hero->animationCompleted.addOnce(bind(this, &MobileCrewFullSlot::animateNext));
    hero->animateHero();
}

// Above the speaker's head. Over a small one stand others, so the words lie beside it.
void MobileCrewFullSlot::showLineOf(const HeroSlot& hero) {
    // One line shows at a time: the old group is taken out of line_ and disposed before the new
    // one is made.
    disposeChild(std::exchange(line_, nullptr));
    line_ = addGroup();
    line_->setMouseEnabled(false);
    const Point head = hero.headTop();
    const std::string words = G::cnt->getLockit(hero.place.cloudText);
    if (head.y > shoulders) {
        const double mouth = head.y + 42;
        addSpeech(*line_, {words, head.x + 90, mouth - 14, shortLineWidth}, mouth + 10, Tail::left);
    } else {
        // Centres the words over the head but keeps them between -496 and 496. A head at -400
        // would put the left edge at -527, so it moves to -496, while the last argument still
        // passes the head's own x.
        const double left = std::clamp(head.x - lineWidth / 2, -496.0, 496 - lineWidth);
        addSpeech(*line_, {words, left, head.y - 34, lineWidth, true}, head.x);
    }
    // Halfway between the top of the head and the slot's origin.
    glow_->setPosition(head.x, (head.y + hero.y()) / 2.0);
    glow_->setVisible(true);
}

void MobileCrewFullSlot::dispose() {
    heroes_.clear();
    GUIContainer::dispose();
}

}  // namespace fern
