#pragma once

#include <string>

#include "platform/gpu/Gpu.h"

namespace fern::lumencore {

// A program for each kind of texture, built when it is first needed.
class Shader : public Object {
public:
    // The fragment code reads the texture by `texel(uv)`.
    Shader(std::string vertexCode, std::string fragmentCode)
        : vertexCode_(std::move(vertexCode)), fragmentCode_(std::move(fragmentCode)) {}

    const Ref<platform::GpuProgram>& programFor(platform::Gpu& gpu, platform::TextureFormat format);
    void restoreAfterContextLoss();

private:
    const std::string vertexCode_;
    const std::string fragmentCode_;
    Ref<platform::GpuProgram> programs_[2];  // for textures with alpha, and for blocks without
};

}  // namespace fern::lumencore
