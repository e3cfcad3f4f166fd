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

constexpr int cardPitch = 340;
constexpr int pagePitch = 1300;
constexpr int swipeThreshold = 100;

std::vector<Value> jobsOf(std::string_view heroId) {
    const Value table = G::cnt->getTable(Tables::HERO_PRODUCTION);
    std::vector<Value> jobs;
    for (const Value& job : table.items())
        if (job["hero"].text() == heroId) jobs.push_back(job);
    std::ranges::stable_sort(jobs, {}, [](const Value& job) { return job["position"].toReal(); });
    return jobs;
}

}  // namespace

Ref<MobilePopupWindow> MobileHeroJobPopup::create(const Value& arguments) {
    return make<MobileHeroJobPopup>(arguments[0].text(), callbackOf<std::string>(arguments[1]));
}

MobileHeroJobPopup::MobileHeroJobPopup(std::string_view heroId, const Callback<std::string>& start) {
    addBoardFrame(*this, {.title = titleText, .picture = "bg_blue_ipad", .skyline = "village_brown"});
    const Ref<GUIContainer> pages = addGroup({150, 0});
    const auto grid =
        pages->add(make<GUISwipedGridContainer>(1, 2, cardPitch, 0, pagePitch, swipeThreshold), {-cardPitch / 2, 46});
    for (const Value& job : jobsOf(heroId)) grid->addSlot(make<HeroJobSlot>(job, start));
    PaginationDots::addBelow(*pages, *grid, 336);
    HeroParts::addHero(*this, heroId, -1);
    center();
}

}  // namespace fern
