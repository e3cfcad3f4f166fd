#include "shop/tooltips/MobileTooltipGeneric.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

namespace {

constexpr int closeHintText = 3564;

std::string textOrNothing(const Value& id) { return id.isMissing() ? "" : G::cnt->getLockit(id); }

}  // namespace

Ref<MobilePopupWindow> MobileTooltipGeneric::create(const Value& arguments) {
    return make<MobileTooltipGeneric>(arguments[0].text(), arguments[1], arguments[2]);
}

MobileTooltipGeneric::MobileTooltipGeneric(std::string_view picturePath, const Value& nameTextId,
                                           const Value& descriptionTextId) {
    center();
    addPaperFrame(*this, {.size = {868, 288}});
    addText("tooltip_close", {-157, 83, 514, 34}, G::cnt->getLockit(closeHintText));
    addText("tooltip_info_2", {-191, -54, 584, 100}, textOrNothing(descriptionTextId), {.vAlign = IText::MIDDLE});
    addText("tooltip_info", {-126, -112, 455, 46}, textOrNothing(nameTextId));
    GUIAssets::drawImage(*add(make<GUIImage>(), {-300, 0, 1.3}), picturePath, true);
    setTouchOverlay();
}

}  // namespace fern
