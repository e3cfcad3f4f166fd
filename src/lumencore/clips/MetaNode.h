#pragma once

#include <string>
#include <vector>

#include "platform/base/Value.h"

namespace fern::lumencore {

// A place on a clip where other things are attached, as it is in one frame.
struct MetaNode {
    std::string name;
    double x = 0;
    double y = 0;
    double scaleX = 1;
    double scaleY = 1;
    bool isVisible = true;
};

// Such a place over all frames. Its values hold from key to key.
class MetaNodeData {
public:
    explicit MetaNodeData(const Value& track);

    // Before the first key the last one counts.
    const MetaNode& at(int frame) const;

private:
    struct Key {
        int frame;
        MetaNode node;
    };
    std::vector<Key> keys_;  // at least one
};

}  // namespace fern::lumencore
