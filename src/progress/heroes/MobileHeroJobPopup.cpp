/*
 * Shows the jobs of one hero as cards on swiped pages beside the hero's picture. jobsOf picks and
 * orders the rows, and the constructor turns each into a HeroJobSlot that receives the caller's
 * start callback. The order of adding matters: the pages come first and the hero's panel later, so
 * that cards sliding left vanish beneath it.
 */
#include "progress/heroes/MobileHeroJobPopup.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/lists/GUISwipedGridContainer.h"
#include "gui/lists/PaginationDots.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/CallbackValue.h"
#include "gui/windows/Frames.h"
#include "progress/heroes/HeroJobSlot.h"
#include "progress/heroes/HeroParts.h"

namespace fern {

namespace {

constexpr int titleText = 133;

constexpr int cardsOnPage = 2;
constexpr double gap = 14, roomForDots = 32;
constexpr int swipeThreshold = 100;

std::vector<Value> jobsOf(std::string_view heroId) {
    const Value table = G::cnt->getTable(Tables::HERO_PRODUCTION);
    std::vector<Value> jobs;
    for (const Value& job : table.items())
        if (job["hero"].text() == heroId) jobs.push_back(job);
    // Jobs with equal positions keep their order in the table.
    std::ranges::stable_sort(jobs, {}, [](const Value& job) { return job["position"].toReal(); });
    return jobs;
}

}  // namespace

Ref<MobilePopupWindow> MobileHeroJobPopup::create(const Value& arguments) {
    return make<MobileHeroJobPopup>(arguments[0].text(), callbackOf<std::string>(arguments[1]));
}

// The pages slide beneath the hero.
MobileHeroJobPopup::MobileHeroJobPopup(std::string_view heroId, const Callback<std::string>& start) {
    const Rectangle page = getPage(*this), screen = getScreenArea().grown(2);
    const Rectangle view{page.x, page.y, page.width * 0.33, page.height};
    const std::vector<Value> jobs = jobsOf(heroId);
    // With a page from -500 to 500, the hero's view ends at -170 and a card is 670 / 2 - 14 = 321
    // wide. The dots take 32 from the height only when there are more than two jobs.
    const Point card{(page.right() - view.right()) / cardsOnPage - gap,
                     page.height - (jobs.size() > cardsOnPage ? roomForDots : 0)};
    addBackdrop(*this);
    // Centres the group on the room for the cards. In the same example it lies at 172, and the
    // first card's centre 167.5 to its left, at 4.5. The cards then span -156 to 165 and 179 to
    // 500, with a gap of 14 before each.
    const Ref<GUIContainer> pages = addGroup({(view.right() + gap + page.right()) / 2, 0});
    const auto grid =
        pages->add(make<GUISwipedGridContainer>(1, cardsOnPage, int(card.x + gap), 0, screen.width, swipeThreshold),
                   {-(card.x + gap) / 2, page.y + card.y / 2});
    for (const Value& job : jobs) grid->addSlot(make<HeroJobSlot>(job, card, start));
    PaginationDots::addBelow(*pages, *grid, page.bottom() - 12);

    // Reaches half a gap beyond the view, so its edge falls midway between the hero and the first
    // card at rest.
    addStretched(*this, "window_bg_ipad", {screen.x, screen.y, view.right() + gap / 2 - screen.x, screen.height});
    HeroParts::addHero(*this, heroId, view);
    addTitleBar(*this, {.title = titleText});
    center();
}

}  // namespace fern
