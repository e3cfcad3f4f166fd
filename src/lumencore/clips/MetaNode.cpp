/*
 * Stores an attachment point as key frames and looks up the one that holds for a given frame.
 */
#include "lumencore/clips/MetaNode.h"

#include <algorithm>

namespace fern::lumencore {

MetaNodeData::MetaNodeData(const Value& track) {
    const Value& frames = track["keyFramesNumbers"];
    // Runs at least once, since `at` relies on a last key.
    for (std::size_t i = 0; i < std::max<std::size_t>(frames.size(), 1); ++i)
        keys_.push_back(
            {frames[i].toInt(),
             {track["name"].toText(), track["x"][i].toReal(), track["y"][i].toReal(), track["scaleX"][i].toReal(1),
              track["scaleY"][i].toReal(1), track["visible"][i].isNothing() || track["visible"][i].isTrue()}});
}

const MetaNode& MetaNodeData::at(int frame) const {
    // Searched from the back: with keys 0, 5 and 9, frame 7 gets key 5.
    const auto key =
        std::find_if(keys_.rbegin(), keys_.rend(), [=](const Key& candidate) { return candidate.frame <= frame; });
    return key != keys_.rend() ? key->node : keys_.back().node;
}

}  // namespace fern::lumencore
