#pragma once

#include <map>

#include "core/content/Content.h"
#include "core/G.h"

namespace fern {

// Placeholder: visits to friends.
class VisitManager : public Object {
public:
    std::string visiteeId;  // empty at home
    Value visitMacrosRawData;
    bool loadingVillage = false;
    Signal<> macrosInited;
    Signal<> returnedHome;
    Callback<> friendVisitedCallback;  // runs once, when the next friend's village is built
    std::map<std::string, std::int64_t, std::less<>> friendsVisits;  // the time of the last, by friend

    std::vector<std::string> getAvailableFriendActions() const {
        std::vector<std::string> ids;
        const Value rows = G::cnt->getTable(Tables::FRIEND_SETTLEMENT_ACTIONS);
        for (const Value& row : rows.items()) ids.push_back(row["id"].toText());
        return ids;
    }
    std::string getNextFriendToVisit() const { return {}; }
    void changeVillage(std::string_view) {}
    void returnHome() {}
    void postHelpFeed() {}
    void initVisitMacros() {}
    void sendVisitorMacrosIfPossible() {}
    void showMacroMarkers() {}
    void stopAndHideMacros() {}
    void completeFriendVillageLoading() { loadingVillage = false; }
};

}  // namespace fern
