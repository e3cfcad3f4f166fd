#pragma once

#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "gui/PopupEnum.h"
#include "gui/windows/CallbackValue.h"
#include "gui/windows/MobilePopupWindow.h"

namespace fern {

namespace platform {
class Sprite;
}
class GUIImage;

// The owner of all windows. It builds them by name, shows one while the others wait in a queue, and dims what lies
// beneath. Its children are the shown windows and the blocker.
//
// A name without a window is a content error, and gives an empty reference.
class MobilePopupManager : public GUIContainer {
public:
    using Window = Ref<MobilePopupWindow>;

    MobilePopupManager();
    ~MobilePopupManager() override;

    Signal<> noMorePopups;  // the last window has gone, or the lock was lifted with none waiting

    // --- Opening

    Window addPopup(std::string_view name, std::vector<Value> arguments = {});  // opens it when its turn comes
    // Opens it at once, also while locked.
    Window addPopupOnTop(std::string_view name, std::vector<Value> arguments = {});
    // Says what came of what the player has just tried.
    Window addAnswer(std::string_view name, std::vector<Value> arguments = {});
    // The game cannot go on as it is. Until `clear`, nothing closes this window, locks it out or comes before it.
    void addNotice(std::string_view name);
    void removeCurrentPopupAndShowNew(std::string_view name, std::vector<Value> arguments = {});
    virtual Window createPopup(std::string_view name, std::vector<Value> arguments = {});  // neither shown nor queued
    void showPopup(const Window& popup);

    // --- Closing

    void removeCurrentPopup();
    void removePopup(std::string_view name);           // takes away the first that waits, and all that are shown
    bool removePopupFromQueue(std::string_view name);  // drops the first that waits, without closing it
    void removeAllVisiblePopups();
    void removePopupAndLockLayer();
    void clearPopupQueue();
    void clear();  // drops all windows, for a reload

    // --- Journeys. What waits belongs to the village in which it was asked for.

    void leaveVillage();  // news wait until the player is at home, the rest is dropped
    void comeHome();

    // --- How things stand

    void setLocked(bool locked);  // added windows wait while it is locked
    bool getLocked() const { return locked_; }
    const Window& currentPopup() const { return currentPopup_; }  // the window that the player deals with
    bool showsWindow() const { return bool(currentPopup_); }
    bool isEmpty() const;  // no window shows, slides out or waits
    bool isPopupLayerReady() const { return true; }
    std::string getCurrentPopupType() const;
    Value getPopupAdditionalStatsData() const;
    // The back key is for the current window alone; without one, for what is in no window.
    bool hearsBackKey(const GUIContainer& widget) const;

    // --- News for a window that may be open already. False when it is not.

    bool updateHappinessLvlUpPopup(int amount);
    bool switchShopTab(std::string_view tabName, std::string_view id = {});

    // --- The blocker

    void showBlocker(int offset = 1);  // dims what lies below it; with -1 the topmost child stays bright
    void hideBlocker();
    void addBlockerToStage();  // its twin on the display list, above the whole scene
    void removeBlockerFromStage();
    void restoreAfterContextLoss();

private:
    std::vector<Window> shownPopups() const;  // all that are open, the topmost first
    template<class T>
    Ref<T> findShown() const;
    void enqueue(const Window& popup);
    void showNext();
    void onPopupRemoved();
    void paintBlocker();

    Window currentPopup_;
    Window notice_;
    std::deque<Window> queuedPopups_;
    std::deque<Window> newsForHome_;
    bool locked_ = false;
    const Ref<GUIImage> blocker_;
    const Ref<platform::Sprite> blockerSprite_;
};

}  // namespace fern
