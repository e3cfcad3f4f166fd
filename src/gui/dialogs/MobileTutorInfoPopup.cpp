/*
 * Sets the order in which a short dialog is built and lays out its parts. `created` centers the
 * window, lets the subclass fill it through `setup`, and applies the offset last.
 */
#include "gui/dialogs/MobileTutorInfoPopup.h"

#include <algorithm>

#include "gui/widgets/Widgets.h"

namespace fern {

void MobileTutorInfoPopup::created() {
    MobilePopupWindow::created();
    center();
    setup();
    setPopupOffset();
}

void MobileTutorInfoPopup::setupGraphics(std::string_view header, std::string_view text,
                                         const std::vector<Ref<GUIButton>>& buttons, const TextParameters& names,
                                         TutorMood mood) {
    addTutor(*this, mood);
    addText("heading", {-74, -66, 500, 54}, header, {.vAlign = IText::MIDDLE, .multiline = false});
    addForeignText("ink", {-68, -8, 488, 158}, text, {.parameters = names, .vAlign = IText::MIDDLE});
    addButtons(*this, buttons);
}

void MobileTutorInfoPopup::addButtons(GUIContainer& window, const std::vector<Ref<GUIButton>>& buttons) {
    constexpr double middle = 177, room = 516, gap = 16;
    // Counts at least two, so a single button is no wider than one of a pair. Two are (516 - 16) /
    // 2 = 250 wide, at x 44 and 310; one is 250 wide at 177.
    const double count = double(std::max<std::size_t>(buttons.size(), 2));
    const double width = (room - gap * (count - 1)) / count;
    double x = middle - (width + gap) * (double(buttons.size()) - 1) / 2;
    for (const Ref<GUIButton>& button : buttons) {
        window.add(button, {x, 204, width / 310, 0.84});
        x += width + gap;
    }
}

}  // namespace fern
