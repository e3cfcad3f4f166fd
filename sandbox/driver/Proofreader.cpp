#include "sandbox/driver/Proofreader.h"

#include <cmath>

#include "core/G.h"
#include "gui/widgets/GUIButton.h"
#include "hud/MobileUIScale.h"
#include "lumencore/text/Text.h"
#include "media/Layers.h"
#include "platform/base/Utf.h"
#include "sandbox/driver/Widgets.h"

namespace fern::sandbox {

namespace {

using lumencore::Text;

// In the units of a window.
constexpr int smallestText = 16;
constexpr int lowestButton = 56;

// A text as it stands on the screen.
struct Lettering {
    std::string text;
    Rectangle area;
};

Text* lettersOf(const GUIContainer& widget) {
    for (int i = 0; i < widget.node->numRenderables(); ++i)
        if (auto* text = dynamic_cast<Text*>(widget.node->getRenderable(i).get())) return text;
    return nullptr;
}

// What stands on the map is as large as the zoom makes it, and slides beneath the HUD.
bool isOnMap(const lumencore::Node& node) {
    const std::vector<Layers::Layer>& world = G::layers->layers;
    if (std::ranges::any_of(world, [&](const Layers::Layer& layer) { return layer.get() == &node; })) return true;
    return node.parent() && isOnMap(*node.parent());
}

int inUnits(double pixels) { return int(std::lround(pixels / G::uiScale->popupsScale)); }

bool isLetter(char16_t code) { return code > ' ' && code != '-'; }

bool breaksAWord(const Text& text) {
    const std::u16string codes = toUtf16(text.text());
    const double line = text.font()->lineHeight() * text.glyphScale();
    for (std::size_t i = 1; i < codes.size(); ++i) {
        const Text::Character &before = text.characters()[i - 1], &after = text.characters()[i];
        if (!isLetter(codes[i - 1]) || !isLetter(codes[i]) || !before.glyph || !after.glyph) continue;
        const double step = after.y - before.y - (after.glyph->yoffset - before.glyph->yoffset) * text.glyphScale();
        if (step > line / 2) return true;
    }
    return false;
}

bool lacksALetter(const Text& text) {
    return std::ranges::any_of(toUtf16(text.text()),
                               [&](char16_t code) { return isLetter(code) && !text.font()->glyph(code); });
}

// Without the air above the first line and below the last.
Rectangle areaOfLetters(const GUIContainer& widget, Text& text) {
    const lumencore::Bounds& box = text.getBounds();
    const double air = 0.25 * text.font()->lineHeight() * text.glyphScale(), scale = widget.derivedScaleY();
    return {widget.derivedX() + (box.left + air) * scale, widget.derivedY() + (box.top + air) * scale,
            (box.right - box.left - 2 * air) * scale, (box.bottom - box.top - 2 * air) * scale};
}

bool overlap(const Rectangle& a, const Rectangle& b) {
    return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

}  // namespace

std::vector<std::string> proofread() {
    std::vector<std::string> flaws;
    std::vector<Lettering> read;
    for (const Ref<GUIContainer>& widget : widgetsAtHand()) {
        if (isOnMap(*widget->node)) continue;
        if (const auto button = refCast<GUIButton>(widget); button && button->label && !button->label->text().empty())
            if (const int height = inUnits(button->height()); height < lowestButton)
                flaws.push_back("the button \"" + button->label->text() + "\" is " + std::to_string(height) + " high");

        Text* letters = lettersOf(*widget);
        if (!letters || letters->text().empty()) continue;
        const Lettering lettering{'"' + letters->text() + '"', areaOfLetters(*widget, *letters)};
        const int size = inUnits(letters->glyphScale() * letters->font()->baseSize() * widget->derivedScaleY());
        if (size < smallestText) flaws.push_back(lettering.text + " has the size " + std::to_string(size));
        if (breaksAWord(*letters)) flaws.push_back(lettering.text + " is broken within a word");
        if (lacksALetter(*letters)) flaws.push_back(lettering.text + " has a letter that its font lacks");
        for (const Lettering& other : read)
            if (overlap(lettering.area, other.area)) flaws.push_back(lettering.text + " runs into " + other.text);
        read.push_back(lettering);
    }
    return flaws;
}

}  // namespace fern::sandbox
