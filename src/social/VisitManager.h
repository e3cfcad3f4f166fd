#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

namespace platform {
class Timer;
}
class MobileFriendVillageLoaderPopup;
class VisitMacro;

// Takes the player to a friend's village, on to the next and home again; each time the whole map is swapped behind a
// panel. At home it keeps the help that visitors have left.
class VisitManager : public Object {
public:
    using Times = std::map<std::string, std::int64_t, std::less<>>;  // server times, by the friend's id

    VisitManager();
    ~VisitManager() override;

    // --- Journeys

    std::string visiteeId;        // whose village is shown or on its way; empty at home
    bool loadingVillage = false;  // from setting out until the next village is built
    // No village of the player's own is on screen to place things in. The mode alone does not tell: on the way back it
    // is normal already.
    bool isAway() const;
    void onceAtHome(const Callback<>& action);  // runs it now, or after the way back
    Times friendsVisits;                        // when each friend was last visited
    Callback<> friendVisitedCallback;           // runs once, when the next friend's village is built
    Signal<> returnedHome;

    void changeVillage(std::string_view friendId);
    void returnHome();
    void completeFriendVillageLoading();  // called as the build of any village starts, the player's own included

    // --- In a friend's village

    std::string getNextFriendToVisit() const;                     // empty when nobody else can be helped
    const std::vector<std::string>& getAvailableFriendActions();  // the commands that a visitor may give
    bool isVisitingQuorvelVillage() const;
    void getExtraVisitAwards() const;
    void postHelpFeed();  // the energy for helping is used up

    // --- The help of visitors

    Value visitMacrosRawData;
    std::vector<Ref<VisitMacro>> sortedMacros;
    Signal<> macrosInited;

    void sendVisitorMacrosIfPossible() const;
    void initVisitMacros();
    void showMacroMarkers();
    void stopAndHideMacros();

private:
    void addFriendVillageLoaderPopup(bool goesHome = false);
    void removeFriendVillageLoaderPopup();
    void oncePanelStands(const Callback<>& leave);
    void leaveForFriend();
    void leaveForHome();
    void arriveAtFriend();
    void arriveAtHome();
    void clean();

    std::string lastVisiteeId_;  // whose village was asked for last, the player's own included
    Times helpPostsTimes_;       // by friend; nothing reads them
    std::vector<std::string> availableActions_;
    Ref<Object> panelPictures_;  // kept from the departure to the arrival
    Ref<MobileFriendVillageLoaderPopup> friendLoaderPopup_;
    Ref<platform::Timer> departure_;
};

}  // namespace fern
