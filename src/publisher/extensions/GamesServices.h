#pragma once

#include "platform/base/Signal.h"
#include "platform/stage/Event.h"
#include <string>
#include <vector>

namespace fern {

// The device's games service. This class is the stub, which has none; a device that has one installs a subclass before
// the game starts, and answers through `sendStatus`.
class GamesServices : public platform::EventTarget {
public:
    enum Period { LEADERBOARD_DAILY, LEADERBOARD_WEEKLY, LEADERBOARD_ALL_TIME };

    struct GamesServicesAchievement {
        std::string id, name, description;
    };
    struct GamesServicesScore {
        std::string playerName;
        int rank, score;
    };
    // "GSAE.succeeded", "GSAE.failed", "GSAE.cancelled"
    struct AuthenticationEvent : platform::Event {
        AuthenticationEvent(std::string name, std::string code) : Event(std::move(name)), resultCode(std::move(code)) {}
        const std::string resultCode;
    };
    // "GSALE.loaded" with achievements, "GSSLE.loaded" with scores
    template<class Item>
    struct LoadedEvent : platform::Event {
        using Event::Event;
        std::vector<Item> items;
    };

    static GamesServices& instance();
    static void install(const Ref<GamesServices>& extension);  // an empty one brings the stub back

    virtual bool isSupported() const { return false; }
    virtual bool signIn(bool /*quiet*/) { return false; }
    virtual bool signOut() { return false; }
    virtual bool isSignedIn() const { return false; }
    virtual bool getAchievements() { return false; }
    virtual bool submitAchievement(const std::string& /*id*/, int /*percent*/ = 100) { return false; }
    virtual bool submitScore(const std::string& /*leaderboard*/, int /*score*/) { return false; }
    virtual bool getPlayerScore(const std::string& /*leaderboard*/, Period) { return false; }
    virtual bool showLeaderboard(const std::string& /*leaderboard*/ = {}) { return false; }
    bool showAchievements();  // signs in first where it has to
    void setLogCallback(const Callback<std::string>& log) { log_ = log; }

protected:
    virtual bool presentAchievements() { return false; }
    void sendStatus(std::string level, std::string code);  // never inside the call

private:
    void onStatus(const std::string& level, const std::string& code);
    void endSignIn(const char* eventType, const std::string& code);

    Callback<std::string> log_;
    bool showAchievementsAtSignIn_ = false;
};

}  // namespace fern
