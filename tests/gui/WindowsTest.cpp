/*
 * Checks how popup windows queue up, open, take answers and close, by driving the shared popup
 * manager in a village whose time the tests advance themselves. The fixture opens the windows,
 * counts the opened and closed events on the shared event bus and notes what the dialogs answer.
 * Openings and closings take time, so a test gives its orders, lets time pass and then looks at
 * the manager.
 */
#include <gmock/gmock.h>

#include "core/events/EventBus.h"
#include "core/events/IngameEvents.h"
#include "core/G.h"
#include "gui/windows/AskingWindow.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/MobileGUI.h"
#include "hud/top/MobileTopPanel.h"
#include "link/Dispatcher.h"
#include "media/Layers.h"
#include "tests/support/TestVillage.h"
#include "world/input/UserInputManager.h"

namespace fern {
namespace {

using testing::ElementsAre;

// Makes two inherited members callable from the tests and adds no behaviour, so that what they see
// is the conduct of the base class.
class PlainWindow : public MobilePopupWindow {
public:
    explicit PlainWindow(const WindowTraits& traits = {}) : MobilePopupWindow(traits) {}

    using MobilePopupWindow::listeners;
    using MobilePopupWindow::payOnce;
};

class Windows : public testing::Test {
protected:
    // The members are initialised before this body runs, so the village is there when the
    // listeners are added. The loop variable is captured by value because it is gone when an event
    // comes.
    Windows() {
        for (const char* type : {"POPUP_OPENED_EVENT", "POPUP_CLOSED_EVENT"})
            G::eventBus->addEventListener(type, unowned([this, type](platform::Event&) { ++events[type]; }));
    }

    // Its answers are noted as "NAME yes" and "NAME no".
    Ref<MobilePopupWindow> ask(const std::string& name) {
        // The answer is put together now and copied into the callback, which runs long after the
        // references to name and word have ended.
        const auto note = [&](const char* word) {
            return callbackValue<>(unowned([this, said = name + word] { answers.push_back(said); }));
        };
        return G::popwMgr->addPopup(PopupEnum::CONFIRM_POPUP, {name, "?", note(" yes"), note(" no")});
    }
    // Goes past the queue: the window opens above the one that is already there, where ask() would
    // let it wait behind.
    Ref<PlainWindow> show(const WindowTraits& traits = {}) {
        const auto window = make<PlainWindow>(traits);
        G::popwMgr->showPopup(window);
        return window;
    }
    void settle() { village.pass(1); }
    static void back() { G::inputMgr->backSignal.dispatch(); }

