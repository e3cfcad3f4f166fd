/*
 * Holds the strings that TutorialStepFactory compares with a row's step_type, so changing a value
 * here means changing the content with it.
 */
#pragma once

#include <string_view>

namespace fern {

// The kinds of steps, as `step_type` names them.
struct TutorialStepType {
    static constexpr std::string_view START = "start";
    // The value is not always the constant's name in lower case: here it is "tutorial_end", and
    // INFINITY_WAIT and ORBO_LOG_STEP are shorter in the content.
    static constexpr std::string_view END = "tutorial_end";
    static constexpr std::string_view VIEW_WINDOW = "view_window";
    static constexpr std::string_view SHOW_WINDOW = "show_window";
    static constexpr std::string_view INGAME = "ingame";
    // TutorialStep::showTip() compares with this text as a literal, so both have to change
    // together.
    static constexpr std::string_view WINDOW_ACTION = "window_action";
    static constexpr std::string_view INGAME_HUD = "ingame_hud";
    static constexpr std::string_view INGAME_BUILD = "ingame_build";
    static constexpr std::string_view ADVANCE_TIME = "advance_time";
    static constexpr std::string_view DROP_WAIT = "drop_wait";
    static constexpr std::string_view CAMERA = "camera";
    static constexpr std::string_view TRIGGER_QUEST = "trigger_quest";
    // The one type that stands for two classes, chosen by the row's first argument.
    static constexpr std::string_view ANIMATION = "animation";
    static constexpr std::string_view HUD = "hud";
    static constexpr std::string_view INGAME_SPAWN = "ingame_spawn";
    static constexpr std::string_view INFINITY_WAIT = "infinity";
    static constexpr std::string_view QUEST_COMPLETED = "quest_completed";
    static constexpr std::string_view TILE = "tile";
    static constexpr std::string_view GIVE_REWARD = "give_reward";
    static constexpr std::string_view HUD_EDIT_LAYOUT = "hud_edit_layout";
    static constexpr std::string_view WAIT_FOR_WINDOW = "wait_for_window";
    static constexpr std::string_view ORBO_LOG_STEP = "orbo_log";
};

}  // namespace fern
