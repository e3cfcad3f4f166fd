#include "gui/widgets/GUIFloatingText.h"

#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/TextUtil.h"
#include "gui/widgets/GUITextField.h"
#include "media/Layers.h"
#include "platform/run/Tween.h"

namespace fern {

using platform::Tween;

void GUIFloatingText::show(std::string_view text, Point position, const FloatingTextOptions& options) {
    const auto shown =
        make<GUIFloatingText>(text, options.parameters, "floating_text", position, options.icon, options.parent);
}

GUIFloatingText::GUIFloatingText(std::string_view text, const Value& parameters, std::string_view style, Point position,
                                 std::string_view icon, const Ref<lumencore::Node>& parent) {
    constexpr int boxWidth = getTextWidth(), boxHeight = 35;
    setMouseEnabled(false);
    setPosition(position.x - boxWidth / 2.0, position.y);
    const auto field = addText(style.empty() ? TextUtil::DEFAULT_STYLE : style, {0, 0, boxWidth, boxHeight}, text,
                               {.parameters = {parameters.items().begin(), parameters.items().end()}});
    if (!icon.empty()) {
        const double endOfText = (boxWidth + field->getProperTextWidth()) / 2;
        add(GUIAssets::getImage(icon), {endOfText + 5, -5})->setMaxSize(boxHeight, boxHeight);
    }
    (parent ? parent : G::layers->textLayer)->addChild(node);

    Tween::to(this, 0.5, {{"alpha", 0}}, {.delay = 2.4});
    Tween::to(this, 3, {{"y", -72, Tween::relative}}, {.onComplete = bind(this, &GUIFloatingText::dispose)});
}

void GUIFloatingText::dispose() {
    node->detachFromParent();
    GUIContainer::dispose();
}

}  // namespace fern
