#include "sandbox/driver/Proofreader.h"

#include <cmath>

#include "core/G.h"
#include "gui/widgets/GUIButton.h"
#include "hud/MobileUIScale.h"
#include "media/Layers.h"
#include "platform/base/Utf.h"
#include "sandbox/driver/Lettering.h"
#include "sandbox/driver/Widgets.h"

namespace fern::sandbox {

namespace {

using lumencore::Text;
using Widgets = std::vector<Ref<GUIContainer>>;

// In the units of a window.
constexpr int smallestText = 16;
constexpr int lowestButton = 56;
constexpr int narrowestRim = 4;     // between a button and the edge of what it lies on
constexpr int largestSlant = 6;     // of a label from the middle of its ground
constexpr double ribbonHeight = 4;  // over that of its text; what is higher is no ribbon, bar or plate
constexpr int longestWidow = 4;     // letters of a word that may not be alone on the last line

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

// --- A text by itself

// How much lower the line of a character is than that of the one before.
double stepDown(const Text& text, std::size_t i) {
    const Text::Character &before = text.characters()[i - 1], &after = text.characters()[i];
    if (!before.glyph || !after.glyph) return 0;
    return after.y - before.y - (after.glyph->yoffset - before.glyph->yoffset) * text.glyphScale();
}

bool beginsLine(const Text& text, std::size_t i) {
    return stepDown(text, i) > text.font()->lineHeight() * text.glyphScale() / 2;
}

bool breaksAWord(const Text& text) {
    const std::u16string codes = toUtf16(text.text());
    for (std::size_t i = 1; i < codes.size(); ++i)
        if (isLetter(codes[i - 1]) && isLetter(codes[i]) && beginsLine(text, i)) return true;
    return false;
}

// A short word alone on the last line, unless the text has a line for each word.
bool endsInAWidow(const Text& text) {
    const std::u16string codes = toUtf16(text.text());
    const std::size_t last = codes.find_last_of(u" \n") + 1;
    if (last == 0 || codes[last - 1] == '\n' || last == codes.size() || codes.size() - last > longestWidow)
        return false;
    return beginsLine(text, last) && std::ranges::count(codes, u' ') >= text.numLines();
}

bool lacksALetter(const Text& text) {
    return std::ranges::any_of(toUtf16(text.text()),
                               [&](char16_t code) { return isLetter(code) && !text.font()->glyph(code); });
}

// Without the air above the first line and below the last.
Rectangle areaOfLetters(const GUIContainer& widget, Text& text) {
    const lumencore::Bounds& box = text.getBounds();
    const double air = 0.25 * text.font()->lineHeight() * text.glyphScale(), scale = widget.derivedScaleY();
    return {widget.derivedX() + box.left * scale, widget.derivedY() + (box.top + air) * scale,
            (box.right - box.left) * scale, (box.bottom - box.top - 2 * air) * scale};
}

// The middle of its capitals, from the top of the first line to the foot of the last.
Point middleOf(const Lettering& lettering) {
    const Text& text = *lettering.letters;
    const lumencore::Glyph* capital = text.font()->glyph('H');
    if (!capital) return lettering.area.center();
    const lumencore::Bounds& box = lettering.letters->getBounds();
    const double line = text.font()->lineHeight() * text.glyphScale();
    const double top = capital->yoffset * text.glyphScale(), height = capital->height * text.glyphScale();
    const double middle = box.top + top + ((text.numLines() - 1) * line + height) / 2;
    return {lettering.area.center().x, lettering.widget->derivedY() + middle * lettering.widget->derivedScaleY()};
}

// --- How things lie to one another

struct PlacedButton {
    std::string name;
    Rectangle area;
    std::size_t place;  // in drawing order
};

// The last picture below this place of the drawing order that reaches beyond the area on all sides of its middle.
Ref<GUIImage> groundOf(const Widgets& widgets, std::size_t place, const Rectangle& area) {
    while (place-- > 0) {
        const auto image = refCast<GUIImage>(widgets[place]);
        if (!image || !image->hasImage()) continue;
        const Rectangle ground = *image->getBounds();
        const bool isLarger = ground.width > area.width && ground.height > area.height;
        if (isLarger && ground.contains(area.center().x, area.center().y)) return image;
    }
    return nullptr;
}

// Cards, boards and insets, which keep the form of their corners.
bool isFrame(const GUIImage& image) { return image.corner > 0; }

double rimAround(const Rectangle& inner, const Rectangle& outer) {
    return std::min(
        {inner.x - outer.x, inner.y - outer.y, outer.right() - inner.right(), outer.bottom() - inner.bottom()});
}

class Page {
public:
    Page() : widgets_(widgetsAtHand()) {
        std::erase_if(widgets_, [](const Ref<GUIContainer>& widget) { return isOnMap(*widget->node); });
        for (std::size_t i = 0; i < widgets_.size(); ++i) {
            if (const auto button = refCast<GUIButton>(widgets_[i])) readButton(*button, i);
            if (Text* letters = lettersOf(*widgets_[i]); letters && !letters->text().empty()) readText(*letters, i);
        }
        const std::vector<std::string> illegible = findIllegible(texts_, widgets_);
        flaws_.insert(flaws_.end(), illegible.begin(), illegible.end());
    }

