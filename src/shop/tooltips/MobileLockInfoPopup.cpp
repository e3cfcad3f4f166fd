/*
 * Fills the tutor's window with a heading, the long text made from the given lock, and a single
 * button that closes it.
 */
#include "shop/tooltips/MobileLockInfoPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "gui/widgets/Widgets.h"

namespace fern {

namespace {
constexpr int okText = 3412;
constexpr int headerText = 6293;
}  // namespace

Ref<MobilePopupWindow> MobileLockInfoPopup::create(const Value& arguments) {
    // The first argument is the lock itself. It is kept in the window, because `setup` needs it
    // for the text.
    return make<MobileLockInfoPopup>(arguments[0]);
}

void MobileLockInfoPopup::setup() {
    const auto ok =
        make<GUIButton>("ok", "button_mobile_green_ipad", G::cnt->getLockit(okText),
                        bind(this, &MobileLockInfoPopup::handleClose), ButtonOptions{.closesCurrentPopup = true});
    setupGraphics(G::cnt->getLockit(headerText), LockitUtil::getLongLockText(lock_), {ok});
}

}  // namespace fern
