#include "platform/gpu/GlObjects.h"

#include <algorithm>
#include <GLES3/gl3.h>

#include "platform/base/Errors.h"
#include "platform/gpu/AtfFile.h"
#include "platform/stage/Bitmap.h"

namespace fern::platform {

namespace {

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
        const std::string whole = "#version 300 es\nprecision highp float;\nprecision highp int;\n" + code;
        const char* text = whole.c_str();
        glShaderSource(name, 1, &text, nullptr);
        glCompileShader(name);
    }
    ~Shader() { glDeleteShader(name); }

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

template<class T>
void uploadRange(GLenum target, std::span<const T> items, std::size_t first) {
    glBufferSubData(target, GLintptr(first * sizeof(T)), GLsizeiptr(items.size_bytes()), items.data());
}

// New memory: what is being drawn keeps the old.
void beginAnew(GLenum target, std::size_t bytes, const void* contents = nullptr) {
    glBufferData(target, GLsizeiptr(bytes), contents, GL_DYNAMIC_DRAW);
}

template<class T>
bool isSame(std::span<const T> items, const std::vector<T>& others) {
    return items.size() == others.size() && std::ranges::mismatch(items, others).in1 == items.end();
}

void checkRange(std::size_t first, std::size_t count, std::size_t capacity) {
    if (first > capacity || count > capacity - first) throw Error("An upload does not fit into its GPU buffer.");
}

}  // namespace

// --- Textures

GlTexture::GlTexture(Ref<GlContext> context, int width, int height, TextureFormat format)
    : context_(std::move(context)), width_(width), height_(height), format_(format) {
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
    context_->change(bytes);
    context_->bindTexture(0, name_);
    return true;
}

void GlTexture::upload(int x, int y, const Bitmap& part) {
    if (format_ != TextureFormat::plain || x < 0 || y < 0 || x + part.width() > width_ || y + part.height() > height_)
        throw Error("A picture does not fit its texture.");
    std::vector<std::uint32_t> texels(part.pixels().size());
    std::ranges::transform(part.pixels(), texels.begin(), premultipliedRgba);
    uploadRaw(x, y, part.width(), part.height(), texels.data(), part.width());
}

void GlTexture::uploadRaw(int x, int y, int width, int height, const std::uint32_t* pixels, int pixelsPerRow) {
    if (!beginChange(std::size_t(width) * std::size_t(height) * 4)) return;
    glPixelStorei(GL_UNPACK_ROW_LENGTH, pixelsPerRow);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
}

void GlTexture::uploadLevels(std::span<const std::span<const std::uint8_t>> levels) {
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
    if (name_) context_->deleteTexture(name_);
    name_ = 0;
    holdTexels(0);
}

// --- Buffers

GlVertexBuffer::GlVertexBuffer(Ref<GlContext> context, int vertices, int wordsPerVertex)
    : context_(std::move(context)), vertices_(vertices), wordsPerVertex_(wordsPerVertex) {
    if (vertices < 1 || wordsPerVertex < 1) throw Error("A vertex buffer needs a size.");
    if (context_->isLost()) return;
    glGenBuffers(1, &name_);
    context_->bindVertices(name_);
    beginAnew(GL_ARRAY_BUFFER, sizeBytes());
}

void GlVertexBuffer::upload(std::span<const std::uint32_t> words, int firstVertex) {
    const std::size_t first = std::size_t(firstVertex) * std::size_t(wordsPerVertex_);
    checkRange(first, words.size(), sizeBytes() / 4);
    if (!name()) return;
    lastFilling_.clear();
    context_->change(words.size_bytes());
    context_->bindVertices(name_);
    uploadRange(GL_ARRAY_BUFFER, words, first);
}

void GlVertexBuffer::refill(std::span<const std::uint32_t> words) {
    checkRange(0, words.size(), sizeBytes() / 4);
    if (!name() || isSame(words, lastFilling_)) return;
    lastFilling_.reserve(sizeBytes() / 4);
    lastFilling_.assign(words.begin(), words.end());
    context_->change(words.size_bytes());
    context_->bindVertices(name_);
    beginAnew(GL_ARRAY_BUFFER, words.size_bytes(), words.data());
}

void GlVertexBuffer::dispose() {
    if (name_) context_->deleteBuffer(name_);
    name_ = 0;
}

GlIndexBuffer::GlIndexBuffer(Ref<GlContext> context, int indices) : context_(std::move(context)), indices_(indices) {
    if (indices < 1) throw Error("An index buffer needs a size.");
    if (context_->isLost()) return;
    glGenBuffers(1, &name_);
    context_->bindIndices(name_);
    beginAnew(GL_ELEMENT_ARRAY_BUFFER, sizeBytes());
}

void GlIndexBuffer::upload(std::span<const std::uint16_t> indices, int first) {
    checkRange(std::size_t(first), indices.size(), std::size_t(indices_));
    if (!name()) return;
    lastFilling_.clear();
    context_->change(indices.size_bytes());
    context_->bindIndices(name_);
    uploadRange(GL_ELEMENT_ARRAY_BUFFER, indices, std::size_t(first));
}

void GlIndexBuffer::refill(std::span<const std::uint16_t> indices) {
    checkRange(0, indices.size(), std::size_t(indices_));
    if (!name() || isSame(indices, lastFilling_)) return;
    lastFilling_.reserve(std::size_t(indices_));
    lastFilling_.assign(indices.begin(), indices.end());
    context_->change(indices.size_bytes());
    context_->bindIndices(name_);
    beginAnew(GL_ELEMENT_ARRAY_BUFFER, indices.size_bytes(), indices.data());
}

void GlIndexBuffer::dispose() {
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
    for (GLuint slot = 0; slot < 5; ++slot) glBindAttribLocation(name_, slot, ("a" + std::to_string(slot)).c_str());
    glLinkProgram(name_);

    GLint fine = 0;
    glGetProgramiv(name_, GL_LINK_STATUS, &fine);
    if (!fine) {
        char message[2000] = "";
        glGetProgramInfoLog(name_, sizeof message, nullptr, message);
        dispose();
        throw Error(std::string("The GPU program does not link: ") + message);
    }

    vertexConstants_ = glGetUniformLocation(name_, "vc");
    fragmentConstants_ = glGetUniformLocation(name_, "fc");
    context_->useProgram(name_);
    for (int sampler = 0; sampler < 4; ++sampler)
        glUniform1i(glGetUniformLocation(name_, ("s" + std::to_string(sampler)).c_str()), sampler);
}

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
