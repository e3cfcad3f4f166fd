/*
 * Draws a throbber into its own graphics and lays a label over it at (5, 5), with the path first
 * and the symbol id after it.
 */
#include "gui/display/FailedToLoadInfo.h"

#include "gui/display/DisplayUtil.h"
#include "gui/display/Throbber.h"
#include "platform/stage/TextField.h"

namespace fern {

FailedToLoadInfo::FailedToLoadInfo(const std::string& symbolId, const std::string& path) {
    Throbber::drawThrobber(graphics);
    const auto label = make<platform::TextField>();
    label->setAutoSize(platform::TextField::AutoSize::left);
    label->setText("failed to load: " + path + " (symbol_id: " + symbolId + ")");
    DisplayUtil::addTo(*this, label, 5, 5);
}

}  // namespace fern
