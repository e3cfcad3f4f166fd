/*
 * Turns a content row into the step object for its step_type. create() searches a table of type
 * names and creator functions and calls the one that matches. Most entries just construct their
 * class, while "animation" looks at the row's first argument to choose between two. A type or
 * animation target that is not known ends in refuse(), which throws.
 */
#include "quests/tutorial/TutorialStepFactory.h"

#include "platform/base/Utf.h"
#include "quests/tutorial/steps/AdvanceTimeStep.h"
#include "quests/tutorial/steps/BuildingAnimationStep.h"
#include "quests/tutorial/steps/CameraStep.h"
#include "quests/tutorial/steps/DropWaitStep.h"
#include "quests/tutorial/steps/EndTutorialStep.h"
#include "quests/tutorial/steps/GiveRewardStep.h"
#include "quests/tutorial/steps/HudAnimationStep.h"
#include "quests/tutorial/steps/HudEditStep.h"
#include "quests/tutorial/steps/HudStep.h"
#include "quests/tutorial/steps/InfinityStep.h"
#include "quests/tutorial/steps/IngameBuildStep.h"
#include "quests/tutorial/steps/IngameHudStep.h"
#include "quests/tutorial/steps/IngameSpawnStep.h"
#include "quests/tutorial/steps/IngameStep.h"
#include "quests/tutorial/steps/OrboLogStep.h"
#include "quests/tutorial/steps/QuestCompletedStep.h"
#include "quests/tutorial/steps/ShowWindowStep.h"
#include "quests/tutorial/steps/StartTutorialStep.h"
#include "quests/tutorial/steps/TileStep.h"
#include "quests/tutorial/steps/TriggerQuestStep.h"
#include "quests/tutorial/steps/ViewWindowStep.h"
#include "quests/tutorial/steps/WaitForWindowStep.h"
#include "quests/tutorial/steps/WindowActionStep.h"
#include "quests/tutorial/TutorialStepType.h"

namespace fern {

namespace {

// Being noreturn, it lets the functions that end with it do without a return value.
[[noreturn]] void refuse(const Value& type) { throw Error("unimplemented tutorial step type: " + type.toText()); }

// A constructor has no address to put into a table, so this wraps each one in a function of the
// same signature.
template<class Step>
Ref<TutorialStep> makeStep(const Value& row) {
    return make<Step>(row);
}

// A row of type "animation" with "hud" as its first argument becomes a HudAnimationStep. Only the
// second comparison ignores case: "Building" is accepted, "HUD" is refused. A row without
// arguments already throws in specificOf().
Ref<TutorialStep> makeAnimation(const Value& row) {
    const Value what = TutorialStep::specificOf(row)[0];
    if (what == "hud") return make<HudAnimationStep>(row);
    if (toUpper(what.toText()) == "BUILDING") return make<BuildingAnimationStep>(row);
    refuse(what);
}

// The types are all different, so the order of the entries does not affect the result. A new kind
// needs its name in TutorialStepType and an entry here, or create() refuses its rows.
constexpr struct {
    std::string_view type;
    Ref<TutorialStep> (*create)(const Value& row);
} kinds[] = {
    {TutorialStepType::START, makeStep<StartTutorialStep>},
    {TutorialStepType::END, makeStep<EndTutorialStep>},
    {TutorialStepType::VIEW_WINDOW, makeStep<ViewWindowStep>},
    {TutorialStepType::SHOW_WINDOW, makeStep<ShowWindowStep>},
    {TutorialStepType::INGAME, makeStep<IngameStep>},
    {TutorialStepType::WINDOW_ACTION, makeStep<WindowActionStep>},
    {TutorialStepType::INGAME_HUD, makeStep<IngameHudStep>},
    {TutorialStepType::INGAME_BUILD, makeStep<IngameBuildStep>},
    {TutorialStepType::ADVANCE_TIME, makeStep<AdvanceTimeStep>},
    {TutorialStepType::DROP_WAIT, makeStep<DropWaitStep>},
    {TutorialStepType::CAMERA, makeStep<CameraStep>},
    {TutorialStepType::TRIGGER_QUEST, makeStep<TriggerQuestStep>},
    {TutorialStepType::ANIMATION, makeAnimation},
    {TutorialStepType::HUD, makeStep<HudStep>},
    {TutorialStepType::INGAME_SPAWN, makeStep<IngameSpawnStep>},
    {TutorialStepType::INFINITY_WAIT, makeStep<InfinityStep>},
    {TutorialStepType::QUEST_COMPLETED, makeStep<QuestCompletedStep>},
    {TutorialStepType::TILE, makeStep<TileStep>},
    {TutorialStepType::GIVE_REWARD, makeStep<GiveRewardStep>},
    {TutorialStepType::HUD_EDIT_LAYOUT, makeStep<HudEditStep>},
    {TutorialStepType::WAIT_FOR_WINDOW, makeStep<WaitForWindowStep>},
    {TutorialStepType::ORBO_LOG_STEP, makeStep<OrboLogStep>},
};

}  // namespace

Ref<TutorialStep> TutorialStepFactory::create(const Value& row) {
    // The match is exact, including case. What a step's constructor throws passes through to the
    // caller.
    for (const auto& kind : kinds)
        if (kind.type == row["step_type"].text()) return kind.create(row);
    refuse(row["step_type"]);
}

}  // namespace fern
