#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/base/Value.h"

namespace fern {

// The settings and records that this device keeps, in the file "options". Every change is written at once.
class Options : public Object {
public:
    Options();

    // --- Settings

    double musicVolume() const { return settings_["musicVolume"].toReal(); }  // 0 to 100
    void setMusicVolume(double percent);
    double sfxVolume() const { return settings_["sfxVolume"].toReal(); }
    void setSfxVolume(double percent);
    std::string language() const { return settings_["language"].toText(); }  // "auto": the device's
    void setLanguage(std::string_view language) { set("language", language); }
    int contentRevision() const { return settings_["contentRevision"].toInt(); }  // of the content in the storage
    void setContentRevision(int revision) { set("contentRevision", revision); }
    bool showedNotificationsPrompt() const { return settings_["showedNotificationsPrompt"].isTrue(); }
    void setShowedNotificationsPrompt(bool showed) { set("showedNotificationsPrompt", showed); }
    bool allowNotificationsReminder() const { return settings_["allowNotificationsReminder"].isTrue(); }
    void setAllowNotificationsReminder(bool allow) { set("allowNotificationsReminder", allow); }
    std::int64_t lastNotificationsReminder() const { return settings_["lastNotificationsReminder"].toInt64(); }
    void setLastNotificationsReminder(std::int64_t time) { set("lastNotificationsReminder", time); }
    std::int64_t fbReminderTime() const { return settings_["fbReminderTime"].toInt64(); }
    void setFbReminderTime(std::int64_t time) { set("fbReminderTime", time); }
    const Value& dueRequests() const { return settings_["dueRequests"]; }  // see `Requests::sendDueRequests`
    void setDueRequests(const Value& requests) { set("dueRequests", requests); }
    bool showXPromo() const { return settings_["showXPromo"].isTrue(); }
    void setShowXPromo(bool show) { set("showXPromo", show); }
    bool gamesServicesCanceled() const { return settings_["gamesServicesCanceled"].isTrue(); }
    void setGamesServicesCanceled(bool canceled) { set("gamesServicesCanceled", canceled); }

    // --- What a harbour's ship brought: {id, arrival, level, shown, packed}. Reading makes a record in memory.

    Value getTrader(std::string_view id);
    // A new arrival empties the packages. The level stays the old one when the ship was hurried.
    void setTraderArrivalTimestamp(std::string_view id, std::int64_t arrival, int packages, bool speededUp = false);
    std::int64_t getTraderArrivalTimestamp(std::string_view id) { return getTrader(id)["arrival"].toInt64(); }
    int getLevelDurringArrival(std::string_view id) { return getTrader(id)["level"].toInt(); }
    void setTraderPackageShownTimestamp(std::string_view id, int index, std::int64_t timestamp);
    std::int64_t getTraderPackageShownTimestamp(std::string_view id, int index) {
        return getTrader(id)["shown"][index].toInt64();
    }
    void setTraderPackagePackedTimestamp(std::string_view id, int index, std::int64_t timestamp);
    std::int64_t getTraderPackagePackedTimestamp(std::string_view id, int index) {
        return getTrader(id)["packed"][index].toInt64();
    }

    // --- Land that is bought and not yet free: {id, bought, swords}

    void setExpansionBoughtTimestamp(std::string_view id, std::int64_t timestamp);
    Value getExpansion(std::string_view id) const;  // nothing when there is none
    std::int64_t getExpansionBoughtTimestamp(std::string_view id) const { return getExpansion(id)["bought"].toInt64(); }
    int getExpansionUsedSwords(std::string_view id) const { return getExpansion(id)["swords"].toInt(); }
    void updateExpansionSwords(std::string_view id, int swords = 1);
    void deleteExpansion(std::string_view id);  // the latest of that id

private:
    void set(std::string_view name, Value value);
    void setPackage(std::string_view id, std::string_view list, int index, std::int64_t timestamp);
    void save() const;

    Value settings_;
};

}  // namespace fern
