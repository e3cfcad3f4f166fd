/*
 * Presents one quest as the tutor's words, with a button that closes the window. Title and
 * description both come from the quest's row, which the constructor looks up by its id.
 */
#include "progress/story/MobilePlotStartPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Speech.h"

namespace fern {

namespace {
constexpr int okText = 159;
}

Ref<MobilePopupWindow> MobilePlotStartPopup::create(const Value& arguments) {
    return make<MobilePlotStartPopup>(arguments[0].text());
}

MobilePlotStartPopup::MobilePlotStartPopup(std::string_view plotQuestId) : MobilePopupWindow({.fullscreen = false}) {
    const Value quest = G::cnt->getData(Tables::QUESTS, plotQuestId);
    addTutorFace(*this, TutorMood::happy, {-268, 86});
    // The bubble grows upwards from 110, so a longer text stays clear of the button, whose top is
    // at 132.
    addSpeech(
        *this,
        {.words = G::cnt->getLockit(quest["description_text_id"]), .x = -90, .y = 110, .width = 480, .growsUp = true},
        80, Tail::left);
    addButton("ok", "button_mobile_green_ipad", buttonPlace({10, 132, 280, 76}), G::cnt->getLockit(okText),
              bind(this, &MobilePlotStartPopup::handleClose));
    addTitleBar(*this, {.title = G::cnt->getLockit(quest["title_text_id"])});
    setOffset(-16, -38);
    center();
}

}  // namespace fern
