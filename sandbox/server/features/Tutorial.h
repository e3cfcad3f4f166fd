#pragma once

#include "sandbox/server/Player.h"

namespace fern::sandbox {

bool isInTutorial(const Player& player);

// The game plays the steps after the last saved one again, so it has to find the village as that step left it.
void returnToSavedStep(Player& player);

}  // namespace fern::sandbox
