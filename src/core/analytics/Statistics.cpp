/*
 * Picks the extra data for a record: the given window's own, or without one the popup manager's.
 */
#include "core/analytics/Statistics.h"

#include "core/G.h"
#include "gui/display/PopupWindow.h"
#include "gui/windows/MobilePopupManager.h"

namespace fern {

Value Statistics::getAdditionals(const PopupWindow* window) {
    return window ? window->getAdditionalStatsData() : G::popwMgr->getPopupAdditionalStatsData();
}

}  // namespace fern
