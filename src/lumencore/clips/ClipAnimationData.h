#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

#include "lumencore/clips/MetaNode.h"
#include "lumencore/render/Vertex.h"
#include "lumencore/scene/Hitmask.h"
#include "lumencore/textures/TextureResource.h"

namespace fern::lumencore {

class TextureManager;

// One animation of a clip: for each frame a run of quads from one texture.
class ClipAnimationData : public Object {
public:
    struct Frame {
        std::size_t firstVertex = 0;
        std::size_t vertexCount = 0;  // four a quad
        Ref<TextureResource> texture;
    };

    // Frames that show nothing.
    explicit ClipAnimationData(int emptyFrames) : frames_(std::size_t(emptyFrames)) {}
    // A record of a clip file. A frame whose vertices are not all there comes out empty.
    ClipAnimationData(const Value& record, TextureManager& textures);

    int totalFrames() const { return int(frames_.size()); }
    const Frame& frame(int index) const { return frames_[std::size_t(index)]; }
    std::span<const Vertex> vertices(const Frame& frame) const {
        return std::span(vertices_).subspan(frame.firstVertex, frame.vertexCount);
    }
    const std::string* label(int frame) const;  // null when it has none
    const std::vector<MetaNodeData>& metaNodes() const { return metaNodes_; }
    Hitmask& hitmask() { return hitmask_; }

private:
    std::vector<Vertex> vertices_;
    std::vector<Frame> frames_;
    std::map<int, std::string> labels_;
    std::vector<MetaNodeData> metaNodes_;
    Hitmask hitmask_;
};

}  // namespace fern::lumencore
