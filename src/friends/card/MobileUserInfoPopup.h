/*
 * Declares the window for one other player, built from an argument value by the factory or
 * straight from a player id. It is a timer listener as well as a popup, so a running wait can be
 * reported to it while it is open.
 */
#pragma once

#include "core/time/TimerManager.h"
#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class FriendData;

// The card of another player, from which they are visited, removed or invited. Any tap closes it.
class MobileUserInfoPopup : public MobilePopupWindow, public ITimer {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileUserInfoPopup(std::string playerId);
    ~MobileUserInfoPopup() override;

    void onTimerUpdate(double actual, double total, int, const Value&) override;
    void onTimerFinish(int, const Value&) override;
    void dispose() override;

private:
    void addButtons();
    void fill(const Value& info);
    Rectangle addFact(int place, int labelText);
    void addActions(const Rectangle& area);
    void showActions(std::int64_t count);
    void showWait(int seconds);
    void addBadges(const Value& info);

    void closeAfterTap();
    void visit();
    void invite();
    void askToRemove();

    const std::string playerId_;
    // Const like the id, so it keeps the value from construction even if the friendship changes
    // while the card is open.
    const bool isFriend_;
    const Ref<FriendData> friendData_;
    Ref<GUIButton> inviteButton_;
    Ref<GUITextField> actionsText_;
    // Minus one equals no wait of zero or more seconds.
    int shownWait_ = -1;
};

}  // namespace fern
