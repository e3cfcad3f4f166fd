/*
 * Records what is drawn as a list of calls, each with a copy of its state, and turns the list into
 * GL commands late. A picture is complete at `present`, or at `finishFrame` while the game
 * presents nothing; the display list is then added on top, and a picture equal to the last one is
 * not drawn again. A change to a GPU object in between first draws the calls that wait, through
 * `willChange`. `showPicture` swaps the buffers only after a new picture was drawn. After a loss,
 * `beginFrame` makes a new context and tells the game one frame later.
 */
#include "platform/gpu/GlGpu.h"

#include <GLES3/gl3.h>

#include "platform/run/SideContext.h"
#include "platform/run/Window.h"
#include "platform/run/Worker.h"
#include "platform/stage/Bitmap.h"

namespace fern::platform {

namespace {

// A register is four floats, so `first` 1 starts at float 4. Of the 8 vertex floats, four values
// fit there and five throw.
template<std::size_t Size>
void writeRegisters(std::array<float, Size>& registers, int first, std::span<const float> values) {
    const std::size_t begin = std::size_t(first) * 4;
    if (begin + values.size() > Size) throw Error("There is no such GPU constant.");
    std::ranges::copy(values, registers.begin() + std::ptrdiff_t(begin));
}

}  // namespace

GlGpu::GlGpu(Window& window, Stage& stage) : window_(window), displayLayer_(stage) {
    constexpr std::size_t manyCalls = 256;  // so that a frame takes no new memory
    for (Picture* picture : {&picture_, &last_}) picture->calls.reserve(manyCalls);
    enterContext();
}

void GlGpu::enterContext() {
    context_ = make<GlContext>();
    context_->willChange = bind(this, &GlGpu::drawWhatWaits);
    glViewport(0, 0, window_.width(), window_.height());
}

void GlGpu::setBackBufferSize(int width, int height) {
    if (context_->isLost()) return;
    // What waits was meant for the old viewport and is drawn with it first. The raised count also
    // keeps the next picture from passing as the one already shown.
    context_->change();
    glViewport(0, 0, width, height);
}

void GlGpu::clear(float red, float green, float blue, float alpha) {
    if (!isDrawing()) return;
    picture_.background = {red, green, blue, alpha};
    // A clear hides what came before it, so those calls are dropped, even if some have already
    // run. Drawing starts over at call 0, which clears the buffer.
    forgetCalls();
}

Ref<GpuTexture> GlGpu::createTexture(int width, int height, TextureFormat format) {
    return make<GlTexture>(context_, width, height, format);
}

void GlGpu::createTextureLater(int width, int height, TextureFormat format,
                               const Callback<const Ref<GpuTexture>&>& done) {
    // The texture has its name at once, but its memory is asked for on a worker in the side
    // context, so that this thread need not wait. The second callback holds the texture until
    // then, and reserves here if the side context did not.
    const auto texture = make<GlTexture>(context_, width, height, format);
    Worker::run<bool>([side = window_.sideContext(), calls = texture->reservation()] { return side->run(calls); },
                      unowned([texture, done](bool isReserved) {
                          if (!isReserved) texture->reserve();
                          done(texture);
                      }));
}

Ref<VertexBuffer> GlGpu::createVertexBuffer(int vertices, int wordsPerVertex) {
    return make<GlVertexBuffer>(context_, vertices, wordsPerVertex);
}
Ref<IndexBuffer> GlGpu::createIndexBuffer(int indices) { return make<GlIndexBuffer>(context_, indices); }
Ref<GpuProgram> GlGpu::createProgram(const std::string& vertexCode, const std::string& fragmentCode) {
    return make<GlProgram>(context_, vertexCode, fragmentCode);
}

// --- What the next triangles are drawn with

void GlGpu::setProgram(const Ref<GpuProgram>& program) { state_.program = static_cast<GlProgram*>(program.get()); }

void GlGpu::setTexture(int sampler, const Ref<GpuTexture>& texture) {
    state_.textures.at(std::size_t(sampler)) = static_cast<GlTexture*>(texture.get());
}

void GlGpu::setBlend(BlendFactor source, BlendFactor destination) {
    state_.source = source;
    state_.destination = destination;
}

void GlGpu::setVertexInput(int slot, const Ref<VertexBuffer>& buffer, int offsetWords, VertexForm form) {
    state_.inputs.at(std::size_t(slot)) = {static_cast<GlVertexBuffer*>(buffer.get()), offsetWords, form};
}

void GlGpu::clearVertexInput(int slot) { state_.inputs.at(std::size_t(slot)) = {}; }

void GlGpu::setVertexConstants(int first, std::span<const float> values) {
    writeRegisters(state_.constants.vertex, first, values);
}
void GlGpu::setFragmentConstants(int first, std::span<const float> values) {
    writeRegisters(state_.constants.fragment, first, values);
}

void GlGpu::apply(const State& state) {
    state.program->use(state.constants);
    for (int sampler = 0; sampler < int(state.textures.size()); ++sampler) {
        const auto& texture = state.textures[std::size_t(sampler)];
        context_->bindTexture(sampler, texture ? texture->name() : 0);
    }
    for (int slot = 0; slot < int(state.inputs.size()); ++slot) {
        const State::Input& input = state.inputs[std::size_t(slot)];
        GlContext::Attribute attribute;
        if (input.buffer && input.buffer->name())
            attribute = {input.buffer->name(), input.buffer->strideBytes(), input.offsetWords * 4, input.form};
        context_->setAttribute(slot, attribute);
    }
    context_->setBlend(state.source, state.destination);
}

void GlGpu::drawTriangles(const Ref<IndexBuffer>& indices, int firstIndex, int triangles) {
    auto* buffer = static_cast<GlIndexBuffer*>(indices.get());
    if (context_->isLost() || !buffer || !buffer->name() || !state_.program || !state_.program->name()) return;
    // Dividing what is left of the buffer avoids an overflow of `triangles * 3`. With 12 indices
    // and a first index of 6, two triangles fit and three throw.
    if (firstIndex < 0 || triangles < 0 || triangles > (buffer->size() - firstIndex) / 3)
        throw Error("More triangles than their index buffer holds.");
    ++running_.drawCalls;
    running_.triangles += triangles;
    // The state is copied, so later settings do not reach this call, and its references keep the
    // objects alive while it waits.
    if (isVisible_) picture_.calls.push_back({state_, buffer, firstIndex, triangles});
}

// --- Pictures

void GlGpu::setVisible(bool visible) {
    isVisible_ = visible;
    forgetPicture();
}

void GlGpu::composePicture() {
    shown_ = std::exchange(running_, {});
    shown_.texelBytes = context_->texelBytes();
    if (!isVisible_) return;  // what it would take is known all the same

    // The display layer draws through the same methods as the game, so afterwards its counts are
    // thrown away and the game's state is put back.
    const State game = state_;
    displayLayer_.draw(*this);
    running_ = {};
    state_ = game;
    drawUnlessShown();
}

void GlGpu::drawUnlessShown() {
    // Equal calls are not enough, since they compare objects and not the contents, whose changes
    // the count shows. A picture that was partly drawn ahead is never taken as shown either,
    // because a change caused that drawing.
    const bool isShown = isLastShown_ && lastChanges_ == context_->changes() && picture_ == last_;
    if (!isShown) {
        draw(picture_, drawnCalls_);
        std::swap(picture_, last_);
        lastChanges_ = context_->changes();
        isLastShown_ = isLastInBuffer_ = pictureWaits_ = true;
        ++drawnPictures_;
    }
    forgetCalls();
}

// They may be the last to hold something. Its end is a change, before which they would be drawn if they still waited.
void GlGpu::forgetCalls() {
    drawnCalls_ = picture_.calls.size();
    picture_.calls.clear();
    drawnCalls_ = 0;
}

void GlGpu::drawWhatWaits() {
    // With 5 calls of which 2 were drawn, calls 2 to 4 go out and the mark moves to 5.
    if (drawnCalls_ < picture_.calls.size()) draw(picture_, std::exchange(drawnCalls_, picture_.calls.size()));
}

void GlGpu::draw(const Picture& picture, std::size_t firstCall) {
    if (firstCall == 0) {
        const auto [red, green, blue, alpha] = picture.background;
        glClearColor(red, green, blue, alpha);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    for (const Call& call : std::span(picture.calls).subspan(firstCall)) {
        // `capture` may draw `last_` again after some of its objects were disposed.
        if (!call.state.program->name() || !call.indices->name()) continue;
        apply(call.state);
        context_->bindIndices(call.indices->name());
        // The last argument is an offset in bytes: a first index of 6, at two bytes each, gives
        // 12.
        glDrawElements(GL_TRIANGLES, call.triangles * 3, GL_UNSIGNED_SHORT,
                       reinterpret_cast<const void*>(std::uintptr_t(call.firstIndex) * 2));
    }
}

void GlGpu::present() {
    if (context_->isLost()) return;
    gamePresents_ |= isVisible_;
    composePicture();
}

// Before the game has heard of a new context, the last picture stays.
void GlGpu::finishFrame() {
    const bool gameAwaitsContext = requested_ && !announced_;
    if (!isDrawing() || gamePresents_ || gameAwaitsContext) return;
    clear(0, 0, 0, 1);
    composePicture();
}

void GlGpu::showPicture() {
    if (!std::exchange(pictureWaits_, false) || context_->isLost()) return;
    window_.swap();
    // A swap leaves the contents of the back buffer undefined, so `capture` has to draw the
    // picture again.
    isLastInBuffer_ = false;
}

Ref<Bitmap> GlGpu::capture() {
    const int width = window_.width(), height = window_.height();
    const auto picture = make<Bitmap>(width, height, 0xff000000);
    if (context_->isLost()) return picture;
    if (!std::exchange(isLastInBuffer_, true)) draw(last_, 0);

    std::vector<std::uint8_t> rows(std::size_t(width) * std::size_t(height) * 4);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, rows.data());
    const std::span<std::uint32_t> pixels = picture->edit();
    const std::uint8_t* from = rows.data();
    // GL's first row is the bottom one, so the bitmap is filled from its last row upwards. The
    // bytes 0x11, 0x22, 0x33 become 0xff112233; the alpha that was read is dropped.
    for (int y = height - 1; y >= 0; --y)
        for (int x = 0; x < width; ++x, from += 4)
            pixels[std::size_t(y) * std::size_t(width) + std::size_t(x)] =
                0xff000000 | std::uint32_t(from[0]) << 16 | std::uint32_t(from[1]) << 8 | from[2];
    return picture;
}

// --- The context's life

void GlGpu::loseContext() {
    if (context_->isLost()) return;
    // Marked first, because emptying the pictures below may end objects, and their deletions must
    // not call into a context that is gone.
    context_->markLost();
    window_.destroyContext();
    announced_ = gamePresents_ = pictureWaits_ = isLastShown_ = isLastInBuffer_ = false;
    picture_ = last_ = {};
    drawnCalls_ = 0;
}

void GlGpu::beginFrame() {
    if (context_->isLost()) {
        window_.createContext();
        enterContext();
        state_ = {};
        return;  // the game hears of it a frame later
    }
    if (!requested_ || announced_) return;
    // Set before the dispatch, so that `isLost` already answers false to whoever is told.
    announced_ = true;
    contextCreated.dispatch();
}

}  // namespace fern::platform
