/*
 * Turns one record of a clip file into vertices, frames, labels, attachment points and a hit
 * outline. The vertices are read first, because each frame's range is checked against them before
 * `vertices` may cut a span from it.
 */
#include "lumencore/clips/ClipAnimationData.h"

#include <algorithm>

#include "lumencore/textures/TextureManager.h"

namespace fern::lumencore {

namespace {

// Raw numbers are a vertex as the renderer has it.
std::vector<Vertex> readVertices(const Value& data) {
    // The bytes are copied unchanged into the memory layout of `Vertex`; a remainder too short for
    // a whole vertex is left out.
    if (data.kind() == Value::Kind::bytes) {
        const Bytes& bytes = data.bytes();
        std::vector<Vertex> vertices(bytes.size() / sizeof(Vertex));
        std::copy_n(bytes.begin(), vertices.size() * sizeof(Vertex), reinterpret_cast<std::uint8_t*>(vertices.data()));
        return vertices;
    }
    const std::span<const Value> numbers = data.items();
    // Five numbers make a vertex, so 12 numbers give two and the last two are ignored.
    std::vector<Vertex> vertices(numbers.size() / 5);
    const Value* next = numbers.data();
    const auto number = [&] { return float((next++)->toReal()); };
    // Braces evaluate from left to right, which keeps the numbers in their order; the arguments of
    // a function call would not promise that.
    for (Vertex& vertex : vertices) vertex = {number(), number(), number(), number(), number()};
    return vertices;
}

std::vector<Point> readOutline(const Value& list) {
    std::vector<Point> outline(list.size() / 2);
    for (std::size_t i = 0; i < outline.size(); ++i) outline[i] = {list[2 * i].toReal(), list[2 * i + 1].toReal()};
    return outline;
}

}  // namespace

ClipAnimationData::ClipAnimationData(const Value& record, TextureManager& textures)
    : vertices_(readVertices(record["vertexData"])) {
    const Value& first = record["frameVertexRangeBegin"];
    const Value& count = record["frameVertexRangeLength"];
    const Value& indexCount = record["frameIndexRangeLength"];

    frames_.resize(std::min(first.size(), std::size_t(record["totalFrames"].toUnsigned())));
    for (std::size_t i = 0; i < frames_.size(); ++i) {
        frames_[i].texture = textures.loadTexture(record["frameTexture"][i].toText());
        const std::size_t begin = first[i].toUnsigned(), length = count[i].toUnsigned();
        // The begin is tested first, so that the subtraction cannot wrap around, as a sum of begin
        // and length could. A quad has 4 vertices and 6 indices: 8 vertices need 12 indices. A
        // frame that fails keeps its texture and a vertex count of 0.
        const bool isWhole = begin <= vertices_.size() && length <= vertices_.size() - begin && length % 4 == 0 &&
                             indexCount[i].toUnsigned() == length / 4 * 6;
        if (isWhole) frames_[i].firstVertex = begin, frames_[i].vertexCount = length;
    }

    // If two labels name the same frame, the later one replaces the earlier.
    for (const Value& label : record["labels"].items()) labels_[label[0].toInt()] = label[1].toText();
    for (const Value& track : record["metaNodes"].items()) metaNodes_.emplace_back(track);
    hitmask_.setOutline(readOutline(record["hitmask"]["path"]));
}

const std::string* ClipAnimationData::label(int frame) const {
    const auto found = labels_.find(frame);
    return found == labels_.end() ? nullptr : &found->second;
}

}  // namespace fern::lumencore
