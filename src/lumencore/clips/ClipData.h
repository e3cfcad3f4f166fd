#pragma once

#include <map>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

#include "lumencore/clips/MetaNode.h"
#include "lumencore/render/Vertex.h"
#include "lumencore/scene/Hitmask.h"
#include "lumencore/scene/Renderable.h"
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

// What a clip file holds, shared by everything that shows the clip. Empty until the file has been read.
//
// Event: "clip_data_loaded".
class ClipData : public Notifier {
public:
    static constexpr EventType LOADED = "clip_data_loaded";

    const std::string& name() const { return name_; }
    bool isLoaded() const { return loaded_; }
    const Bounds& bounds() const { return bounds_; }

    // Throws for a name that the loaded clip lacks. Before that every name gives one frame that shows nothing.
    Ref<ClipAnimationData> getAnimationData(const std::string& name) const;

    // Takes over a clip file whole, or throws and stays as it was.
    void fromObject(const Value& file, TextureManager& textures);

private:
    std::string name_;
    bool loaded_ = false;
    Bounds bounds_;
    std::unordered_map<std::string, Ref<ClipAnimationData>> animations_;
};

}  // namespace fern::lumencore
