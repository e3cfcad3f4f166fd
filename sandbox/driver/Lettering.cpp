/*
 * Finds texts that are hard to read by drawing the same page several times, with some widgets
 * hidden, and comparing the pixels. The page without its texts gives the ground for measuring
 * contrast. Where pictures lie over texts, two more drawings without those pictures show how much
 * of the letters would be seen. Drawing is switched on for this and off again at the end, and the
 * scene must not change in between.
 */
#include "sandbox/driver/Lettering.h"

#include <cmath>

#include "core/G.h"
#include "gui/widgets/GUIImage.h"
#include "lumencore/Device.h"
#include "platform/run/Application.h"
#include "platform/stage/Bitmap.h"

namespace fern::sandbox {

namespace {

using platform::Bitmap;
using Widgets = std::vector<Ref<GUIContainer>>;

// The shares of a text's pixels that are seen, between which it is neither shown nor hidden.
constexpr double whole = 0.93, none = 0.05;
constexpr double faintest = 2.8;  // contrast of letters without an outline

// Hides widgets for as long as it lives. Those hidden already are not listed, so the destructor
// does not reveal them.
class Hidden {
public:
    explicit Hidden(const Widgets& widgets) {
        for (const Ref<GUIContainer>& widget : widgets)
            if (widget->node->isVisible()) widgets_.push_back(widget);
        show(false);
    }
    ~Hidden() { show(true); }

private:
    void show(bool visible) {
        for (const Ref<GUIContainer>& widget : widgets_) widget->node->setVisible(visible);
    }

    Widgets widgets_;
};

Ref<Bitmap> draw() {
    G::device->clear();
    G::device->renderScene();
    G::device->present();
    return platform::Application::instance().capture();
}

Ref<Bitmap> drawWithout(const Widgets& widgets) {
    // Lives until the picture has been captured, then brings the widgets back.
    const Hidden hidden(widgets);
    return draw();
}

// The sum over the three colour bytes, from 0 to 765.
int difference(std::uint32_t a, std::uint32_t b) {
    int sum = 0;
    for (const int shift : {0, 8, 16}) sum += std::abs(int(a >> shift & 0xff) - int(b >> shift & 0xff));
    return sum;
}

template<class Visitor>
void visitPixels(const Rectangle& area, const Bitmap& picture, const Visitor& visit) {
    // What lies outside the picture is skipped, so an area wholly off the screen visits nothing.
    const int right = std::min(int(area.right()), picture.width()),
              bottom = std::min(int(area.bottom()), picture.height());
    for (int y = std::max(int(area.y), 0); y < bottom; ++y)
        for (int x = std::max(int(area.x), 0); x < right; ++x) visit(x, y);
}

// How many pixels of the area the letters change.
int inkIn(const Rectangle& area, const Bitmap& with, const Bitmap& without) {
    // A change of 13 in each colour gives 39 and does not count; 14 gives 42 and does.
    constexpr int visible = 40;
    int count = 0;
    visitPixels(area, with,
                [&](int x, int y) { count += difference(with.pixel(x, y), without.pixel(x, y)) > visible; });
    return count;
}

// From 0 for black to 1 for white, as the weights add up to 1.
double luminance(std::uint32_t colour) {
    const auto part = [&](int shift, double weight) {
        return weight * std::pow((colour >> shift & 0xff) / 255.0, 2.2);
    };
    return part(16, 0.2126) + part(8, 0.7152) + part(0, 0.0722);
}

// Between the letters and what lies around them, where it is least but for a tenth of the area.
double contrast(const Lettering& text, const Bitmap& ground) {
    const double ink = luminance(text.letters->material->color());
    std::vector<double> ratios;
    visitPixels(text.area, ground, [&](int x, int y) {
        const double other = luminance(ground.pixel(x, y));
        // The lighter goes over the darker, so the ratio is at least 1; black on white gives 1.05
        // / 0.05 = 21.
        ratios.push_back((std::max(ink, other) + 0.05) / (std::min(ink, other) + 0.05));
    });
    // With no pixels to judge, the result sits right at the limit, which the caller does not
    // report.
    if (ratios.empty()) return faintest;
    // Of 200 ratios the one at index 20 is taken, so a few bad pixels do not condemn a text.
    const auto least = ratios.begin() + std::ssize(ratios) / 10;
    std::ranges::nth_element(ratios, least);
    return *least;
}

bool isWithin(const GUIContainer* widget, const GUIContainer& outer) {
    for (; widget; widget = widget->parent())
        if (widget == &outer) return true;
    return false;
}

// Pictures that were drawn later and reach into the letters.
Widgets coversOf(const Lettering& text, const Widgets& widgets) {
    // Relies on the widgets being in drawing order and on the text's place being its index among
    // them. A picture inside the text's own widget is no cover.
    Widgets covers;
    for (std::size_t i = text.place + 1; i < widgets.size(); ++i) {
        const auto image = refCast<GUIImage>(widgets[i]);
        if (!image || !image->hasImage() || isWithin(image.get(), *text.widget)) continue;
        if (image->getBounds()->intersects(text.area)) covers.push_back(image);
    }
    return covers;
}

}  // namespace

std::vector<std::string> findIllegible(const std::vector<Lettering>& texts, const Widgets& widgets) {
    std::vector<std::string> flaws;
    Widgets fields, covers;
    std::vector<const Lettering*> covered;
    for (const Lettering& text : texts) {
        fields.push_back(text.widget);
        const Widgets above = coversOf(text, widgets);
        covers.insert(covers.end(), above.begin(), above.end());
        if (!above.empty()) covered.push_back(&text);
    }

    platform::Application::instance().setDrawing(true);
    const Ref<Bitmap> page = draw(), ground = drawWithout(fields);
    for (const Lettering& text : texts)
        if (!text.letters->material->hasOutline() && contrast(text, *ground) < faintest)
            flaws.push_back(text.name + " is too faint");

    if (!covered.empty()) {
        const Ref<Bitmap> bare = drawWithout(covers);
        // Must follow the drawing of bare, which still needs the texts; from here on the list
        // hides both.
        covers.insert(covers.end(), fields.begin(), fields.end());
        const Ref<Bitmap> bareGround = drawWithout(covers);
        for (const Lettering* text : covered) {
            // If 120 pixels of ink are seen where 200 would be without the covers, the share is
            // 0.6 and the text is reported. At 0.98 it counts as readable, at 0.02 as hidden
            // altogether. The 1 avoids a division by zero.
            const double share =
                double(inkIn(text->area, *page, *ground)) / std::max(inkIn(text->area, *bare, *bareGround), 1);
            if (share > none && share < whole) flaws.push_back(text->name + " is partly covered by a picture");
        }
    }
    platform::Application::instance().setDrawing(false);
    return flaws;
}

}  // namespace fern::sandbox
