/*
 * Builds a tutor window whose buttons may come from the caller. Unlike the dialogs derived from
 * `MobileTutorInfoPopup`, it does all its layout in the constructor and borrows just the button
 * row from that class.
 */
#include "gui/dialogs/MobileShowMeInfo.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/dialogs/MobileTutorInfoPopup.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

namespace {
constexpr int okText = 159;
}  // namespace

Ref<MobilePopupWindow> MobileShowMeInfo::create(const Value& arguments) {
    std::vector<Ref<GUIButton>> buttons;
    // Items that are not buttons are passed over, so a list without a single button ends up with
    // the default one.
    for (const Value& item : arguments[2].items())
        if (const auto button = item.as<GUIButton>()) buttons.push_back(button);
    return make<MobileShowMeInfo>(arguments[0].toText(), arguments[1].toText(), std::move(buttons));
}

MobileShowMeInfo::MobileShowMeInfo(std::string_view title, std::string_view description,
                                   std::vector<Ref<GUIButton>> buttons)
    : MobilePopupWindow({.fullscreen = false}) {
    if (buttons.empty())
        buttons.push_back(make<GUIButton>("ok", "button_mobile_green_ipad", G::cnt->getLockit(okText)));

    addTutor(*this, TutorMood::sad);
    addText("ink", {-68, -50, 488, 200}, description, {.vAlign = IText::MIDDLE});
    // The default button has no callback of its own, so this listener is what makes it close the
    // window.
    for (const Ref<GUIButton>& button : buttons)
        button->addListener("touchTap", bind(this, [this] { answer(nullptr); }));
    MobileTutorInfoPopup::addButtons(*this, buttons);
    addTitleBar(*this, {.title = title});
    setOffset(-16, -38);
    center();
}

}  // namespace fern
