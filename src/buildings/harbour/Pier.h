#pragma once

#include <string>
#include <vector>

#include "lumencore/clips/Clip.h"
#include "lumencore/scene/Node.h"

namespace fern {

// The loaded crates that stand on a harbour, at those points of its clip that are named after the crate's clip.
class Pier : public Object {
public:
    Pier(const Ref<lumencore::Node>& harbour, const Ref<lumencore::Clip>& clip, std::string crateClip);

    void showCrates(int count);  // as many as there are places for

private:
    void findPlaces();

    const Ref<lumencore::Node> harbour_;
    const Ref<lumencore::Clip> clip_;
    const std::string crateClip_;
    std::vector<lumencore::MetaNode> places_;  // once the clip has loaded
    std::vector<Ref<lumencore::Node>> crates_;
    int count_ = 0;
};

}  // namespace fern
