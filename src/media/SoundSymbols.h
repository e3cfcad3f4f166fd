#pragma once

#include <string>

#include "platform/sound/Sound.h"

namespace fern {

// Makes every sound of the package known under its name.
void registerSounds();

// The sound of that name. A missing or damaged one is silence and one line in the log.
Ref<platform::Sound> makeSound(const std::string& name);

}  // namespace fern
