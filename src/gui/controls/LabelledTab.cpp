#include "gui/controls/LabelledTab.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"

namespace fern {

void LabelledTab::setLabel(std::string_view icon, int titleText) {
    bookmarkLabel->addImage(icon, {0, -12, 0.75});
    bookmarkLabel->addText("shop_bookmark", {-62, 12, 124, 28}, G::cnt->getLockit(titleText));
}

}  // namespace fern
