/*
 * Joins the sampler code for a texture format with a material's own fragment code and keeps the
 * resulting program, one for opaque blocks and one for the other formats.
 */
#include "lumencore/material/Shader.h"

namespace fern::lumencore {

// Blocks without alpha may decode to clear texels on some GPUs.
static std::string samplerCode(platform::TextureFormat format) {
    const bool isOpaque = format == platform::TextureFormat::compressed;
    const std::string read = isOpaque ? "vec4(texture(s0, uv).rgb, 1.0)" : "texture(s0, uv)";
    return "uniform sampler2D s0;\n"
           "vec4 texel(vec2 uv) { return " +
           read + "; }\n";
}

const Ref<platform::GpuProgram>& Shader::programFor(platform::Gpu& gpu, platform::TextureFormat format) {
    // The comparison serves as index: 1 for compressed blocks, 0 for the rest.
    Ref<platform::GpuProgram>& program = programs_[format == platform::TextureFormat::compressed];
    if (!program) program = gpu.createProgram(vertexCode_, samplerCode(format) + fragmentCode_);
    return program;
}

void Shader::restoreAfterContextLoss() {
    // The sources stay, so programFor builds each program again when it is next needed.
    for (Ref<platform::GpuProgram>& program : programs_) program = nullptr;
}

}  // namespace fern::lumencore
