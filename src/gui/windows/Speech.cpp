#include "gui/windows/Speech.h"

#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

Ref<GUIContainer> addSpeech(GUIContainer& parent, const Rectangle& area, double mouth, Tail tail) {
    const Ref<GUIContainer> bubble = parent.addGroup();
    addStretched(*bubble, "speech", area);
    if (tail == Tail::below)
        bubble->addImage("speech_tail", {mouth, area.bottom()});
    else if (tail == Tail::left)
        bubble->addImage("speech_tail", {area.x, mouth, 1, 1, 90});
    else
        bubble->addImage("speech_tail", {area.right(), mouth, 1, 1, -90});
    return bubble;
}

void addSpeech(GUIContainer& parent, const Saying& saying, double mouth, Tail tail) {
    constexpr double margin = 22, lineHeight = 29, mostLines = 8;
    const double textWidth = saying.width - 2 * margin;
    const auto text = make<GUITextField>("ink", textWidth, mostLines * lineHeight, saying.words);
    const double height = text->getNumLines() * lineHeight + 2 * margin;
    const Rectangle area{saying.x, saying.growsUp ? saying.y - height : saying.y, saying.width, height};
    addSpeech(parent, area, mouth, tail);
    text->setVAlign(IText::MIDDLE);
    text->updateDimensions(textWidth, height);
    parent.add(text, {area.x + margin, area.y});
}

}  // namespace fern
