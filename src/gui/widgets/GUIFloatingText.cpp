#include "gui/widgets/GUIFloatingText.h"

#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/TextUtil.h"
#include "gui/widgets/GUITextField.h"
#include "hud/MobileUIScale.h"
#include "media/Layers.h"
#include "platform/run/Tween.h"

namespace fern {

using platform::Tween;

void GUIFloatingText::show(std::string_view text, Point position, const FloatingTextOptions& options) {
    constexpr double nearby = 60;
    const auto shown =
        make<GUIFloatingText>(text, options.parameters, "floating_text", position, options.icon, options.parent);
    if (options.parent) return;
    const Ref<GUIFloatingText> former = lastOnMap_.lock();
    if (former && distance(former->start_, position) < nearby) former->dispose();
    lastOnMap_ = shown;
}

GUIFloatingText::GUIFloatingText(std::string_view text, const Value& parameters, std::string_view style, Point position,
                                 std::string_view icon, const Ref<lumencore::Node>& parent)
    : start_(position) {
    constexpr int boxWidth = getTextWidth(), lineHeight = 28, iconSide = 35;
    const double size = parent ? 1 : G::uiScale->getMapTextScale();
    setMouseEnabled(false);
    setScale(size);
    setPosition(position.x - size * boxWidth / 2, position.y);
    // A second line stands above the first one's place.
    const auto field =
        addText(style.empty() ? TextUtil::DEFAULT_STYLE : style, {0, -lineHeight, boxWidth, 2 * lineHeight}, text,
                {.parameters = {parameters.items().begin(), parameters.items().end()}, .vAlign = IText::BOTTOM});
    if (!icon.empty()) {
        const double endOfText = (boxWidth + field->getProperTextWidth()) / 2;
        add(GUIAssets::getImage(icon), {endOfText + 5, -5})->setMaxSize(iconSide, iconSide);
    }
    (parent ? parent : G::layers->textLayer)->addChild(node);

    Tween::to(this, 0.5, {{"alpha", 0}}, {.delay = 2.4});
    Tween::to(this, 3, {{"y", -72, Tween::relative}}, {.onComplete = bind(this, &GUIFloatingText::dispose)});
}

void GUIFloatingText::dispose() {
    Tween::killOf(this);
    node->detachFromParent();
    GUIContainer::dispose();
}

}  // namespace fern
