#include "core/analytics/Statistics.h"

#include "core/G.h"
#include "gui/MobilePopupManager.h"
#include "gui/PopupWindow.h"

namespace fern {

Value Statistics::getAdditionals(const PopupWindow* window) {
    return window ? window->getAdditionalStatsData() : G::popwMgr->getPopupAdditionalStatsData();
}

}  // namespace fern
