#pragma once

#include <string>
#include <string_view>

#include "platform/base/Value.h"

namespace fern {

// What the work on one target looks like. Its owner makes it, shares it with its component, and may change it between
// steps.
class ActionDataObject : public Object {
public:
    ActionDataObject(std::string_view heroAnimation, int repeats, std::string_view commandType, int labelTextId = 0,
                     int stepsDone = 0, int steps = 1, double speed = 1);

    std::string animation;               // of the worker, see `HeroState`
    int animationRepeats;                // in one step
    double animationStep;                // frames of the animation for each frame of the game
    std::string worldObjectCommandType;  // the action of the request; it chooses the sound too
    std::string label;                   // on the progress bar
    int currentStep;                     // steps that are done
    int maximumSteps;

    // Overwrites the fields that are named; "lockit" is the text id of the label.
    void update(const Value& properties);
};

}  // namespace fern
