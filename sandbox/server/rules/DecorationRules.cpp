/*
 * Answers work on a decoration: after the payment, its behaviour in the content decides whether it
 * drops rewards or turns into another decoration. Other behaviours cost the step and give nothing.
 */
#include "platform/base/Chance.h"
#include "sandbox/server/features/Work.h"

namespace fern::sandbox {

namespace {

void openGiftBox(Request& request, Work& work, const Value& decorations) {
    // An empty list has no index to draw.
    if (decorations.size() == 0) return;
    const Value inside = decorations[Chance::below(decorations.size())];
    // The box becomes its content on the same tile, so the next request goes by the new
    // decoration's behaviour.
    work.object.set("id", inside);
    request.say("handle_deco_behaviour", {{"column", request.column()}, {"row", request.row()}, {"id", inside}});
}

// A behaviour is [its name, what it gives].
void workOnDecoration(Request& request) {
    Work work(request, "decoration_action");
    if (!work.isOn("decoration")) return;
    const Value behaviour = request.content.row(Tables::DECORATIONS, work.object["id"])["behaviour"];
    work.pay();
    if (behaviour[0] == "drop") work.reward(behaviour[1]);
    if (behaviour[0] == "gift_box") openGiftBox(request, work, behaviour[1]);
}

}  // namespace

extern const Rules decorationRules = {
    {"player", "decoration_action", workOnDecoration},
};

}  // namespace fern::sandbox
