#pragma once

#include <map>

#include "publisher/extensions/GamesServices.h"

namespace fern::sandbox {

// A games service that signs everybody in without a question, and whose screen is a dialog.
class StandInGames : public GamesServices {
public:
    bool cancelsSignIn = false;
    std::map<std::string, int> percents;  // by achievement

    bool isSupported() const override { return true; }
    bool signIn(bool quiet) override;
    bool isSignedIn() const override { return isSignedIn_; }
    bool submitAchievement(const std::string& id, int percent) override;

protected:
    bool presentAchievements() override;

private:
    bool isSignedIn_ = false;
};

}  // namespace fern::sandbox
