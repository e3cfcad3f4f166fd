/*
 * Tells of a login elsewhere; its button reloads the game, and from then until sessionReceived
 * fires remove() does nothing, so the notice stays up.
 */
#include "startup/notices/DuplicateLoginPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "startup/Main.h"

namespace fern {

namespace {
constexpr int titleText = 7191;
constexpr int elsewhereText = 4427;
constexpr int connectText = 4306;
}  // namespace

Ref<MobilePopupWindow> DuplicateLoginPopup::create(const Value&) { return make<DuplicateLoginPopup>(); }

DuplicateLoginPopup::DuplicateLoginPopup() : LinkNotice(titleText, G::cnt->getLockit(elsewhereText), connectText) {}

void DuplicateLoginPopup::reload() {
    // Flag and listener are set before the reload, in case the session arrives while reload() is
    // still running.
    awaitsSession_ = true;
    G::sessionReceived.addOnce(bind(this, &DuplicateLoginPopup::onSessionReceived));
    G::main->reload();
}

void DuplicateLoginPopup::onSessionReceived() {
    awaitsSession_ = false;
    remove();
}

void DuplicateLoginPopup::remove() {
    if (!awaitsSession_) LinkNotice::remove();
}

}  // namespace fern
