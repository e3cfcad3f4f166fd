/*
 * Drains the system's event queue in one pass and turns each event into calls on the application,
 * its input or its GPU picture. One switch sorts the events by type; keys, window changes and
 * pointers each have a handler of their own. The mouse and touches reach the input alike as
 * numbered fingers, and the wheel becomes a pinch of two more. After the queue is empty the pinch
 * moves one step, and then text input is brought in line with the stage's focus.
 */
#include "platform/run/WindowEvents.h"

#include <algorithm>
#include <SDL.h>

#include "platform/gpu/GlGpu.h"
#include "platform/run/Application.h"
#include "platform/stage/Input.h"
#include "platform/stage/WheelEvent.h"

namespace fern::platform {

namespace {

// Touches are numbered from 1 by numberOf, so the mouse never shares a number with one.
constexpr int mouseFinger = 0;
constexpr std::int64_t noFinger = -1;

// One matching bit is enough: KMOD_SHIFT and KMOD_CTRL each cover the left and the right key.
bool isHeld(int modifiers) { return (SDL_GetModState() & modifiers) != 0; }

int keyCodeOf(SDL_Keycode key) {
    switch (key) {
    case SDLK_KP_ENTER:
        return KeyEvent::enter;
    case SDLK_DELETE:
        return KeyEvent::erase;
    case SDLK_LEFT:
        return KeyEvent::left;
    case SDLK_UP:
        return KeyEvent::up;
    case SDLK_RIGHT:
        return KeyEvent::right;
    case SDLK_DOWN:
        return KeyEvent::down;
    case SDLK_HOME:
        return KeyEvent::home;
    case SDLK_END:
        return KeyEvent::end;
    case SDLK_AC_BACK:
        return KeyEvent::back;
    default:
        break;
    }
    // Letters get the code of their capital whether or not shift is held: SDLK_c is 99, so 99 - 97
    // + 65 gives 67. F1 to F12 become 112 to 123. Keys without a character have codes far above
    // 127 and end as 0, which handleKey drops.
    if (key >= SDLK_a && key <= SDLK_z) return key - SDLK_a + 'A';
    if (key >= SDLK_F1 && key <= SDLK_F12) return key - SDLK_F1 + 112;
    return key < 128 ? key : 0;
}

// The character of a key that types none stays 0; typed text comes as an event of its own.
int charCodeOf(SDL_Keycode key) {
    if (key == SDLK_KP_ENTER) return KeyEvent::enter;
    return key < 128 ? key : 0;
}

// Both cursors are made at the first call and kept, since this runs with every mouse motion.
void showHand(bool hand) {
    static SDL_Cursor* const arrowCursor = SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_ARROW);
    static SDL_Cursor* const handCursor = SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_HAND);
    SDL_SetCursor(hand ? handCursor : arrowCursor);
}

}  // namespace

WindowEvents::WindowEvents(Application& application) : application_(application) {}

void WindowEvents::handleWaiting() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) handle(event);
    // Comes after the events, so a notch turned just now already moves the fingers in this pass:
    // from a spread of 100 towards 115, the first step reaches 107.5.
    wheel_.advance(*application_.input_);
    followFocus();
}

// Phones show their keyboard, and input methods work, only while a field is typed into.
void WindowEvents::followFocus() {
    const Ref<TextField> field = application_.stage().focus();
    if (field) {
        const Rectangle place = field->boundsIn(&application_.stage());
        const SDL_Rect area{int(place.x), int(place.y), int(place.width), int(place.height)};
        SDL_SetTextInputRect(&area);
    }
    // The place above is passed on every time, as a field may move while it has the focus, but
    // starting and stopping happen only when the state differs.
    if (bool(field) == bool(SDL_IsTextInputActive())) return;
    field ? SDL_StartTextInput() : SDL_StopTextInput();
}

void WindowEvents::handle(const SDL_Event& event) {
    switch (event.type) {
    case SDL_QUIT:
        return application_.exit();
    case SDL_KEYDOWN:
    case SDL_KEYUP:
    case SDL_TEXTINPUT:
    case SDL_TEXTEDITING:
        return handleKey(event);
    case SDL_DISPLAYEVENT:  // it was turned
        return application_.gpu_->forgetPicture();
    case SDL_WINDOWEVENT:
        return handleWindow(event);
    case SDL_APP_DIDENTERBACKGROUND:
        return application_.sendToBackground();
    case SDL_APP_DIDENTERFOREGROUND:
        return application_.returnToForeground();
    default:
        return handlePointer(event);
    }
}

