#include "progress/story/MobilePlotStartPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

Ref<MobilePopupWindow> MobilePlotStartPopup::create(const Value& arguments) {
    return make<MobilePlotStartPopup>(arguments[0].text());
}

MobilePlotStartPopup::MobilePlotStartPopup(std::string_view plotQuestId) : MobilePopupWindow({.fullscreen = false}) {
    const Value quest = G::cnt->getData(Tables::QUESTS, plotQuestId);
    addTutor(*this, TutorMood::happy);
    addText("ink_large", {-59, -20, 467, 210}, G::cnt->getLockit(quest["description_text_id"]),
            {.vAlign = IText::MIDDLE});
    addTitleBar(*this, {.title = G::cnt->getLockit(quest["title_text_id"])});
    setOffset(-16, -38);
    center();
}

}  // namespace fern
