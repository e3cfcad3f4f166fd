/*
 * Announces an amount of runes over a landscape, with the number on a card that keeps swelling and
 * shrinking. The constructor starts this with pulse(), which then calls itself at the end of each
 * tween until the window is removed. The button only closes the window.
 */
#include "progress/tutorial/MobileTutorialRunesPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "media/Clips.h"
#include "platform/run/Tween.h"

namespace fern {

namespace {
constexpr int titleText = 4178;
constexpr int amountText = 4660;
constexpr int takeText = 4180;
constexpr int usualAmount = 300;
constexpr double smallScale = 0.8;
// The rays, the picture, the stars and the amount's card all take their x from this point, so they
// move sideways together.
constexpr Point runes{150, -40};
}  // namespace

Ref<MobilePopupWindow> MobileTutorialRunesPopup::create(const Value& arguments) {
    // The usual amount stands in when the argument gives no number.
    return make<MobileTutorialRunesPopup>(arguments[0].toInt(usualAmount));
}

MobileTutorialRunesPopup::MobileTutorialRunesPopup(int amountOfRunes) : TutorialExplainer(titleText, "step_4") {
    // The 84 left free below hold the button, 66 high, and a gap of 18.
    const Rectangle view{page_.x, page_.y, page_.width, page_.height - 84};
    addLandscape(*this, view);
    addImage("rays", {runes.x, runes.y, 0.55});
    addImage("grass_shadow_ipad", {-260, view.bottom() - 46});
    addImage("tutor_quest_happy", {-260, view.bottom() - 82, 1.2});
    addImage("tutorial_runes", runes);
    addStars();
    addStretched(*this, "card", {runes.x - 190, view.bottom() - 112, 380, 88});
    // This is the middle of the card, which starts at -112 and is 88 high. The text is centred on
    // the group's origin, so it scales about its own middle.
    amount_ = addGroup({runes.x, view.bottom() - 68});
    amount_->addText("heading_large", {-174, -38, 348, 76}, G::cnt->getLockit(amountText),
                     {.parameters = {amountOfRunes}, .vAlign = IText::MIDDLE});
    pulse(smallScale);
    addButton("get_runes", "button_gold_ipad", buttonPlace({-190, page_.bottom() - 66, 380, 66}), {},
              bind(this, &MobileTutorialRunesPopup::handleClose))
        ->setText(G::cnt->getLockit(takeText), {amountOfRunes});
}

void MobileTutorialRunesPopup::addStars() {
    stars_ = addGroup({runes.x, runes.y + 80});
    stars_->setMouseEnabled(false);
    // The second group is mirrored by its negative scale, so the two effects are symmetrical about
    // the runes.
    for (const int side : {1, -1})
        stars_->addGroup({side * 60, 0, double(side), 1})->node->addRenderable(Clips::loopingEffect("fx_hero_stars"));
}

void MobileTutorialRunesPopup::pulse(double scale) {
    // Ends the chain, because the tween's end may come after the window has been removed.
    if (isRemoved()) return;
    platform::Tween::to(amount_, 0.5, {{"scale", scale}},
                        {.ease = platform::Ease::linear,
                         .onComplete = bind(this, &MobileTutorialRunesPopup::pulse, scale < 1 ? 1 : smallScale)});
}

void MobileTutorialRunesPopup::remove() {
    // The looping stars go before the base class removes the window, and the member is emptied so
    // that it keeps no disposed group.
    disposeChild(std::exchange(stars_, nullptr));
    TutorialExplainer::remove();
}

}  // namespace fern
