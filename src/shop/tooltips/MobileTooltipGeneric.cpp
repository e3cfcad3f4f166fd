#include "shop/tooltips/MobileTooltipGeneric.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

namespace {
std::string textOrNothing(const Value& id) { return id.isMissing() ? "" : G::cnt->getLockit(id); }
}  // namespace

Ref<MobilePopupWindow> MobileTooltipGeneric::create(const Value& arguments) {
    return make<MobileTooltipGeneric>(arguments[0].text(), arguments[1], arguments[2]);
}

MobileTooltipGeneric::MobileTooltipGeneric(std::string_view picturePath, const Value& nameTextId,
                                           const Value& descriptionTextId) {
    center();
    addStretched(*this, "board", {-434, -150, 868, 300});
    addStretched(*this, "inset", {-404, -120, 240, 240});
    addText("heading", {-140, -118, 540, 62}, textOrNothing(nameTextId),
            {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
    addText("ink", {-140, -46, 540, 160}, textOrNothing(descriptionTextId), {.hAlign = IText::LEFT});
    addCloseHint(*this, 158);
    ResourceParts::addPicture(*this, picturePath, {-284, 0, 1.6}, 124);
    setTouchOverlay();
}

}  // namespace fern
