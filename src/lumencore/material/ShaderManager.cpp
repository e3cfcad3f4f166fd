#include "lumencore/material/ShaderManager.h"

namespace fern::lumencore {

namespace {

// Positions are pixels; vc[0] maps them to the screen.
constexpr const char* screenVertices = R"(
uniform vec4 vc[1];
in vec2 a0;
in vec2 a1;
in float a2;
out vec2 position;
out vec2 uv;
out float alpha;

void main() {
    gl_Position = vec4(a0 * vc[0].xy + vc[0].zw, 0.0, 1.0);
    position = a0;
    uv = a1;
    alpha = a2;
}
)";

// A particle carries its whole life; vc[1].x is the time.
constexpr const char* particleVertices = R"(
uniform vec4 vc[2];
in vec4 a0;  // birth, life, corner
in vec4 a1;  // start, way
in vec4 a2;  // size, its change, rotation, its change
in vec4 a3;  // colour at birth
in vec4 a4;  // colour at death
out vec2 uv;
out vec4 color;

void main() {
    float age = a0.y > 0.0 ? (vc[1].x - a0.x) / a0.y : 1.0;
    float size = age < 1.0 ? a2.x + a2.y * age : 0.0;
    float angle = a2.z + a2.w * age;
    vec2 corner = mat2(cos(angle), sin(angle), -sin(angle), cos(angle)) * a0.zw;
    vec2 place = a1.xy + a1.zw * age + corner * size;
    gl_Position = vec4(place * vc[0].xy + vc[0].zw, 0.0, 1.0);
    uv = a0.zw + 0.5;
    color = mix(a3, a4, age);
    color.rgb *= color.a;
}
)";

Ref<Shader> screenShader(const std::string& constants, const std::string& result) {
    return make<Shader>(screenVertices, constants + R"(
in vec2 position;
in vec2 uv;
in float alpha;
out vec4 color;

void main() {
    )" + result + "\n}\n");
}

}  // namespace

// Colours are multiplied by their alpha, in textures and results alike.
ShaderManager::ShaderManager()
    : basic(screenShader("", "color = texel(uv);")), basicAlpha(screenShader("", "color = texel(uv) * alpha;")),
      // Opacities around 0, 16, 32 and 48 stand for the four textures.
      pictures(screenShader("uniform sampler2D s1, s2, s3;", R"(
    if (alpha < 8.0) color = texel(uv) * alpha;
    else if (alpha < 24.0) color = texture(s1, uv) * (alpha - 16.0);
    else if (alpha < 40.0) color = texture(s2, uv) * (alpha - 32.0);
    else color = texture(s3, uv) * (alpha - 48.0);)")),
      // fc[0] holds the distances at which a letter ends, is full, and its outline ends; then come the colours of both.
      // Outlines are drawn where alpha is 0, letters where it is 1. A clear letter shows no outline through itself: the
      // outline is left out below as much as the letter will not cover it.
      distanceFieldOutline(screenShader("uniform vec4 fc[3];", R"(
    float depth = texel(uv).r;
    float softness = fc[0].y - fc[0].x;
    float letter = clamp((depth - fc[0].x) / softness, 0.0, 1.0);
    float outline = clamp((depth - fc[0].z) / softness, 0.0, 1.0);
    outline *= (1.0 - letter) / max(1.0 - letter * fc[1].a, 0.001);
    vec4 ink = mix(fc[2], fc[1], alpha);
    color = vec4(ink.rgb, 1.0) * ink.a * mix(outline, letter, alpha);)")),
      texSubConst(screenShader("uniform vec4 fc[1];", "color = (texel(uv) - fc[0]) * alpha;")),
      // Its blending multiplies the colours by the alpha.
      texAddConst(screenShader("uniform vec4 fc[1];", "color = (texel(uv) + fc[0]) * vec4(1.0, 1.0, 1.0, alpha);")),
      // fc[0] holds the centre of the hole, its soft edge and its radius.
      blend(screenShader("uniform vec4 fc[1];", R"(
    float shade = clamp((distance(position, fc[0].xy) - fc[0].w) / fc[0].z, 0.0, 1.0);
    color = texel(uv) * shade * alpha;)")),
      linearParticles(make<Shader>(particleVertices, R"(
in vec2 uv;
in vec4 color;
out vec4 result;

void main() {
    result = texel(uv) * color;
}
)")) {}

void ShaderManager::restoreAfterContextLoss() {
    for (const Ref<Shader>& shader :
         {basic, basicAlpha, pictures, distanceFieldOutline, texSubConst, texAddConst, blend, linearParticles})
        shader->restoreAfterContextLoss();
}

}  // namespace fern::lumencore
