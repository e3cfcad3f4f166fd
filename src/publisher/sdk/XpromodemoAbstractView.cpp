/*
 * Runs one screen of the publisher's SDK as a sprite. Coming onto the stage starts a frame
 * listener, and the first frame that is not skipped creates the screen through the subclass's
 * uiCreate. Frames that are not skipped render it and turn changes of its state into
 * statusChanged. Pointer and key events go to the same screen, and one that it uses is stopped
 * here. Leaving the stage or destruction destroys the screen, so the next stay begins with a new
 * one.
 */
#include "publisher/sdk/XpromodemoAbstractView.h"

#include "core/G.h"
#include "platform/stage/Stage.h"

namespace fern {

using platform::KeyEvent;
using View = XpromodemoAbstractView;

View::XpromodemoAbstractView(Ref<XPromo> sdk) : sdk_(std::move(sdk)) {
    addEventListener("addedToStage", bind(this, &View::onStart));
    addEventListener("removedFromStage", bind(this, &View::onStop));
    addEventListener("mouseDown", bind(this, &View::onPointer, &IMoreGamesUI::onPointerPressed));
    addEventListener("mouseMove", bind(this, &View::onPointer, &IMoreGamesUI::onPointerMoved));
    for (const char* type : {"mouseUp", "releaseOutside"})
        addEventListener(type, bind(this, &View::onPointer, &IMoreGamesUI::onPointerReleased));
}

View::~XpromodemoAbstractView() { uiDestroy(); }

// --- Its life

void View::onStart() {
    addEventListener("enterFrame", bind(this, &View::onEnterFrame));
    for (const char* type : {"keyDown", "keyUp"}) G::stage->addEventListener(type, bind(this, &View::onKey));
}

void View::onStop() {
    removeEventListener("enterFrame", bind(this, &View::onEnterFrame));
    for (const char* type : {"keyDown", "keyUp"}) G::stage->removeEventListener(type, bind(this, &View::onKey));
    uiDestroy();
}

void View::uiDestroy() {
    // A new screen is compared with this: if it starts minimized, that is no change, and no
    // "closed" is told.
    lastState_ = IMoreGamesUI::STATE_Minimized;
    // The member is emptied before destroy() runs, so a call that leads back here finds nothing
    // left to destroy.
    if (const Ref<IMoreGamesUI> ui = std::exchange(ui_, nullptr)) ui->destroy();
}

void View::onEnterFrame() {
    if (framesToSkip_ > 0)
        --framesToSkip_;
    else
        onDraw();
}

// Any call of a screen may press one of its buttons, and so end it.
void View::onDraw() {
    if (!ui_) ui_ = uiCreate(*sdk_);
    // This reference keeps the screen alive if render() leads to uiDestroy(); the check of ui_
    // after it then stops the frame.
    const Ref<IMoreGamesUI> ui = ui_;
    if (!ui) return statusChanged.dispatch(Status::failed);

    graphics.clear();
    // A screen that returns 2 is left alone for two frames and drawn on the third. Negative
    // answers count as 0.
    framesToSkip_ += std::max(ui->render(), 0);
    if (!ui_) return;
    const int state = ui->getState();
    if (std::exchange(lastState_, state) == state) return;
    if (state == IMoreGamesUI::STATE_Maximized) statusChanged.dispatch(Status::opened);
    if (state == IMoreGamesUI::STATE_Minimized) statusChanged.dispatch(Status::closed);
}

// --- Input

void View::onPointer(platform::MouseEvent& event, PointerInput input) {
    const Ref<IMoreGamesUI> ui = ui_;
    // Events that began at a child are not for the screen.
    if (!ui || event.target != this) return;
    const Point place = stageToLocal({event.stageX, event.stageY});
    if ((*ui.*input)(int(place.x), int(place.y))) event.stopPropagation();
}

void View::onKey(KeyEvent& event) {
    const Ref<IMoreGamesUI> ui = ui_;
    if (!ui) return;
    const int code = IMoreGamesUI::KEY_BASE + (event.keyCode == KeyEvent::back ? KeyEvent::escape : event.keyCode);
    if (!(event.type == "keyDown" ? ui->onKeyPressed(code) : ui->onKeyReleased(code))) return;
    event.stopPropagation();
    event.preventDefault();
}

// --- Drawing

int View::getViewportWidth() const { return G::stage->fullScreenWidth(); }
int View::getViewportHeight() const { return G::stage->fullScreenHeight(); }

double View::getScaleFactor() const {
    const int pixels = G::stage->stageHeight();
    // A stage 1201 pixels high gives 4, 1200 and 480 give 2, and 479 gives 1.
    return pixels > 1200 ? 4 : pixels >= 480 ? 2 : 1;
}

void View::drawImage(const Image& image, const Matrix& place, const Rectangle& source, std::uint32_t tint) {
    // The bitmap is shifted so that the corner of the source lands at the place: with source.x 10,
    // scale 2 and tx 100 it starts at 80, and its pixel 10 falls on 100. Without an image the top
    // byte of the tint is the opacity.
    if (image)
        graphics.beginBitmapFill(
            image, {place.a, place.b, place.c, place.d, place.tx - source.x * place.a, place.ty - source.y * place.d});
    else
        graphics.beginFill(tint & 0xffffff, (tint >> 24) / 255.0);
    graphics.drawRect(place.tx, place.ty, source.width * place.a, source.height * place.d);
    graphics.endFill();
}

}  // namespace fern
