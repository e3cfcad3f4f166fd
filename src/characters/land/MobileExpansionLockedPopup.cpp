#include "characters/land/MobileExpansionLockedPopup.h"

#include "characters/land/SingleExpansion.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"

namespace fern {

namespace {

constexpr int titleText = 1987;
constexpr int okText = 159;

struct Reason {
    int text, hintText;
};
constexpr Reason needsLevel{2013, 2015}, needsOpenLand{4625, 4624}, needsOther{2014, 2015};

Reason reasonOf(const Value& lock) {
    if (lock["type"] == "level") return needsLevel;
    return lock["type"] == SingleExpansion::NEIGHBOURS_LOCKED ? needsOpenLand : needsOther;
}

}  // namespace

Ref<MobilePopupWindow> MobileExpansionLockedPopup::create(const Value& arguments) {
    return make<MobileExpansionLockedPopup>(arguments[0].toInt(), arguments[1]);
}

MobileExpansionLockedPopup::MobileExpansionLockedPopup(int nameText, const Value& lock)
    : ExpansionPopup(titleText, nameText) {
    const Reason reason = reasonOf(lock);
    addImage("padlock1_ipad", {-270, 165, 0.8});
    addText("amount_2", {textLeft, -140, textWidth, 150}, G::cnt->getLockit(reason.text),
            {.parameters = {lock["value"]}, .hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    addText("hint_2", {textLeft, 15, textWidth, 70}, G::cnt->getLockit(reason.hintText), {.hAlign = IText::LEFT});
    addButton("ok", "button_mobile_green_ipad", {325, 270, 0.8}, G::cnt->getLockit(okText),
              bind(this, &MobileExpansionLockedPopup::handleClose));
    center();
}

}  // namespace fern
