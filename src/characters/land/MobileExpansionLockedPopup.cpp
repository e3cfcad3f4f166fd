/*
 * Shows a padlock over the landscape and, on the card, the reason why the land is locked with a
 * hint below it, both chosen by the type of the lock.
 */
#include "characters/land/MobileExpansionLockedPopup.h"

#include "characters/land/SingleExpansion.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

namespace {

constexpr int titleText = 1987;
constexpr int okText = 159;

struct Reason {
    int text, hintText;
};
constexpr Reason needsLevel{2013, 2015}, needsOpenLand{4625, 4624}, needsOther{2014, 2015};

// Level and closed neighbours have texts of their own; every other type falls back to
// `needsOther`, which shares its hint with the level.
Reason reasonOf(const Value& lock) {
    if (lock["type"] == "level") return needsLevel;
    return lock["type"] == SingleExpansion::NEIGHBOURS_LOCKED ? needsOpenLand : needsOther;
}

}  // namespace

Ref<MobilePopupWindow> MobileExpansionLockedPopup::create(const Value& arguments) {
    // The arguments are the text id of the land's name and the lock object, in the order that
    // `SingleExpansion::openWindow` gives them.
    return make<MobileExpansionLockedPopup>(arguments[0].toInt(), arguments[1]);
}

MobileExpansionLockedPopup::MobileExpansionLockedPopup(int nameText, const Value& lock)
    : ExpansionPopup(titleText, nameText) {
    const Reason reason = reasonOf(lock);
    constexpr double margin = 20, buttonWidth = 200;
    // The three margins are left of the text, between text and button, and right of the button: a
    // card 700 wide leaves 440.
    const double textWidth = card.width - buttonWidth - 3 * margin;
    addImage("padlock1_ipad", {view.x + view.width / 2, view.bottom() - 110, 0.9});
    addText("ink_large", {card.x + margin, card.y + 10, textWidth, 84}, G::cnt->getLockit(reason.text),
            {.parameters = {lock["value"]}, .vAlign = IText::MIDDLE});
    addText("ink_small", {card.x + margin, card.y + 94, textWidth, 58}, G::cnt->getLockit(reason.hintText));
    addButton("ok", "button_mobile_green_ipad",
              buttonPlace({card.right() - margin - buttonWidth, card.y + 42, buttonWidth, 78}),
              G::cnt->getLockit(okText), bind(this, &MobileExpansionLockedPopup::handleClose));
    center();
}

}  // namespace fern
