/*
 * Shows either the whole crew at once or a comic about one hero followed by the crew. The layout
 * argument decides in the constructor. In the comic layout, screen taps drive the rest: they
 * reveal the comic and, once it is complete, exchange it for the animated crew.
 */
#include "progress/heroes/MobileHeroCrewPopup.h"

#include "characters/heroes/VillagePeopleManager.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "progress/heroes/MobileCrewFullSlot.h"
#include "progress/story/MobileCrewSingleHeroSlot.h"

namespace fern {

namespace {
constexpr int titleText = 4203;
}

// Expects the layout first and the hero's id second; the id is used by the comic alone.
Ref<MobilePopupWindow> MobileHeroCrewPopup::create(const Value& arguments) {
    return make<MobileHeroCrewPopup>(arguments[0].toInt(), arguments[1].text());
}

MobileHeroCrewPopup::MobileHeroCrewPopup(int layout, std::string_view heroId)
    : MobilePopupWindow({.overTopPanel = true}) {
    addStoryStage(*this);
    addImage("window_title_ipad", {0, -343, 1.4, 1.3});
    addText("viniette", {-220, -363, 440, 44}, G::cnt->getLockit(titleText), {.vAlign = IText::MIDDLE});
    layout == NEW_HERO_LAYOUT ? addComic(heroId) : addCrew(false);
    keepCentered();
}

MobileHeroCrewPopup::~MobileHeroCrewPopup() = default;

void MobileHeroCrewPopup::addComic(std::string_view heroId) {
    comic_ = add(make<MobileCrewSingleHeroSlot>(heroId, Tables::CREW, getEffectivePopupWidth()));
    // The comic's first step waits until the window has finished coming in.
    animatedIn.addOnce(bind(comic_, &MobileCrewSingleHeroSlot::show, 1));
    listeners.onScreenTap(bind(this, &MobileHeroCrewPopup::onScreenTap));
    listeners.onBackKey(bind(this, &MobileHeroCrewPopup::handleClose));
}

void MobileHeroCrewPopup::addCrew(bool animated) {
    add(make<MobileCrewFullSlot>(G::vllgrsMgr->getVillagersByArrivalTime(), animated));
}

void MobileHeroCrewPopup::onScreenTap() {
    // After the exchange below, comic_ is empty, so later taps neither add a second crew nor
    // disturb the heroes' own taps.
    if (!comic_) return;
    if (!comic_->isEverythingVisible()) return comic_->show();
    addCrew(true);
    disposeChild(std::exchange(comic_, nullptr));
}

}  // namespace fern
