/*
 * Presents one unlocked job on a card, with its hero to the right and a button below. The
 * constructor divides the page and addCard fills the left part with the shared hero pieces. The
 * button hands offerJobs to `answer`, and offerJobs looks up the hero's production to offer the
 * jobs there.
 */
#include "progress/heroes/MobileHeroJobUnlockedPopup.h"

#include "buildings/production/HeroProduction.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "progress/heroes/HeroParts.h"

namespace fern {

namespace {
constexpr int titleText = 2020;
constexpr int startText = 2021;
constexpr int payText = 269;

constexpr double gap = 14, buttonHeight = 84;
}  // namespace

Ref<MobilePopupWindow> MobileHeroJobUnlockedPopup::create(const Value& arguments) {
    return make<MobileHeroJobUnlockedPopup>(arguments[0]);
}

// The hero's id is kept as a string of its own, because offerJobs needs it after the constructor
// has returned.
MobileHeroJobUnlockedPopup::MobileHeroJobUnlockedPopup(const Value& job) : heroId_(job["hero"].toText()) {
    // The hero takes the right 36 percent. On a page from -500 to 500 the view starts at 140,
    // leaving 140 - 14 + 500 = 626 for the card and the button.
    const Rectangle page = getPage(*this),
                    view{page.right() - page.width * 0.36, page.y, page.width * 0.36, page.height};
    addBoardFrame(*this, {.title = titleText});
    HeroParts::addHero(*this, heroId_, view, HeroParts::left);
    addCard(job, {page.x, page.y, view.x - gap - page.x, page.height - buttonHeight - gap});
    addButton("start", "button_mobile_green_ipad",
              buttonPlace({page.x, page.bottom() - buttonHeight, view.x - gap - page.x, buttonHeight}),
              G::cnt->getLockit(startText),
              bind(this, [this] { answer(bind(this, &MobileHeroJobUnlockedPopup::offerJobs)); }));
    center();
}

void MobileHeroJobUnlockedPopup::addCard(const Value& job, const Rectangle& area) {
    const Rectangle inside = area.grown(-gap);
    // Picture and facts share the width with one gap between them: a card 626 wide has 598 inside,
    // so each gets 292. They start 70 down, below the name's 60.
    const double half = (inside.width - gap) / 2, top = inside.y + 70, height = inside.bottom() - top;
    addStretched(*this, "card", area);
    addText("heading", {inside.x, inside.y, inside.width, 60}, G::cnt->getLockit(job["name_text_id"]),
            {.vAlign = IText::MIDDLE});
    HeroParts::addJobPicture(*this, job, {inside.x, top, half, height});
    HeroParts::addFacts(*this, job, {inside.right() - half, top, half, height}, payText);
}

void MobileHeroJobUnlockedPopup::offerJobs() {
    // Looked up at the time of the call; if the hero has no production, nothing is offered.
    if (const Ref<HeroProduction> production = HeroProduction::ofHero(heroId_)) production->offerJobs();
}

}  // namespace fern
