/*
 * Puts the waiting overlay and web views into the root container. showBlend() only starts a timer;
 * when it fires, the overlay appears and the game's input is switched off. hideBlend() takes the
 * overlay away at once but gives the input back on a later frame, unless the overlay has returned
 * by then.
 */
#include "social/views/SocialViews.h"

#include "core/G.h"
#include "platform/run/Timer.h"
#include "platform/stage/InputEvents.h"
#include "platform/stage/Stage.h"
#include "social/network/SocialNetwork.h"
#include "social/views/ThrobberBlendeView.h"
#include "social/views/WebView.h"

namespace fern {

namespace {
constexpr double showDelay = 0.1;  // milliseconds
constexpr int tapPriority = 100;
}  // namespace

SocialViews::SocialViews(const Ref<SocialBus>& bus, const Ref<platform::Container>& rootView)
    : bus_(bus), rootView_(rootView), showTimer_(make<platform::Timer>(showDelay, 1)) {
    showTimer_->completed.add(bind(this, &SocialViews::addBlend));
}

SocialViews::~SocialViews() = default;

void SocialViews::setBlendTexts(const std::string& connecting, const std::string& tapToClose) {
    connecting_ = connecting;
    tapToClose_ = tapToClose;
}

void SocialViews::showBlend() {
    // Restarting the timer makes several calls in quick succession end in one showing.
    showTimer_->reset();
    showTimer_->start();
}

void SocialViews::addBlend() {
    if (!blend_) blend_ = make<ThrobberBlendeView>(*G::stage);
    rootView_.lock()->addChild(blend_);
    // If the overlay returns before releaseBlend() has run, the listeners and the input lock are
    // still in place and must not be added twice.
    if (std::exchange(holdsInput_, true)) return;
    blend_->setTexts(connecting_, tapToClose_);
    G::stage->addEventListener("click", bind(this, &SocialViews::onTap), tapPriority);
    G::stage->addEventListener("keyDown", bind(this, &SocialViews::onKey));
    bus_->disableInput.dispatch();
}

void SocialViews::hideBlend() {
    // Also cancels a showing that is still waiting for its timer.
    showTimer_->reset();
    if (!blend_ || !blend_->parent()) return;
    blend_->removeFromParent();
    // The delay keeps the tap or key that ended the waiting from reaching the game as well.
    G::enterFrame.addOnce(bind(this, &SocialViews::releaseBlend));
}

void SocialViews::releaseBlend() {
    if (blend_->parent()) return;  // it is back
    holdsInput_ = false;
    G::stage->removeEventListener("click", bind(this, &SocialViews::onTap));
    G::stage->removeEventListener("keyDown", bind(this, &SocialViews::onKey));
    bus_->enableInput.dispatch();
}

void SocialViews::onTap() {
    // The listeners outlast the overlay until releaseBlend(), so a tap in between is ignored.
    if (!blend_->parent()) return;
    bus_->hideWaiting.dispatch();
    bus_->stopConnection.dispatch();
}

// The back key does the same as a tap, and closes nothing beneath.
void SocialViews::onKey(platform::KeyEvent& key) {
    if (key.keyCode != platform::KeyEvent::back || !blend_->parent()) return;
    key.stopImmediatePropagation();
    key.preventDefault();
    onTap();
}

Ref<WebSurface> SocialViews::openWebView() {
    const Ref<WebSurface> surface = SocialNetwork::instance().createWebSurface();
    // The view listens to the surface before the caller receives it, and so misses no event of the
    // first page. Only the container holds the view from here on.
    rootView_.lock()->addChild(make<WebView>(bus_, surface));
    return surface;
}

}  // namespace fern
