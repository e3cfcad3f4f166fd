#pragma once

#include <string>

#include "lumencore/clips/Clip.h"
#include "lumencore/scene/Node.h"

// Clips of the library, by name.
namespace fern::Clips {

// It shows nothing before it is told to play. With the plain material unless one is given.
Ref<lumencore::Clip> make(const std::string& name, const Ref<lumencore::Material>& material = {});

// Effects play their only animation for ever, and fade with their node.
Ref<lumencore::Clip> loopingEffect(const std::string& name, int startFrame = 0);
Ref<lumencore::Node> effectAt(const lumencore::MetaNode& place, const std::string& name, int startFrame = 0);
void putAt(lumencore::Node& node, const lumencore::MetaNode& place);  // with its scale

}  // namespace fern::Clips
