/*
 * Makes textures, buffers and programs in a `GlContext` and changes what they hold. Where sizes
 * are checked, this comes before the GPU is touched, and a misfit throws even after a loss.
 * Changes to contents are reported to the context before GL gets them, so that waiting draws still
 * see the old ones. Binding goes through the context too, except in `reservation`, whose calls are
 * meant for another context.
 */
#include "platform/gpu/GlObjects.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <GLES3/gl3.h>

#include "platform/base/Errors.h"
#include "platform/gpu/AtfFile.h"
#include "platform/stage/Bitmap.h"

namespace fern::platform {

namespace {

// Gives the bytes red, green, blue, alpha in the memory of a little-endian machine, with the
// colours multiplied by alpha. Adding 128 and then the high byte divides by 255 with rounding: in
// 0x80ff8000, red is 255 * 128 + 128 = 32768, plus 128 is 32896, shifted down 128. The whole
// becomes 0x80004080.
std::uint32_t premultipliedRgba(std::uint32_t argb) {
    const std::uint32_t alpha = argb >> 24;
    const auto part = [&](int shift) {
        const std::uint32_t scaled = (argb >> shift & 0xff) * alpha + 128;
        return (scaled + (scaled >> 8)) >> 8;
    };
    return part(16) | part(8) << 8 | part(0) << 16 | alpha << 24;
}

GLenum channelsOf(TextureFormat format) { return format == TextureFormat::grey ? GL_RED : GL_RGBA; }

// These two are about the texture that is bound.

void setSampling(TextureFormat format, int levels) {
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, levels - 1);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, levels > 1 ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    // A grey texture has only a red channel. Green and blue are made to read it too, so that
    // shaders see grey.
    if (format != TextureFormat::grey) return;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_G, GL_RED);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_B, GL_RED);
}

void defineLevel(TextureFormat format, GLenum storage, int level, int width, int height, const void* texels) {
    if (isBlocks(format))
        glCompressedTexImage2D(GL_TEXTURE_2D, level, storage, width, height, 0,
                               GLsizei(levelLength(format, width, height)), texels);
    else
        glTexImage2D(GL_TEXTURE_2D, level, GLint(storage), width, height, 0, channelsOf(format), GL_UNSIGNED_BYTE,
                     texels);
}

// Room for one level.
void reserveTexels(TextureFormat format, GLenum storage, int width, int height) {
    setSampling(format, 1);
    defineLevel(format, storage, 0, width, height, nullptr);
}

struct Shader {
    Shader(GLenum kind, const std::string& code) : name(glCreateShader(kind)) {
        // GL wants `#version` at the start of the source, so the code that is passed in must not
        // bring its own. These three lines also shift the line numbers in compile messages.
        const std::string whole = "#version 300 es\nprecision highp float;\nprecision highp int;\n" + code;
        const char* text = whole.c_str();
        glShaderSource(name, 1, &text, nullptr);
        glCompileShader(name);
    }
    ~Shader() { glDeleteShader(name); }

    // Kept apart from the constructor, so that both shaders are handed over before the first wait
    // for a result, and the destructor still runs when this throws.
    void check() const {
        GLint fine = 0;
        glGetShaderiv(name, GL_COMPILE_STATUS, &fine);
        if (fine) return;
        char message[2000] = "";
        glGetShaderInfoLog(name, sizeof message, nullptr, message);
        throw Error(std::string("The GPU program does not compile: ") + message);
    }

    const GLuint name;
};

// As one block, since a still village has all that it shows compared in every frame.
bool isSame(std::span<const std::byte> some, std::span<const std::byte> others) {
    return some.size() == others.size() && (some.empty() || std::memcmp(some.data(), others.data(), some.size()) == 0);
}

}  // namespace

// --- Textures

GlTexture::GlTexture(Ref<GlContext> context, int width, int height, TextureFormat format)
    : context_(std::move(context)), width_(width), height_(height), format_(format) {
    // A limit of 0 means that GL gave no answer, and is not applied. The checks come before a name
    // is made, because the destructor does not run when a constructor throws.
    const int limit = context_->largestTexture();
    if (width < 1 || height < 1 || (limit > 0 && std::max(width, height) > limit))
        throw Error("A texture of " + std::to_string(width) + " x " + std::to_string(height) + " cannot be made.");
    if (context_->isLost()) return;
    if (!context_->storageOf(format)) throw Error("The GPU does not read compressed textures.");

    glGenTextures(1, &name_);
    holdTexels(levelLength(format, width, height));
}

void GlTexture::reserve() {
    if (beginChange(0)) reserveTexels(format_, context_->storageOf(format_), width_, height_);
}

