#include "progress/heroes/MobileCrewFullSlot.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"
#include "progress/heroes/HeroSlot.h"

namespace fern {

namespace {

constexpr int hintText = 4204;
constexpr int okText = 4558;

// In drawing order.
constexpr HeroPlace backRow[] = {
    {"gaul", {231, 152}, {-0.846, 0.846}, 4207, {19, -155}, {0, -300}},
    {"bard", {-12, 158}, {-0.671, 0.671}, 4213, {28, -158}},
    {"foreigner", {-339, 166}, {0.722, 0.722}, 4206, {50, -212}},
    {"princess", {-141, 186}, {0.672, 0.672}, 4212, {8, -185}},
};
constexpr HeroPlace frontRow[] = {
    {"druid", {248, 247}, {0.672, 0.672}, 4210, {11, -119}},
    {"archer", {448, 216}, {-0.745, 0.745}, 4205, {13, -153}},
    {"dog", {-386, 229}, {0.618, 0.618}, 4214, {0, -73}, {-25, 0}},
    {"helper", {70, 252}, {-0.67, 0.67}, 4208, {3, -110}},
    {"warrior", {-241, 216}, {0.668, 0.668}, 4211, {12, -95}},
    {"innkeeper", {-108, 240}, {0.67, 0.67}, 4209, {22, -107}},
};

}  // namespace

MobileCrewFullSlot::MobileCrewFullSlot(const std::vector<std::string>& heroIds, bool triggerAnimation) {
    const bool isHe = G::playerState["avatar"] == "he";
    addImage("ground_grass_crew", {0, 340});
    addRow(backRow, heroIds);
    addImage(isHe ? "he" : "she", {-413, 180, isHe ? 0.699 : 0.701})->setMouseEnabled(false);
    addRow(frontRow, heroIds);
    addCloud();
    addHintAndButton();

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
        const Ref<HeroSlot> hero = heroes_.emplace_back(add(make<HeroSlot>(place), place.position));
        hero->spoke.add(bind(this, [this, speaker = hero.get()] { showLineOf(*speaker); }));
    }
}

void MobileCrewFullSlot::addCloud() {
    cloud_ = addGroup();
    cloud_->addImage("comic_cloud_quest_ipad", {0, -26, 1.1});
    line_ = cloud_->addText("hint_black", {-88, -76, 176, 80}, {}, {.vAlign = IText::MIDDLE});
    cloud_->setMouseEnabled(false);
    cloud_->setVisible(false);
}

void MobileCrewFullSlot::addHintAndButton() {
    addImage("paper_scroll", {0, -246})->setMouseEnabled(false);
    addText("hint_2", {-287, -264, 575, 34}, G::cnt->getLockit(hintText), {.vAlign = IText::MIDDLE});
    addImage("blend_button_under", {330, 334, 2.8});
    addButton("ok", "button_mobile_green_ipad", {330, 326, 0.9}, G::cnt->getLockit(okText),
              bind(G::popwMgr, &MobilePopupManager::removeCurrentPopup), {.closesCurrentPopup = true});
}

void MobileCrewFullSlot::animateNext() {
    if (nextToAnimate_ >= heroes_.size()) return;
    const Ref<HeroSlot> hero = heroes_[nextToAnimate_++];
    if (nextToAnimate_ == heroes_.size()) return hero->animateNewHero();
    hero->animationCompleted.addOnce(bind(this, &MobileCrewFullSlot::animateNext));
    hero->animateHero();
}

void MobileCrewFullSlot::showLineOf(const HeroSlot& hero) {
    const Point place = hero.cloudPosition();
    cloud_->setPosition(place.x, place.y);
    line_->setText(G::cnt->getLockit(hero.place.cloudText));
    cloud_->setVisible(true);
}

void MobileCrewFullSlot::dispose() {
    heroes_.clear();
    GUIContainer::dispose();
}

}  // namespace fern
