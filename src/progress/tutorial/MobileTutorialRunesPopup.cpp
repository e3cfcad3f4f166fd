#include "progress/tutorial/MobileTutorialRunesPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "media/Clips.h"
#include "platform/run/Tween.h"

namespace fern {

namespace {
constexpr int titleText = 4178;
constexpr int amountText = 4660;
constexpr int takeText = 4180;
constexpr int usualAmount = 300;
constexpr double smallScale = 0.8;
}  // namespace

Ref<MobilePopupWindow> MobileTutorialRunesPopup::create(const Value& arguments) {
    return make<MobileTutorialRunesPopup>(arguments[0].toInt(usualAmount));
}

MobileTutorialRunesPopup::MobileTutorialRunesPopup(int amountOfRunes) : TutorialExplainer(titleText, "step_4") {
    addImage("tutor_quest_happy", {-270, 210, 1.3});
    addImage("tutorial_runes", {130, -40});
    addStars();
    amount_ = addGroup({130, 170});
    amount_->addText("heading_large", {-250, -45, 500, 90}, G::cnt->getLockit(amountText),
                     {.parameters = {amountOfRunes}, .vAlign = IText::MIDDLE});
    pulse(smallScale);
    addButton("get_runes", "button_gold_ipad", {130, 300, 1.2, 1}, {},
              bind(this, &MobileTutorialRunesPopup::handleClose))
        ->setText(G::cnt->getLockit(takeText), {amountOfRunes});
}

void MobileTutorialRunesPopup::addStars() {
    stars_ = addGroup({130, 40});
    stars_->setMouseEnabled(false);
    for (const int side : {1, -1})
        stars_->addGroup({side * 60, 0, double(side), 1})->node->addRenderable(Clips::loopingEffect("fx_hero_stars"));
}

void MobileTutorialRunesPopup::pulse(double scale) {
    if (isRemoved()) return;
    platform::Tween::to(amount_, 0.5, {{"scale", scale}},
                        {.ease = platform::Ease::linear,
                         .onComplete = bind(this, &MobileTutorialRunesPopup::pulse, scale < 1 ? 1 : smallScale)});
}

void MobileTutorialRunesPopup::remove() {
    disposeChild(std::exchange(stars_, nullptr));
    TutorialExplainer::remove();
}

}  // namespace fern