// Listeners on the stage hear of the wheel first. The pinch follows only if dispatchEvent returns
// true.
void WindowEvents::turnWheel(double notches) {
    Stage& stage = application_.stage();
    if (stage.dispatchEvent(*make<WheelEvent>(notches)))
        wheel_.turn(*application_.input_, notches, stage.mouseX(), stage.mouseY());
}

void WindowEvents::handlePointer(const SDL_Event& event) {
    Input& input = *application_.input_;
    const bool shift = isHeld(KMOD_SHIFT);
    // Touch positions come as fractions of the window, so 0.25 on a stage 800 wide is 200. These
    // are lambdas because tfinger shares its memory with the other events' data and may be read
    // only for finger events.
    const auto fingerX = [&] { return double(event.tfinger.x) * application_.stage().stageWidth(); };
    const auto fingerY = [&] { return double(event.tfinger.y) * application_.stage().stageHeight(); };

    switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.button != SDL_BUTTON_LEFT) return;
        // The pinch must let go before the mouse comes down, or its two fingers would still be
        // touching beside it.
        wheel_.lift(input);
        // While captured, the mouse keeps reporting outside the window, so a drag that leaves it
        // still gets its motion and its release.
        SDL_CaptureMouse(SDL_TRUE);
        return input.touchDown(mouseFinger, event.button.x, event.button.y, shift);
    case SDL_MOUSEBUTTONUP:
        if (event.button.button != SDL_BUTTON_LEFT) return;
        SDL_CaptureMouse(SDL_FALSE);
        return input.touchUp(mouseFinger, event.button.x, event.button.y, shift);
    case SDL_MOUSEMOTION:
        input.touchMove(mouseFinger, event.motion.x, event.motion.y, shift);
        input.hover(event.motion.x, event.motion.y);
        return showHand(input.isOverButton());
    case SDL_MOUSEWHEEL:
        return turnWheel(event.wheel.preciseY);
    case SDL_FINGERDOWN:
        return input.touchDown(numberOf(event.tfinger.fingerId), fingerX(), fingerY(), shift);
    case SDL_FINGERMOTION:
        return input.touchMove(numberOf(event.tfinger.fingerId), fingerX(), fingerY(), shift);
    case SDL_FINGERUP: {
        const int number = numberOf(event.tfinger.fingerId);
        // The place is freed only after the number was looked up, and the others keep theirs: if
        // fingers 1 and 2 are down and 1 lifts, the next new finger becomes 1 while the other
        // stays 2.
        fingers_[std::size_t(number) - 1] = noFinger;
        return input.touchUp(number, fingerX(), fingerY(), shift);
    }
    default:
        return;
    }
}

// Finds the finger's place, else takes a freed one, else appends. The list therefore grows only to
// the most fingers ever down at once, and numbers stay small.
int WindowEvents::numberOf(std::int64_t finger) {
    auto place = std::ranges::find(fingers_, finger);
    if (place == fingers_.end()) place = std::ranges::find(fingers_, noFinger);
    if (place == fingers_.end()) place = fingers_.insert(place, finger);
    *place = finger;
    return int(place - fingers_.begin()) + 1;
}

void WindowEvents::handleKey(const SDL_Event& event) {
    if (event.type == SDL_TEXTINPUT) return application_.typeText(event.text.text);
    if (event.type == SDL_TEXTEDITING) return application_.input_->compose(event.edit.text);

    const SDL_Keycode key = event.key.keysym.sym;
    // Escape goes back only while no field has the focus; otherwise it passes as an ordinary key
    // with code 27.
    const bool isBack = key == SDLK_AC_BACK || (key == SDLK_ESCAPE && !application_.stage().focus());
    const int keyCode = isBack ? KeyEvent::back : keyCodeOf(key);
    // A held back key counts once, and its release is not reported at all.
    if (keyCode == 0 || (isBack && event.key.repeat)) return;
    const KeyEvent described("", keyCode, isBack ? 0 : charCodeOf(key), isHeld(KMOD_SHIFT), isHeld(KMOD_CTRL));
    if (event.type == SDL_KEYDOWN)
        application_.keyDown(described);
    else if (!isBack)
        application_.input_->keyUp(described);
}

// Whatever happens to a window, the system may have lost its picture.
void WindowEvents::handleWindow(const SDL_Event& event) {
    application_.gpu_->forgetPicture();
    // Hiding and showing take the same path as a phone's change to background and foreground.
    // Other window events end with the forgotten picture.
    switch (event.window.event) {
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
        return application_.sendToBackground();
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN:
        return application_.returnToForeground();
    default:
        return;
    }
}

}  // namespace fern::platform
