#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/PerGame.h"
#include "gui/widgets/GUIContainer.h"
#include "gui/windows/WindowListeners.h"

namespace fern {

namespace lumencore {
class Clip;
}
namespace platform {
class Tween;
}
class PopupClosedEvent;
class PopupOpenedEvent;

// What is the same for every window of a class.
struct WindowTraits {
    bool fullscreen = true;     // it hides the whole village, which is then not drawn
    bool overTopPanel = false;  // it covers the top bar too
    bool blocker = true;        // what lies beneath it is dimmed and takes no touches
    const char* openSound = "open_window";
    const char* statisticPrefix = "mobile.";  // analytics know it by this and the name of its class
};

// The base of all windows. A subclass fills it in its constructor, around the point 0, 0; `MobileConfirmPopup` shows
// how. The popup manager builds it, and holds it until it is gone:
//
//     built (unseen) -> shown (growing) -> standing -> closing (sliding out) -> destroyed
//
// It takes touches a moment after it stands: who was tapping the map when it came buys nothing in it.
class MobilePopupWindow : public GUIContainer {
public:
    static constexpr double REMOVE_POPUP_ANIMATION_DURATION = 0.35;

    std::string windowTypeName = "PopupWindow";  // the name by which it was asked for; not yet in the constructor
    bool animationCompleted = false;             // it has stood
    Signal<> showed;
    Signal<> animatedIn;
    Signal<> closing;  // it begins to slide out
    Signal<> removed;  // it is destroyed, and has left the manager

    // --- Closing

    virtual void handleClose();  // the player's wish; ignored while the window moves
    virtual void remove();       // slides out, then is destroyed
    virtual void destroy();      // ends it at once
    void dispose() override;
    bool isRemoved() const { return isRemoved_; }  // closing has begun

    // --- What it is

    bool isFullscreenPopup() const { return traits_.fullscreen; }
    bool isOverTopPanel() const { return traits_.overTopPanel; }
    bool showBlocker() const { return traits_.blocker; }
    bool hasAttention() const;                     // it is the current window, and still waits for the player
    bool isResting() const { return isResting_; }  // it takes no touches yet
    virtual Value getAdditionalStatsData() const { return {}; }

    // --- Layout

    double getPopupScale() const;
    double getEffectivePopupWidth() const;  // the screen's width, in the window's units
    Rectangle getScreenArea() const;        // the whole screen, in the window's units
    Ref<GUIContainer> addScreenGroup();     // holds what is fitted to the screen: no offset moves it

    static void showWorldAgain();  // does nothing unless a window has hidden it

protected:
    explicit MobilePopupWindow(const WindowTraits& traits = {});
    ~MobilePopupWindow() override;

    WindowListeners listeners{*this};

    virtual Ref<PopupOpenedEvent> getOpenedEvent() const;
    virtual Ref<PopupClosedEvent> getClosedEvent() const;

    // --- Deciding once. After that the window takes no touch, no screen tap and no back key.

    // The first answer is carried out, and the window closes as soon as it stands.
    void answer(const Callback<>& action);
    // Calls `pay` unless the window is decided or closing. When that gives false the player may try again.
    template<class Pay>
    bool payOnce(const Pay& pay) {
        if (isDecided_ || isRemoved_) return false;
        const Ref<MobilePopupWindow> alive = this;
        bool paid = false;
        setDecided(true);
        guarded([&] { paid = pay(); });
        setDecided(paid);
        return paid;
    }
    void closeWhenStanding();

    // --- Filling it

    void center();
    void keepCentered();                 // also when the screen changes
    void setOffset(double x, double y);  // moves the children that it has so far
    void showHeartsHud();
    void hideHeartsHud();
    // Clips that begin to play when the window stands.
    void addOneTimeAnimation(const std::string& name, double x, double y, double scaleX = 1, double scaleY = 1);
    void addRepeatableAnimation(const std::string& name, double x, double y, double scaleX = 1, double scaleY = 1);

private:
    struct Effect {
        Ref<lumencore::Node> node;
        Ref<lumencore::Clip> clip;
        int repeats;
    };

    void animateIn();
    void onScaledIn();
    void stand();
    void wake();
    void beginClosing();
    void setDecided(bool decided);
    void updateTouches();
    void addEffect(const std::string& name, Point place, Point scale, int repeats);
    void playEffects();

    inline static bool& layersDisabled_ = perGame(false);

    const WindowTraits traits_;
    const std::int64_t showTime_;
    bool wasShown_ = false;
    bool isResting_ = true;
    bool isDecided_ = false;
    bool isRemoved_ = false;
    bool isDestroyed_ = false;
    bool layersDisabledByThis_ = false;
    std::vector<Effect> effects_;
    Ref<GUIContainer> heartsHud_;
};

}  // namespace fern
