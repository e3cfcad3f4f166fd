/*
 * Keeps a record of each finger that is down and sends events to whatever lies under it.
 * `touchDown` makes the record, `touchMove` updates it and `touchUp` removes it and decides
 * whether the touch was a tap. A finger that lands when no other is down also acts as the mouse
 * until it lifts; the others send touch events only. Keys go to the focused field or the stage
 * first, and then to `Keyboard` for their default action.
 */
#include "platform/stage/Input.h"

#include "platform/stage/Keyboard.h"
#include "platform/stage/Sprite.h"

namespace fern::platform {

namespace {

template<class E, class... A>
bool send(const Ref<DisplayObject>& target, A&&... arguments) {
    E event(std::forward<A>(arguments)...);
    return target->dispatchEvent(event);
}

}  // namespace

Ref<DisplayObject> Input::under(double x, double y) const {
    DisplayObject* found = stage_->hit({x, y});
    return found ? Ref<DisplayObject>(found) : Ref<DisplayObject>(stage_);
}

void Input::movePointer(int id, double x, double y) {
    if (id != mouseFinger_) return;
    stage_->mouseX_ = x;
    stage_->mouseY_ = y;
}

void Input::touchDown(int id, double x, double y, bool shiftKey) {
    // A finger that is still recorded ends its old touch first, so every touchBegin is matched by
    // a touchEnd.
    if (fingers_.contains(id)) touchUp(id, x, y, shiftKey);
    // The role is not handed on: if finger 1 lifts while 2 stays, there is no mouse until all are
    // up and a new one lands.
    if (fingers_.empty()) mouseFinger_ = id;
    movePointer(id, x, y);

    const Ref<DisplayObject> target = under(x, y);
    fingers_[id] = {target, x, y, {x, y}};

    const Ref<TextField> field = refCast<TextField>(target);
    // A press by any finger on anything but an editable field takes the focus away, before
    // listeners hear of the touch.
    stage_->setFocus(field && field->isEditable() ? field : nullptr);

    send<TouchEvent>(target, "touchBegin", id, x, y, shiftKey);
    if (id != mouseFinger_) return;
    // Built by hand because the flag must be set before the event is sent.
    MouseEvent press("mouseDown", x, y, shiftKey);
    press.isSecondHalf = doubleTap_.isSecondHalf({x, y});
    target->dispatchEvent(press);
}

void Input::touchMove(int id, double x, double y, bool shiftKey) {
    const auto finger = fingers_.find(id);
    if (finger == fingers_.end()) return;
    finger->second.x = x;
    finger->second.y = y;
    movePointer(id, x, y);

    const Ref<DisplayObject> target = under(x, y);
    send<TouchEvent>(target, "touchMove", id, x, y, shiftKey);
    if (id == mouseFinger_) send<MouseEvent>(target, "mouseMove", x, y, shiftKey);
}

void Input::touchUp(int id, double x, double y, bool shiftKey) {
    const auto finger = fingers_.find(id);
    if (finger == fingers_.end()) return;
    movePointer(id, x, y);
    const bool isMouse = id == mouseFinger_;
    // Copied because erasing invalidates the iterator. The record goes before any event is sent,
    // so listeners already find the finger lifted.
    const Ref<DisplayObject> begunOn = finger->second.begunOn;
    // Only the two ends count: a finger that wanders off and returns is no drag.
    const bool isDrag = !DoubleTap::isNear(finger->second.begunAt, {x, y});
    fingers_.erase(finger);
    if (isMouse) mouseFinger_ = -1;

    const Ref<DisplayObject> target = under(x, y);
    send<TouchEvent>(target, "touchEnd", id, x, y, shiftKey);
    if (isMouse) send<MouseEvent>(target, "mouseUp", x, y, shiftKey);
    // No tap if the finger ends on another object than it began on. `liftAll` relies on this: its
    // empty `begunOn` never equals a target.
    if (target != begunOn) {
        if (isMouse && begunOn) send<MouseEvent>(begunOn, "releaseOutside", x, y, shiftKey);
        return;
    }
    // Only the stage is asked about its ground. A drag that ends on the same object still taps,
    // but is neither checked nor remembered as part of a double tap.
    GroundQuestion question({x, y}, target);
    if (target == stage_) stage_->dispatchEvent(question);
    if (question.isRefused() || (!isDrag && doubleTap_.belongsToNobody({x, y}, question.ground()))) return;
    send<TouchEvent>(target, "touchTap", id, x, y, shiftKey);
    if (isMouse) send<MouseEvent>(target, "click", x, y, shiftKey);
    if (!isDrag) doubleTap_.remember({x, y}, question.ground());
}

void Input::hover(double x, double y) {
    if (!fingers_.empty()) return;
    stage_->mouseX_ = x;
    stage_->mouseY_ = y;

    const Ref<DisplayObject> target = under(x, y);
    const Ref<DisplayObject> before = hovered_.lock();
    if (target == before) return;
    // Set before the events, so that a listener which moves the mouse again compares with the new
    // object.
    hovered_ = target;
    if (before) send<MouseEvent>(before, "rollOut", x, y);
    send<MouseEvent>(target, "rollOver", x, y);
}

bool Input::isOverButton() const {
    // Parents count as well, so the inside of a button shows the hand too.
    for (const DisplayObject* object = hovered_.peek(); object; object = object->parent())
        if (const auto* sprite = dynamic_cast<const Sprite*>(object); sprite && sprite->buttonMode) return true;
    return false;
}

void Input::liftAll() {
    // Starts from the front each time, since `touchUp` erases the entry and listeners may change
    // the map.
    while (!fingers_.empty()) {
        const auto [id, finger] = *fingers_.begin();
        fingers_.begin()->second.begunOn = nullptr;  // no tap
        touchUp(id, finger.x, finger.y);
    }
}

EventTarget& Input::keyTarget() const {
    const Ref<TextField> field = stage_->focus();
    // A focused field that has left the stage gets no key events; the stage does.
    return field && field->stage() ? static_cast<EventTarget&>(*field) : *stage_;
}

void Input::keyDown(const KeyEvent& key) {
    const Ref<TextField> field = stage_->focus();
    KeyEvent event("keyDown", key.keyCode, key.charCode, key.shiftKey, key.controlKey);
    // The field acts only if no listener prevented it and the focus is still where it was before
    // the event.
    if (keyTarget().dispatchEvent(event) && field && stage_->focus() == field) Keyboard::press(*field, event);
}

void Input::keyUp(const KeyEvent& key) {
    KeyEvent event("keyUp", key.keyCode, key.charCode, key.shiftKey, key.controlKey);
    keyTarget().dispatchEvent(event);
}

void Input::type(std::string_view text) {
    if (const Ref<TextField> field = stage_->focus()) Keyboard::type(*field, text);
}

void Input::compose(std::string_view text) {
    if (const Ref<TextField> field = stage_->focus()) Keyboard::compose(*field, text);
}

}  // namespace fern::platform