// Captures plain values instead of the object, so that another thread touches neither its
// reference count nor the context's mirror. The binding goes around that mirror, so running this
// in the main context would put it out of step.
std::function<void()> GlTexture::reservation() const {
    return [name = name_, format = format_, storage = context_->storageOf(format_), width = width_, height = height_] {
        glBindTexture(GL_TEXTURE_2D, name);
        reserveTexels(format, storage, width, height);
        glBindTexture(GL_TEXTURE_2D, 0);
    };
}

void GlTexture::holdTexels(std::size_t bytes) { context_->countTexels(std::exchange(texelBytes_, bytes), bytes); }

bool GlTexture::beginChange(std::size_t bytes) {
    if (!name()) return false;
    // Reporting the change may draw waiting calls, which bind textures of their own, so this
    // texture is bound afterwards.
    context_->change(bytes);
    context_->bindTexture(0, name_);
    return true;
}

void GlTexture::upload(const Bitmap& bitmap) {
    if (format_ != TextureFormat::plain || bitmap.width() != width_ || bitmap.height() != height_)
        throw Error("A picture does not fit its texture.");
    std::vector<std::uint32_t> texels(bitmap.pixels().size());
    std::ranges::transform(bitmap.pixels(), texels.begin(), premultipliedRgba);
    const std::span level(reinterpret_cast<const std::uint8_t*>(texels.data()), texels.size() * sizeof texels[0]);
    uploadLevels({&level, 1});
}

void GlTexture::uploadRaw(int x, int y, int width, int height, const std::uint32_t* pixels, int pixelsPerRow) {
    if (!beginChange(std::size_t(width) * std::size_t(height) * 4)) return;
    // `pixels` is the first pixel of the part. For a part 10 wide in a picture 100 wide, GL now
    // steps 100 pixels per row. Other uploads have rows without gaps, so it is set back to 0.
    glPixelStorei(GL_UNPACK_ROW_LENGTH, pixelsPerRow);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
}

void GlTexture::uploadLevels(std::span<const std::span<const std::uint8_t>> levels) {
    // Each side halves per level and stops at 1: 20 x 6 is followed by 10 x 3, 5 x 1, 2 x 1 and 1
    // x 1. Checking them all first means that a misfit leaves the texture as it was.
    for (std::size_t i = 0; i < levels.size(); ++i)
        if (levels[i].size() != levelLength(format_, std::max(width_ >> i, 1), std::max(height_ >> i, 1)))
            throw Error("The texels do not fit their texture.");
    std::size_t bytes = 0;
    for (const auto& level : levels) bytes += level.size();
    if (levels.empty() || !beginChange(bytes)) return;

    // Drivers that know beforehand that there are levels reserve memory once for all of them.
    setSampling(format_, int(levels.size()));
    for (std::size_t i = 0; i < levels.size(); ++i)
        defineLevel(format_, context_->storageOf(format_), int(i), std::max(width_ >> i, 1), std::max(height_ >> i, 1),
                    levels[i].data());
    holdTexels(bytes);
}

void GlTexture::makeSmallerCopies() {
    if (!beginChange(0)) return;
    // `bit_width` counts the levels down to 1 x 1: a longer side of 100 gives 7, for 100, 50, 25,
    // 12, 6, 3 and 1. This comes first because GL fills levels only up to the limit set here.
    setSampling(format_, int(std::bit_width(unsigned(std::max(width_, height_)))));
    glGenerateMipmap(GL_TEXTURE_2D);
    holdTexels(levelLength(format_, width_, height_) * 4 / 3);
}

// The level must have its memory already. Compressed blocks cover 4 x 4 texels, so for them a part
// has to start at a multiple of 4 rows.
void GlTexture::uploadRows(int firstRow, int rows, std::span<const std::uint8_t> texels) {
    if (firstRow < 0 || firstRow + rows > height_ || texels.size() != levelLength(format_, width_, rows))
        throw Error("The texels do not fit their texture.");
    if (!beginChange(texels.size())) return;
    if (isBlocks(format_))
        glCompressedTexSubImage2D(GL_TEXTURE_2D, 0, 0, firstRow, width_, rows, context_->storageOf(format_),
                                  GLsizei(texels.size()), texels.data());
    else
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, firstRow, width_, rows, channelsOf(format_), GL_UNSIGNED_BYTE,
                        texels.data());
}

void GlTexture::dispose() {
    // The name is cleared last, because the deletion first draws what waits, and those calls still
    // ask for it.
    if (name_) context_->deleteTexture(name_);
    name_ = 0;
    holdTexels(0);
}

// --- Buffers

