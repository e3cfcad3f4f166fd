/*
 * Puts a short text with an optional icon on the map or into a given parent node, then leaves it
 * to two tweens that lift and fade it. The constructor builds and places the widget and starts
 * rise, whose last callback calls dispose; show also calls dispose early on a text that it
 * replaces.
 */
#include "gui/widgets/GUIFloatingText.h"

#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/GUITextField.h"
#include "hud/MobileUIScale.h"
#include "media/Layers.h"
#include "platform/run/Tween.h"

namespace fern {

using platform::Tween;

void GUIFloatingText::show(std::string_view text, Point position, const FloatingTextOptions& options) {
    constexpr double nearby = 60;
    const auto shown = make<GUIFloatingText>(text, position, options);
    // A text with its own parent neither replaces the last one on the map nor is remembered as it.
    if (options.parent) return;
    const Ref<GUIFloatingText> former = lastOnMap_.lock();
    if (former && distance(former->start_, position) < nearby) former->dispose();
    lastOnMap_ = shown;
}

void GUIFloatingText::rise(const Ref<GUIContainer>& widget, double wait) {
    widget->setVisible(wait == 0);
    // The fade runs from 2.4 to 2.9 seconds after the wait, so it is over before the rise ends at
    // 3 and disposes of the widget.
    Tween::to(widget, 0.5, {{"alpha", 0}}, {.delay = wait + 2.4});
    Tween::to(widget, 3, {{"y", -riseHeight, Tween::relative}},
              {.delay = wait,
               .onStart = bind(widget, &GUIContainer::setVisible, true),
               .onComplete = bind(widget, &GUIContainer::dispose)});
}

GUIFloatingText::GUIFloatingText(std::string_view text, Point position, const FloatingTextOptions& options)
    : start_(position) {
    constexpr int boxWidth = 300, iconSide = 35;
    const double size = options.parent ? 1 : G::uiScale->getMapTextScale();
    setMouseEnabled(false);
    setScale(size);
    setPosition(position.x - size * boxWidth / 2, position.y);
    // A second line stands above the first one's place.
    const auto field = addText("floating_text", {0, -lineHeight, boxWidth, 2 * lineHeight}, text,
                               {.parameters = options.parameters, .vAlign = IText::BOTTOM});
    if (!options.icon.empty()) {
        // The text is centred in its box, so one 100 wide ends at (300 + 100) / 2 = 200, and the
        // icon is placed at 200 + 5 + 17 = 222.
        const double endOfText = (boxWidth + field->getProperTextWidth()) / 2;
        add(GUIAssets::getImage(options.icon), {endOfText + 5 + iconSide / 2, lineHeight / 2})
            ->setMaxSize(iconSide, iconSide);
    }
    (options.parent ? options.parent : G::layers->textLayer)->addChild(node);
    rise(this);
}

void GUIFloatingText::dispose() {
    Tween::killOf(this);
    // The constructor hung the node straight into another node, not into a parent widget, so it
    // has to be detached here.
    node->detachFromParent();
    GUIContainer::dispose();
}

}  // namespace fern
