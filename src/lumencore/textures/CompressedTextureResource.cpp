/*
 * Fills a texture from a container, at once or over several frames. loadFromByteArray() checks the
 * container and passes an upload on to replaceTexture(). loadInSlices() keeps its state in a
 * SlicedUpload, which uploadSlice() advances on frame events until the texture is full and is
 * adopted. dispose() and a lost context end such an upload early.
 */
#include "lumencore/textures/CompressedTextureResource.h"

#include "lumencore/Device.h"
#include "platform/gpu/AtfFile.h"
#include "platform/run/Loop.h"
#include "platform/run/Worker.h"

namespace fern::lumencore {

using platform::AtfFile;
using platform::GpuTexture;

namespace {

constexpr std::size_t sliceBytes = 4 << 20;

// However many uploads are under way, a frame takes one slice.
bool takeTurn() {
    // Shared by all textures. The first call in a frame finds an older number and gets the turn;
    // later calls find the current one and wait.
    static std::int64_t lastFrame = -1;
    return std::exchange(lastFrame, platform::Loop::frame()) != platform::Loop::frame();
}

}  // namespace

struct CompressedTextureResource::SlicedUpload : Object {
    SlicedUpload(Bytes bytes, Device& device)
        : container(std::move(bytes)), file(AtfFile::read(container, device.gpu->largestTexture())),
          context(device.contextNumber()) {
        // Thrown while the upload is being made, before loadInSlices() disposes of anything, so
        // the old texture stays.
        if (platform::isBlocks(file.format) && device.isContextValid() && !device.gpu->readsBlocks())
            throw Error("The GPU does not read compressed textures.");
    }

    ~SlicedUpload() override { platform::Worker::discard(std::move(container)); }

    // Until this is called, texture is null and uploadSlice() waits without using up a turn.
    void take(const Ref<GpuTexture>& made) { texture = made; }

    // True when the texture is full.
    bool advance() {
        if (file.levels.size() > 1) {
            texture->uploadLevels(file.levels);
            return true;
        }
        const auto lengthOf = [&](int count) { return platform::levelLength(file.format, file.width, count); };
        // Counts in steps of four rows, so that compressed blocks stay whole. If four rows take
        // 16384 bytes, a slice has 1024 rows, and a height of 2500 goes up as 1024, 1024 and 452.
        // Four rows have to fit into a slice, or rows would be 0.
        const int rows = std::min(int(sliceBytes / lengthOf(4)) * 4, file.height - nextRow);
        texture->uploadRows(nextRow, rows, file.levels[0].subspan(lengthOf(nextRow), lengthOf(rows)));
        nextRow += rows;
        return nextRow == file.height;
    }

    // Has to stand before file, which is read from it: members are initialised in the order of
    // their declaration.
    Bytes container;
    const AtfFile file;
    const int context;
    Ref<GpuTexture> texture;
    int nextRow = 0;
};

void CompressedTextureResource::dispose() {
    loaded_ = isLoading = false;
    slicedUpload_ = nullptr;
    TextureResource::dispose();
}

void CompressedTextureResource::loadFromByteArray(Bytes container) {
    // Only for the exception: a damaged container has to fail before the present texture is
    // replaced.
    AtfFile::read(container, device_.gpu->largestTexture());
    replaceTexture(bind(this, &CompressedTextureResource::uploadContainer, std::move(container)));
}

void CompressedTextureResource::uploadContainer(const Bytes& container) {
    const AtfFile file = AtfFile::read(container, device_.gpu->largestTexture());
    upload(file.width, file.height, file.format, [&](GpuTexture& texture) { texture.uploadLevels(file.levels); });
}

void CompressedTextureResource::loadInSlices(Bytes container) {
    const auto upload = make<SlicedUpload>(std::move(container), device_);
    const AtfFile& file = upload->file;
    dispose();
    slicedUpload_ = upload;
    if (device_.isContextValid() && file.levels.size() > 1)  // which bring their memory
        upload->texture = device_.gpu->createTexture(file.width, file.height, file.format);
    else if (device_.isContextValid())
        device_.gpu->createTextureLater(file.width, file.height, file.format, bind(upload, &SlicedUpload::take));
    device_.addListener(Device::ENTER_FRAME, bind(upload, [this, &job = *upload] { uploadSlice(job); }));
}

void CompressedTextureResource::uploadSlice(SlicedUpload& upload) {
    const Ref<CompressedTextureResource> self = this;
    // An upload belongs to the context in which it began. One that began without a valid context
    // ends here too, at its first frame.
    if (upload.context != device_.contextNumber() || !device_.isContextValid()) {
        slicedUpload_ = nullptr;
    } else if (upload.texture && device_.isActive() && takeTurn() && upload.advance()) {
        // takeTurn() stands after the checks for a texture and an active device, so an upload that
        // cannot go on does not take the turn from another.
        slicedUpload_ = nullptr;
        adopt(upload.texture, upload.file.format);
    }
}

}  // namespace fern::lumencore