GlMemory::GlMemory(Ref<GlContext> context, Use use, int items, int bytesPerItem)
    : context_(std::move(context)), use_(use), size_(std::size_t(items) * std::size_t(bytesPerItem)) {
    if (items < 1 || bytesPerItem < 1) throw Error("A GPU buffer needs a size.");
    if (context_->isLost()) return;
    glGenBuffers(1, &name_);
    glBufferData(bind(), GLsizeiptr(size_), nullptr, GL_DYNAMIC_DRAW);
}

std::uint32_t GlMemory::bind() {
    const bool isForVertices = use_ == Use::vertices;
    isForVertices ? context_->bindVertices(name_) : context_->bindIndices(name_);
    return isForVertices ? GL_ARRAY_BUFFER : GL_ELEMENT_ARRAY_BUFFER;
}

void GlMemory::upload(std::span<const std::byte> bytes, std::size_t first) {
    // Subtracting keeps the test from wrapping around: with 100 bytes and `first` 90, 10 bytes fit
    // and 11 throw.
    if (first > size_ || bytes.size() > size_ - first) throw Error("An upload does not fit into its GPU buffer.");
    if (!name()) return;
    // After a partial write the remembered filling is not what the GPU holds, and a `refill` equal
    // to it would be left out.
    lastFilling_.clear();
    context_->change(bytes.size());
    glBufferSubData(bind(), GLintptr(first), GLsizeiptr(bytes.size()), bytes.data());
}

// Takes new memory: what is being drawn keeps the old.
void GlMemory::refill(std::span<const std::byte> bytes) {
    if (bytes.size() > size_) throw Error("A filling does not fit into its GPU buffer.");
    // An equal filling is not reported as a change, so a still picture can go on counting as
    // shown.
    if (!name() || isSame(bytes, lastFilling_)) return;
    lastFilling_.reserve(size_);
    lastFilling_.assign(bytes.begin(), bytes.end());
    context_->change(bytes.size());
    glBufferData(bind(), GLsizeiptr(bytes.size()), bytes.data(), GL_DYNAMIC_DRAW);
}

void GlMemory::dispose() {
    if (name_) context_->deleteBuffer(name_);
    name_ = 0;
}

// --- Programs

GlProgram::GlProgram(Ref<GlContext> context, const std::string& vertexCode, const std::string& fragmentCode)
    : context_(std::move(context)) {
    if (context_->isLost()) return;
    const Shader vertex(GL_VERTEX_SHADER, vertexCode);
    const Shader fragment(GL_FRAGMENT_SHADER, fragmentCode);
    vertex.check();
    fragment.check();

    name_ = glCreateProgram();
    glAttachShader(name_, vertex.name);
    glAttachShader(name_, fragment.name);
    // Locations take effect at linking, so they are set before it: `a0` reads slot 0, and so on up
    // to `a4`.
    for (GLuint slot = 0; slot < 5; ++slot) glBindAttribLocation(name_, slot, ("a" + std::to_string(slot)).c_str());
    glLinkProgram(name_);

    GLint fine = 0;
    glGetProgramiv(name_, GL_LINK_STATUS, &fine);
    if (!fine) {
        char message[2000] = "";
        glGetProgramInfoLog(name_, sizeof message, nullptr, message);
        // The destructor does not run for a constructor that throws, so the name is released here.
        dispose();
        throw Error(std::string("The GPU program does not link: ") + message);
    }

    vertexConstants_ = glGetUniformLocation(name_, "vc");
    fragmentConstants_ = glGetUniformLocation(name_, "fc");
    context_->useProgram(name_);
    // `s0` to `s3` read the texture units 0 to 3. GL ignores the location -1 of a sampler that the
    // program lacks.
    for (int sampler = 0; sampler < 4; ++sampler)
        glUniform1i(glGetUniformLocation(name_, ("s" + std::to_string(sampler)).c_str()), sampler);
}

// GL keeps uniform values with their program and starts them at zero, as `loaded_` does. So equal
// constants need not be sent again, even after another program was in use. The counts are
// registers of four floats: 2 for 8 floats, 3 for 12.
void GlProgram::use(const Constants& constants) {
    context_->useProgram(name_);
    if (vertexConstants_ >= 0 && loaded_.vertex != constants.vertex)
        glUniform4fv(vertexConstants_, 2, constants.vertex.data());
    if (fragmentConstants_ >= 0 && loaded_.fragment != constants.fragment)
        glUniform4fv(fragmentConstants_, 3, constants.fragment.data());
    loaded_ = constants;
}

void GlProgram::dispose() {
    if (name_) context_->deleteProgram(name_);
    name_ = 0;
}

}  // namespace fern::platform
