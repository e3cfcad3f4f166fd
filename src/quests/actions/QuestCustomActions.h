#pragma once

#include <string>

#include "platform/base/Callback.h"
#include "platform/base/Value.h"

namespace fern {

// What quests ask the player to do outside the game.
struct QuestCustomActions {
    static constexpr std::string_view SIGN_UP_TO_NEWSLETTER = "sign_up";
    static constexpr std::string_view OPEN_URL = "open_url";

    static void run(std::string_view name, const std::string& id, const Value& params);  // nothing for other names

    static void openWebPage(const std::string& url);  // any other kind of address is a content error
    static void afterFinishDelay(const Callback<>& callback);
};

}  // namespace fern
