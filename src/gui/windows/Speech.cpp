/*
 * Builds speech bubbles from a stretched picture and a tail. The overload that takes words
 * measures them first, derives the area from the number of lines and leaves the bubble to the
 * other one, then lays the text over it.
 */
#include "gui/windows/Speech.h"

#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

Ref<GUIContainer> addSpeech(GUIContainer& parent, const Rectangle& area, double mouth, Tail tail) {
    constexpr double corner = 32, halfTail = 20;
    const Ref<GUIContainer> bubble = parent.addGroup();
    addStretched(*bubble, "speech", area);
    if (tail == Tail::below) {
        bubble->addImage("speech_tail", {mouth, area.bottom()});
        return bubble;
    }
    const double side = tail == Tail::left ? -1 : 1, edge = tail == Tail::left ? area.x : area.right();
    const double upper = area.y + corner, lower = area.bottom() - corner;
    // Too near a corner the straight tail does not fit, so a bent one sits 32 from that corner.
    // For an area from 100 to 300, a mouth at 110 bends from 132, one at 290 from 268, and one at
    // 150 gets the straight tail.
    if (mouth < area.y + halfTail)
        bubble->addImage("speech_tail_bent", {edge, upper, side, -1});
    else if (mouth > area.bottom() - halfTail)
        bubble->addImage("speech_tail_bent", {edge, lower, side, 1});
    else
        bubble->addImage("speech_tail", {edge, mouth, 1, 1, -90 * side});
    return bubble;
}

void addSpeech(GUIContainer& parent, const Saying& saying, double mouth, Tail tail) {
    constexpr double margin = 22, lineHeight = 29, mostLines = 8;
    const double textWidth = saying.width - 2 * margin;
    const auto text = make<GUITextField>("ink", textWidth, mostLines * lineHeight, saying.words);
    // Three lines give 3 * 29 + 44 = 131; with `growsUp` and `y` at 500 the area begins at 369.
    const double height = text->getNumLines() * lineHeight + 2 * margin;
    const Rectangle area{saying.x, saying.growsUp ? saying.y - height : saying.y, saying.width, height};
    addSpeech(parent, area, mouth, tail);
    text->setVAlign(IText::MIDDLE);
    // The box takes the full height, margins included, so that the words are centred in the
    // bubble.
    text->updateDimensions(textWidth, height);
    parent.add(text, {area.x + margin, area.y});
}

}  // namespace fern
