/*
 * Frames a browser surface with a bar and ties its life to the bus. The surface goes on the stage
 * at its first change of location, and the bar is drawn once the first page has loaded. A tap on
 * the button, the back key and a failure end in close(); signals from the bus lead straight to
 * leave().
 */
#include "social/views/WebView.h"

#include "platform/stage/Stage.h"

namespace fern {

WebView::WebView(const Ref<SocialBus>& bus, const Ref<WebSurface>& surface) : bus_(bus), surface_(surface) {
    surface_->assignFocus("top");
    // The view has no stage yet while it is being constructed, so the surface cannot be shown here
    // directly.
    surface_->locationChanged.addOnce(bind(this, [this] { surface_->showOn(*stage()); }));
    surface_->completed.add(bind(this, [this] { bus_->hideWaiting.dispatch(); }));
    // Later pages in the same surface only end the waiting; a second run would add another bar and
    // button.
    surface_->completed.addOnce(bind(this, &WebView::showPage));
    surface_->failed.add(bind(this, &WebView::onError));
    bus_->windowClosed.add(bind(this, &WebView::leave));
    bus_->stopConnection.add(bind(this, &WebView::leave));

    // The game takes input again while the page shows, and is to hear nothing of the bar.
    for (const char* type : {"touchBegin", "touchEnd", "touchTap", "mouseDown", "mouseUp", "click"})
        addEventListener(type, bind(this, [](platform::Event& event) { event.stopPropagation(); }));
}

void WebView::showPage() {
    const double wide = stage()->fullScreenWidth(), high = stage()->fullScreenHeight();
    graphics.beginFill(0x4a3022);
    graphics.drawRect(0, 0, wide, BAR_HEIGHT);
    addCloseButton(wide);
    // The page gets what the bar leaves: on a screen of 1280 by 720, a rectangle 660 high that
    // starts at 60.
    surface_->setViewport({0, BAR_HEIGHT, wide, high - BAR_HEIGHT});
    stage()->addEventListener("keyDown", bind(this, &WebView::onKey));
}

void WebView::addCloseButton(double right) {
    constexpr double radius = 22, arm = 8;
    const auto button = make<Sprite>();
    button->name = "close";
    button->buttonMode = true;
    // On a screen 1280 wide the centre is at 1244, 30, so the circle of radius 22 keeps within the
    // bar.
    button->setPosition(right - BAR_HEIGHT / 2 - 6, BAR_HEIGHT / 2);
    button->graphics.lineStyle(2, 0xfff3d6);
    button->graphics.beginFill(0xd9483b);
    button->graphics.drawCircle(0, 0, radius);
    button->graphics.endFill();
    button->graphics.lineStyle(5, 0xffffff);
    // One stroke for each side, from the top to the opposite bottom corner, makes the cross.
    for (const double side : {-arm, arm}) {
        button->graphics.moveTo(side, -arm);
        button->graphics.lineTo(-side, arm);
    }
    button->addEventListener("click", bind(this, &WebView::close));
    addChild(button);
}

void WebView::onError(int id, const std::string& text) {
    bus_->fail({{"errrorid", id}, {"type", "error"}, {"text", text}});
    close();
}

// The back key closes the page, and not what lies beneath.
void WebView::onKey(platform::KeyEvent& key) {
    // The listener stays on the stage after the view has left it; without a stage of its own the
    // view lets the key pass.
    if (key.keyCode != platform::KeyEvent::back || !stage()) return;
    key.stopImmediatePropagation();
    key.preventDefault();
    close();
}

void WebView::close() {
    leave();
    bus_->hideWaiting.dispatch();
    bus_->enableInput.dispatch();
}

// Unlike close(), this sends nothing on the bus, as it also serves as the answer to signals from
// there.
void WebView::leave() {
    removeFromParent();
    try {
        surface_->stop();
        surface_->dispose();
    } catch (const std::exception&) {
        // The library may have disposed of it already.
    }
}

}  // namespace fern
