/*
 * Holds the display and progress values of a piece of work and changes them in part. The
 * constructor sets them all; update() then touches just what the given properties name.
 */
#include "world/tasks/ActionDataObject.h"

#include "core/content/Content.h"
#include "core/G.h"

namespace fern {

ActionDataObject::ActionDataObject(std::string_view heroAnimation, int repeats, std::string_view commandType,
                                   int labelTextId, int stepsDone, int steps, double speed)
    : animation(heroAnimation), animationRepeats(repeats), animationStep(speed), worldObjectCommandType(commandType),
      label(labelTextId ? G::cnt->getLockit(labelTextId) : ""), currentStep(stepsDone), maximumSteps(steps) {}

void ActionDataObject::update(const Value& properties) {
    const auto readText = [&](const char* name, std::string& field) {
        // Tested by presence, so an empty text that is named does overwrite the field.
        if (properties.has(name)) field = properties[name].toText();
    };
    readText("animation", animation);
    readText("worldObjectCommandType", worldObjectCommandType);
    readText("label", label);
    // After the plain label, so the text id wins when both are given.
    if (properties["lockit"].toInt() != 0) label = G::cnt->getLockit(properties["lockit"]);
    // The present value is the fallback: properties with just a "currentStep" of 2 leave the
    // repeats, speed and maximum as they were.
    animationRepeats = properties["animationRepeats"].toInt(animationRepeats);
    animationStep = properties["animationStep"].toReal(animationStep);
    currentStep = properties["currentStep"].toInt(currentStep);
    maximumSteps = properties["maximumSteps"].toInt(maximumSteps);
}

}  // namespace fern
