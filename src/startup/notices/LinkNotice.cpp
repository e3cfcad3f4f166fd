#include "startup/notices/LinkNotice.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "platform/base/Utf.h"

namespace fern {

LinkNotice::LinkNotice(std::string_view message, int buttonText)
    : MobilePopupWindow({.overTopPanel = true, .statisticPrefix = "mobile.ui::"}) {
    addBackdrop(*this);
    addBackdrop(*this, {.picture = "sky_gradient", .skyline = "village_violet"});
    addStretched(*this, "paper_mobile_horizontal_ipad", {-290, -190, 720, 340});
    addImage("tutor_circle_ipad", {-310, -20, 1.1});
    addImage("squirrel_portrait_connection", {-310, -20});
    addText("rate_info_2", {-110, -150, 440, 170}, message, {.vAlign = IText::MIDDLE});
    addButton("ok", "button_mobile_green_ipad", {255, 68, 0.8}, toUpper(G::cnt->getLockit(buttonText)),
              bind(this, &LinkNotice::accept));
    center();
}

}  // namespace fern
