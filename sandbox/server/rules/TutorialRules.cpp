#include "sandbox/server/Request.h"

namespace fern::sandbox {

namespace {

void completeTutorialStep(Request& request) {
    const Value id = request.data["id"], step = request.content.row("c_tutorial_step", id);
    if (step["step_type"] == "tutorial_end")
        request.player.state().set("tutorial", "completed");
    else if (request.player.state()["tutorial"] != "completed")
        request.player.list("tutorial").push(id);
}

}  // namespace

extern const Rules tutorialRules = {
    {"tutorial", "step_completed", completeTutorialStep},
    {"tutorial", "fix_progress", [](Request& request) { request.keep("new_progress", "tutorial"); }},
    {"tutorial", "advance_time", accept},
    {"tutorial", "set_to_infinite", accept},
};

}  // namespace fern::sandbox