    std::map<std::string, int> events;
    std::vector<std::string> answers;
    TestVillage village{{.texts = {{3906, "Yes"}, {3907, "No"}}}};
    MobilePopupManager& manager = *G::popwMgr;
};

TEST_F(Windows, WaitForTheirTurnAndOnlyTheCurrentOneHearsTheBackKey) {
    int idle = 0;
    manager.noMorePopups.add(unowned([&] { ++idle; }));
    const auto first = ask("first"), second = ask("second");
    EXPECT_EQ(first, manager.currentPopup());
    EXPECT_FALSE(second->visible());
    EXPECT_FALSE(manager.hearsBackKey(*G::gui));

    settle();
    back();
    // This press comes while the first dialog is closing. It must neither answer that one again
    // nor reach the second, which has not had its turn yet.
    back();
    settle();
    EXPECT_THAT(answers, ElementsAre("first no"));
    EXPECT_EQ(second, manager.currentPopup());
    EXPECT_EQ(0, idle);

    back();
    settle();
    EXPECT_EQ(1, idle);
    EXPECT_EQ(0, manager.numChildren());
    EXPECT_TRUE(manager.hearsBackKey(*G::gui));
    EXPECT_EQ(0, G::inputMgr->backSignal.count());
}

TEST_F(Windows, AnAnswerDuringTheOpeningCountsOnceAndClosesWhenItEnds) {
    const auto dialog = ask("early");
    village.pass(0.1);
    back();
    back();
    EXPECT_FALSE(dialog->isRemoved());
    settle();
    EXPECT_THAT(answers, ElementsAre("early no"));
    EXPECT_TRUE(manager.isEmpty());
}

TEST_F(Windows, TakeTouchesAMomentAfterTheyStand) {
    const auto window = show();
    // Looks at 0.0 to 0.4 seconds, and after the loop at 0.6. Nothing is checked at 0.5, so
    // touches may begin anywhere after 0.4 and up to 0.6.
    for (int tenths = 0; tenths < 5; ++tenths) {
        EXPECT_FALSE(window->mouseEnabled()) << tenths;
        village.pass(0.1);
    }
    village.pass(0.1);
    EXPECT_TRUE(window->mouseEnabled());
}

TEST_F(Windows, CloseOnceHoweverOftenTheyAreTold) {
    const auto lower = show(), upper = show();
    upper->handleClose();
    EXPECT_FALSE(upper->isRemoved()) << "it is still growing";
    settle();
    manager.removeAllVisiblePopups();
    village.pass(0.2);
    lower->remove();
    upper->destroy();
    settle();
    EXPECT_EQ(2, events["POPUP_OPENED_EVENT"]);
    EXPECT_EQ(2, events["POPUP_CLOSED_EVENT"]);
    EXPECT_TRUE(manager.isEmpty());
}

TEST_F(Windows, TheOneBeneathBecomesCurrentAboveTheBlocker) {
    const auto lower = show(), upper = show();
    // The blocker lies directly beneath the current window: with two open it has index 1, and when
    // the upper one has gone it moves to 0 and the lower window to 1.
    EXPECT_EQ(lower, manager.getChildAt(0));
    upper->remove();
    settle();
    EXPECT_EQ(lower, manager.currentPopup());
    EXPECT_EQ(lower, manager.getChildAt(1));
}

TEST_F(Windows, TheLockHoldsTheQueueAndWhatClosedMeanwhileIsSkipped) {
    show();
    manager.removePopupAndLockLayer();
    const auto dropped = ask("dropped"), closed = ask("closed"), kept = ask("kept");
    EXPECT_TRUE(manager.removePopupFromQueue(PopupEnum::CONFIRM_POPUP));
    closed->remove();
    settle();
    back();
    EXPECT_EQ(0, manager.numChildren());
    EXPECT_THAT(answers, ElementsAre());

    // Of the three requests one was taken out of the queue and one was closed while it waited, so
    // opening the lock must pass over both and show the third at once.
    manager.setLocked(false);
    EXPECT_EQ(kept, manager.currentPopup());
}

TEST_F(Windows, OneThatTakesAnothersPlaceUnderTheLockStillHearsThePlayer) {
    manager.setLocked(true);
    const auto lower = show();
    show()->remove();
    settle();
    EXPECT_EQ(lower, manager.currentPopup());
    EXPECT_TRUE(lower->hasAttention());
    EXPECT_FALSE(manager.hearsBackKey(*G::gui));
}

TEST_F(Windows, OneThatIsAddedAfterClearingComesWhenTheOthersHaveGone) {
    show();
    ask("cleared");
    settle();
    manager.clear();
    const auto next = ask("next");
    EXPECT_EQ("", manager.getCurrentPopupType());
    settle();
    EXPECT_EQ(next, manager.currentPopup());
    EXPECT_EQ(2, events["POPUP_CLOSED_EVENT"]);
}

TEST_F(Windows, OneThatIsAddedWhenNoMoreAreLeftShows) {
    manager.noMorePopups.addOnce(unowned([&] { ask("late"); }));
    show()->remove();
    settle();
    EXPECT_EQ(PopupEnum::CONFIRM_POPUP, manager.getCurrentPopupType());
}

TEST_F(Windows, NewsThatWaitedComeAtHomeAndTheRestIsDropped) {
    ask("current");
    const auto aboutThePlace = ask("dropped");
    manager.addPopup(PopupEnum::NOTIFICATION_REMINDER);
    const auto news = manager.addPopup(PopupEnum::NOTIFICATION_REMINDER);
    // Leaving keeps the open dialog until it is answered, drops the question that waits behind it
    // and sets the reminders aside. Those do not count for isEmpty() and come out again at
    // comeHome().
    manager.leaveVillage();
    settle();
    back();
    settle();
    EXPECT_TRUE(manager.isEmpty());
    EXPECT_TRUE(aboutThePlace->isRemoved());
    manager.removePopup(PopupEnum::NOTIFICATION_REMINDER);  // the first is no news any more
    manager.comeHome();
    EXPECT_EQ(news, manager.currentPopup());
    EXPECT_THAT(answers, ElementsAre("current no"));
}

TEST_F(Windows, GiveWayOnlyToAnswersThatTheyHaveAskedFor) {
    const auto asking = show();
    const AskingWindow asked = AskingWindow::present();
    const auto above = show();
    // The asker is tied to the window that was current at present(). Another stands above that
    // now, so the request does nothing; once the asking window has closed, the same request opens
    // nothing either.
    asked.replaceBy(PopupEnum::CONFIRM_POPUP);
    EXPECT_EQ(above, manager.currentPopup());
    EXPECT_FALSE(asked.isAlone());

    asked.close();
    above->remove();
    settle();
    EXPECT_TRUE(asking->isRemoved());
    EXPECT_TRUE(asked.isAlone());
    asked.replaceBy(PopupEnum::CONFIRM_POPUP);
    EXPECT_TRUE(manager.isEmpty());
}

TEST_F(Windows, ANoticeGivesWayToNothingUntilTheGameIsRebuilt) {
    show();
    settle();
    manager.setLocked(true);
    ask("waits");
    manager.addNotice(PopupEnum::RELOAD_POPUP);
    for (const char* state : {"waiting", "shown", "closed"}) {
        manager.removePopupAndLockLayer();
        // Even a notice that is removed directly is current again after settling, in spite of the
        // lock; clear() is what ends it.
        if (state == std::string_view("closed")) manager.currentPopup()->remove();
        manager.removeCurrentPopupAndShowNew(PopupEnum::CONFIRM_POPUP, {"another", "?"});
        settle();
        EXPECT_EQ(PopupEnum::RELOAD_POPUP, manager.getCurrentPopupType()) << state;
    }
    manager.clear();
    settle();
    EXPECT_TRUE(manager.isEmpty());
}

TEST_F(Windows, AWrongRequestGivesNone) {
    EXPECT_FALSE(manager.addPopup("confirmpopup"));
    EXPECT_THAT(village.takeReports(), ElementsAre("missing_popup"));
    EXPECT_THROW(manager.addPopup(PopupEnum::CONFIRM_POPUP, {1, 2, 3, 4, 5, 6, 7}), Error);
    EXPECT_TRUE(manager.isEmpty());
}

TEST_F(Windows, TheTopBarLiesBeneathThoseThatCoverItAlsoAfterAReload) {
    const auto isBeneath = [] { return G::layers->guiLayer == G::gui->topPanel->node->parent(); };
    G::gui->reinitAfterReload();
    const auto lower = show({.overTopPanel = true}), upper = show({.overTopPanel = true});
    // Must not count as a cover that goes. With two covers shown, subtracting one for this window
    // and one for the upper would give 0 and raise the bar while the lower still needs it beneath.
    make<PlainWindow>(WindowTraits{.overTopPanel = true})->destroy();  // never shown
    upper->destroy();
    EXPECT_TRUE(isBeneath());
    lower->destroy();
    EXPECT_FALSE(isBeneath());
}

TEST_F(Windows, ListenToNothingOnceTheyBeginToClose) {
    struct Field : Object {
        void destroy() { ++destroyed; }
        int destroyed = 0;
    };
    int heard = 0;
    const auto hear = unowned([&] { ++heard; });
    Signal<int> changed;
    const auto field = make<Field>();
    const auto window = show();
    window->listeners.on(changed, hear);
    window->listeners.onBackKey(hear);
    window->listeners.onServerMessage("news", hear);
    window->listeners.own(field);
    const auto callAll = [&] {
        changed.dispatch(1);
        back();
        G::dispatcher->dispatchMgr->dispatch("news", {});
    };

    callAll();
    EXPECT_EQ(3, heard);
    // Closing begins here but takes time. The three sources fire straight away, so the listeners
    // have to go at the start of the closing and not at its end.
    manager.clear();
    callAll();
    settle();
    EXPECT_EQ(3, heard);
    EXPECT_EQ(1, field->destroyed);
    EXPECT_EQ(0, G::inputMgr->backSignal.count());
    EXPECT_TRUE(G::dispatcher->dispatchMgr->isAnyRegistered("news")) << "a late answer is no content error";
}

TEST_F(Windows, PayOnceButMayTryAgainAfterAShortage) {
    const auto window = show();
    EXPECT_FALSE(window->payOnce([] { return false; }));
    EXPECT_TRUE(window->hasAttention());
    // The outer payment tries a second one inside itself and succeeds if that is refused. So the
    // guard must be set before the payment runs, and lifted again when it returns false, as above.
    EXPECT_TRUE(window->payOnce([&] { return !window->payOnce([] { return true; }); }));
    EXPECT_FALSE(window->payOnce([] { return true; }));
    EXPECT_FALSE(window->mouseEnabled());
}

}  // namespace
}  // namespace fern