    const std::vector<std::string>& flaws() const { return flaws_; }

private:
    void readButton(const GUIButton& button, std::size_t place) {
        const std::string label = button.label ? button.label->text() : "";
        const PlacedButton read{"the button \"" + (label.empty() ? button.containerId : label) + '"',
                                button.getBounds().value_or(Rectangle()), place};
        if (read.area.isEmpty()) return;
        if (const int height = inUnits(read.area.height); !label.empty() && height < lowestButton)
            flaws_.push_back(read.name + " is " + std::to_string(height) + " high");

        for (const PlacedButton& other : buttons_)
            if (read.area.grown(-2).intersects(other.area.grown(-2)))
                flaws_.push_back(read.name + " lies on " + other.name);
        const Ref<GUIImage> ground = groundOf(widgets_, place, read.area);
        if (ground && isFrame(*ground) && inUnits(rimAround(read.area, *ground->getBounds())) < narrowestRim)
            flaws_.push_back(read.name + " touches the rim of " + ground->restoreParams.fullName);
        buttons_.push_back(read);
    }

    void readText(Text& letters, std::size_t place) {
        const Ref<GUIContainer>& widget = widgets_[place];
        const Lettering read{widget, &letters, '"' + letters.text() + '"', areaOfLetters(*widget, letters), place};
        const int size = inUnits(letters.glyphScale() * letters.font()->baseSize() * widget->derivedScaleY());
        if (size < smallestText) flaws_.push_back(read.name + " has the size " + std::to_string(size));
        if (breaksAWord(letters)) flaws_.push_back(read.name + " is broken within a word");
        if (endsInAWidow(letters)) flaws_.push_back(read.name + " ends in a line of one short word");
        if (lacksALetter(letters)) flaws_.push_back(read.name + " has a letter that its font lacks");
        for (const Lettering& other : texts_)
            if (read.area.intersects(other.area)) flaws_.push_back(read.name + " runs into " + other.name);
        checkGround(read);
        texts_.push_back(read);
    }

    // A centred text that has a ribbon, a bar or a plate to itself stands in its middle.
    void checkGround(const Lettering& text) {
        const Ref<GUIImage> ground = groundOf(widgets_, text.place, text.area);
        if (!ground) return;
        const Rectangle area = *ground->getBounds();
        if (area.height > ribbonHeight * text.area.height || !isAloneOn(*ground, text)) return;
        const Point middle = middleOf(text), wanted = area.center();
        const bool isCentred = text.letters->horizontalAlignment() == Text::CENTER;
        const bool isFilling = ground->restoreParams.fullName.ends_with("_fill");  // as long as its bar is full
        const int across = isCentred && !isFilling ? inUnits(middle.x - wanted.x) : 0,
                  down = inUnits(middle.y - wanted.y);
        if (std::abs(across) > largestSlant || std::abs(down) > largestSlant)
            flaws_.push_back(text.name + " is off the middle of " + ground->restoreParams.fullName + " by " +
                             std::to_string(across) + ", " + std::to_string(down));
    }

    bool isAloneOn(const GUIImage& ground, const Lettering& text) const {
        const Rectangle area = *ground.getBounds();
        const auto shares = [&](const Ref<GUIContainer>& widget) {
            const auto image = refCast<GUIImage>(widget);
            if (!image || image.get() == &ground || image == text.widget) return false;
            Text* letters = lettersOf(*image);
            if (!letters && !image->hasImage()) return false;
            const Rectangle other = letters ? areaOfLetters(*image, *letters) : *image->getBounds();
            return other.width < area.width && area.grown(-4).intersects(other);
        };
        return std::ranges::none_of(widgets_, shares);
    }

    Widgets widgets_;
    std::vector<PlacedButton> buttons_;
    std::vector<Lettering> texts_;
    std::vector<std::string> flaws_;
};

}  // namespace

std::vector<std::string> proofread() { return Page().flaws(); }

}  // namespace fern::sandbox
