/*
 * Builds a camera tip to find out whether it is feasible, then closes the window and plays that
 * same tip.
 */
#include "quests/actions/CameraMoveAction.h"

#include "core/G.h"
#include "gui/windows/MobilePopupManager.h"
#include "world/camera/ShowArrow.h"

namespace fern {

CameraMoveAction::CameraMoveAction(CameraTip::Kind kind, CameraTip::Ids ids, CameraTip::States states)
    : kind_(kind), ids_(std::move(ids)), states_(std::move(states)) {}

bool CameraMoveAction::isPossible() {
    // `execute` plays the tip made here, so this has to be called first.
    cameraTip_ = kind_(ids_, states_);
    return cameraTip_->isFeasable();
}

void CameraMoveAction::execute(std::string_view questReqType) {
    // It holds the tip, because this action goes with its window.
    const Callback<> play = unowned([tip = cameraTip_, type = std::string(questReqType)] {
        tip->play();
        G::showArrow->removeWhenReqDone(type);
    });
    G::popwMgr->removeCurrentPopup();
    // If another window shows after the closing, the tip waits until there are no more.
    if (G::popwMgr->showsWindow())
        G::popwMgr->noMorePopups.addOnce(play);
    else
        play();
}

}  // namespace fern
