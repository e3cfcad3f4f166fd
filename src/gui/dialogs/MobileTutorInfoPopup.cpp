#include "gui/dialogs/MobileTutorInfoPopup.h"

#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

void MobileTutorInfoPopup::created() {
    MobilePopupWindow::created();
    center();
    setup();
    setPopupOffset();
}

void MobileTutorInfoPopup::setupGraphics(std::string_view header, std::string_view text,
                                         const std::vector<Ref<GUIButton>>& buttons, const TextParameters& names) {
    addTutor(*this, TutorMood::happy);
    addText("amount_4", {-63, -59, 468, 46}, header);
    const int count = int(buttons.size());
    for (int i = 0; i < count; ++i)
        add(buttons[std::size_t(i)], {170 + 205 * i - 100 * (count - 1), 200, 0.594, 0.707});
    addForeignText("hint_black", {-59, 0, 467, 165}, text, {.parameters = names, .vAlign = IText::MIDDLE});
}

}  // namespace fern
