/*
 * Puts an editable text on the stage and reports a changed text once per finished edit. A tap on
 * the holder starts the edit; Enter, loss of focus, a covered window or `destroy` ends it through
 * `finishEditing`, which compares the text with `savedText_`. `isEditing_` guards every way out:
 * it is cleared before the field gives up its focus, because the resulting "focusOut" calls
 * `finishEditing` again. With `over`, a listener on each frame ties place and visibility to a
 * window.
 */
#include "gui/controls/EditableTextField.h"

#include "core/G.h"
#include "gui/TextUtil.h"
#include "gui/windows/MobilePopupWindow.h"
#include "link/ClientToServer.h"
#include "platform/stage/InputEvents.h"
#include "platform/stage/Sprite.h"
#include "platform/stage/Stage.h"
#include "platform/stage/TextField.h"
#include "world/input/UserInputManager.h"

namespace fern {

using platform::KeyEvent;

namespace {

constexpr Point tapMargin{51, 3};  // to the right and below

void align(platform::TextField& field, platform::TextAlign side) {
    platform::TextFormat format = field.format();
    format.align = side;
    field.setFormat(format);
}

// So that the touch that begins or ends an edit does not count as a finger on the map.
void forgetFingersSoon() { G::enterFrame.addOnce(unowned(&UserInputManager::clearTouchPoints)); }

}  // namespace

EditableTextField::EditableTextField(std::string_view style, const Rectangle& box, Point scale, Changed changed)
    : holder_(make<platform::Sprite>()), field_(make<platform::TextField>()), changed_(std::move(changed)) {
    // First the style, then the changes to it: it also sets wrapping and line mode, which are
    // switched off below.
    TextUtil::formatTextField(*field_, style);
    align(*field_, platform::TextAlign::center);
    field_->setSize(box.width, box.height);
    field_->setWordWrap(false);
    field_->setMultiline(false);
    setText(" ");

    holder_->graphics.beginFill(0, 0);
    holder_->graphics.drawRect(0, 0, box.width + tapMargin.x, box.height + tapMargin.y);
    holder_->addChild(field_);
    holder_->setPosition(box.x, box.y);
    holder_->setScaleX(scale.x);
    holder_->setScaleY(scale.y);
    G::stage->addChild(holder_);

    // What lies under the field hears nothing.
    for (const char* type : {"touchBegin", "touchTap", "mouseDown"}) {
        // Stopping propagation keeps the touch from other objects, not from the holder's own
        // "touchTap" listener below.
        holder_->addEventListener(type, unowned([](platform::Event& touch) { touch.stopPropagation(); }));
    }
    holder_->addEventListener("touchTap", bind(this, &EditableTextField::beginEditing));
    field_->addEventListener("keyDown", bind(this, &EditableTextField::onKey));
    field_->addEventListener("focusOut", bind(this, &EditableTextField::finishEditing));
    field_->addEventListener("textInput", bind(this, [this] { textInput.dispatch(); }));
    G::c2s->gameWillReload.add(bind(this, &EditableTextField::leaveStage));  // or it floats over the loading screen
}

Ref<EditableTextField> EditableTextField::over(MobilePopupWindow& window, std::string_view style, const Rectangle& box,
                                               Changed changed) {
    const double scale = window.getPopupScale();
    const auto field = make<EditableTextField>(style, box, Point{scale, scale}, std::move(changed));
    // The window is held weakly, so the frame listener does not keep it alive. A box at x -100
    // with scale 0.5 lies 50 to the left of the window's origin.
    const Callback<> follow = bind(field, &EditableTextField::follow, WeakRef<MobilePopupWindow>(&window),
                                   Point{box.x * scale, box.y * scale});
    G::enterFrame.add(follow);
    // Runs at once, because the constructor has put the holder at the unscaled box.
    follow();
    return field;
}

EditableTextField::~EditableTextField() { leaveStage(); }

void EditableTextField::destroy() {
    // Must come before `leaveStage`, which clears `isEditing_`; after that the typed text would go
    // unreported.
    finishEditing();
    leaveStage();
}

void EditableTextField::leaveStage() {
    textInput.removeAll();
    // The flag falls first, so the lost focus reports nothing from here.
    if (std::exchange(isEditing_, false)) field_->setEditable(false);
    holder_->removeFromParent();
}

void EditableTextField::follow(const WeakRef<MobilePopupWindow>& window, Point place) {
    const Ref<MobilePopupWindow> owner = window.lock();
    const bool isSeen = owner && owner->animationCompleted && owner->hasAttention();
    // Costs nothing on later frames, as it returns when no edit is running.
    if (!isSeen) finishEditing();
    holder_->setVisible(isSeen);
    if (isSeen) holder_->setPosition(owner->x() + place.x, owner->y() + place.y);
}

void EditableTextField::setMaxChars(int count) { field_->setMaxChars(count); }

void EditableTextField::allowSeveralLines() {
    hasSeveralLines_ = true;
    align(*field_, platform::TextAlign::left);
    field_->setWordWrap(true);
    field_->setMultiline(true);
}

void EditableTextField::setText(std::string_view text) {
    // A text set by code becomes the one to compare with, so it is not reported as the player's
    // change.
    savedText_ = text;
    field_->setText(savedText_);
}

const std::string& EditableTextField::getText() const { return field_->text(); }

void EditableTextField::beginEditing() {
    // A further tap during an edit must not select everything again.
    if (std::exchange(isEditing_, true)) return;
    forgetFingersSoon();
    field_->setEditable(true);
    G::stage->setFocus(field_);
    field_->selectAll();
}

void EditableTextField::onKey(KeyEvent& key) {
    // With `isEditing_` cleared, the lost focus does not report either.
    if (key.keyCode == KeyEvent::escape) leaveInputMode();
    if (key.keyCode == KeyEvent::enter && !hasSeveralLines_) finishEditing();
}

void EditableTextField::finishEditing() {
    if (!isEditing_) return;
    leaveInputMode();
    const std::string text = getText();
    // Saved before the call, so a listener may set another text. From "Rex" to "Max" reports
    // "Max"; finishing again unchanged reports nothing.
    if (std::exchange(savedText_, text) != text) changed_(text);
}

void EditableTextField::leaveInputMode() {
    isEditing_ = false;
    field_->setEditable(false);  // which gives up the focus
    forgetFingersSoon();
}

}  // namespace fern
