#include "progress/heroes/MobileHeroJobUnlockedPopup.h"

#include "buildings/production/HeroProduction.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "platform/base/Utf.h"
#include "progress/heroes/HeroParts.h"

namespace fern {

namespace {
constexpr int rewardText = 269;
constexpr int titleText = 2020;
constexpr int startText = 2021;
}  // namespace

Ref<MobilePopupWindow> MobileHeroJobUnlockedPopup::create(const Value& arguments) {
    return make<MobileHeroJobUnlockedPopup>(arguments[0]);
}

MobileHeroJobUnlockedPopup::MobileHeroJobUnlockedPopup(const Value& job) : heroId_(job["hero"].toText()) {
    addBoardFrame(
        *this, {.title = toUpper(G::cnt->getLockit(titleText)), .picture = "bg_blue_ipad", .skyline = "village_brown"});
    addCard(job);
    HeroParts::addHero(*this, heroId_, 1);
    addButton("start", "button_mobile_green_ipad", {-100, 262}, G::cnt->getLockit(startText),
              bind(this, [this] { answer(bind(this, &MobileHeroJobUnlockedPopup::offerJobs)); }));
    center();
}

void MobileHeroJobUnlockedPopup::addCard(const Value& job) {
    const Ref<GUIContainer> card = addGroup({-100, 0});
    addPaperFrame(*card, {.size = {660, 360}});
    card->addText("amount_4", {-300, -154, 600, 50}, G::cnt->getLockit(job["name_text_id"]));
    HeroParts::addJobPicture(*card, job, {-170, 24});

    const Ref<GUIContainer> facts = card->addGroup({130, 0});
    facts->addText("hint", {-130, -76, 260, 30}, toUpper(G::cnt->getLockit(rewardText)));
    HeroParts::addPay(*facts, job, {0, -10});
    HeroParts::addTimeAndCost(*facts, job, 46);
}

void MobileHeroJobUnlockedPopup::offerJobs() {
    if (const Ref<HeroProduction> production = HeroProduction::ofHero(heroId_)) production->offerJobs();
}

}  // namespace fern
