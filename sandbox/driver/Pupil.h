#pragma once

#include <string>

#include "sandbox/driver/Playground.h"

// A player who does what the tutorial shows, and knows nothing else.
namespace fern::sandbox {

std::string runningTutorialStep();  // its id; empty when none runs

// Taps where one of the arrows points or, without arrows, the button of the window. The turn says which arrow.
void followHint(Playground& playground, unsigned turn);
void reachNextTutorialStep(Playground& playground);  // throws when the hints do not lead there

}  // namespace fern::sandbox
