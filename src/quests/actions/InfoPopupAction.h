/*
 * Declares an action that stores what an explanatory window is made of, and leaves the building of
 * texts and widgets to `execute`.
 */
#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Value.h"
#include "quests/actions/QuestRequirementAction.h"

namespace fern {

// Lets the tutor explain. During the tutorial it only closes the window.
class InfoPopupAction : public QuestRequirementAction {
public:
    struct Button {
        std::string statName;
        std::string style;
        // A finished text, unlike the title and description, which are given as ids.
        std::string label;
        Callback<> handler;
    };

    InfoPopupAction(int titleLockit, int descLockit, std::vector<Value> descParams = {},
                    std::vector<Button> buttons = {});

    void execute(std::string_view questReqType) override;

private:
    const int titleLockit_;
    const int descLockit_;
    // These go into the description only; the title is looked up without parameters.
    const std::vector<Value> descParams_;
    const std::vector<Button> buttons_;
};

}  // namespace fern
