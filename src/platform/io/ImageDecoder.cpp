/*
 * Turns PNG and JPEG data into pixels of 32 bits, and bitmaps back into PNG. `decode` chooses by
 * the first bytes. Each decoder then reads the header, lets `reserve` check the claimed size, and
 * only afterwards decodes into the memory it got. The result stays a plain `Pixels` until
 * `toBitmap`, which lets `decodeImageLater` decode in a `Worker` job and make the bitmap in the
 * callback that follows.
 */
#include "platform/io/ImageDecoder.h"

#include <algorithm>
#include <array>
#include <csetjmp>
#include <cstdio>
#include <jerror.h>
#include <jpeglib.h>
#include <png.h>

#include "platform/base/Errors.h"
#include "platform/run/Worker.h"

namespace fern::platform {

namespace {

using ImageBytes = std::span<const std::uint8_t>;

// Decoding may run beside the game, where no `Object` is made.
struct Pixels {
    int width = 0;
    int height = 0;
    std::vector<std::uint32_t> colors = {};

    // Moves the colors out, so it can be called once only.
    Ref<Bitmap> toBitmap() { return make<Bitmap>(width, height, std::move(colors)); }
};

// Neither format packs more pixels into a byte: what claims to is cut off, and not worth any memory.
constexpr std::uint64_t maxPixelsPerByte = 8300;

Pixels reserve(std::uint64_t width, std::uint64_t height, ImageBytes bytes, int longestSide) {
    // Both sides are limited before they are multiplied, which keeps the product within 64 bits.
    if (width == 0 || height == 0 || std::max(width, height) > std::uint64_t(longestSide) ||
        width * height > Bitmap::maxPixels)
        throw Error("The picture's size of " + std::to_string(width) + " x " + std::to_string(height) +
                    " is not accepted.");
    // A file of 1,000 bytes may hold 8,300,000 pixels at most. If it claims 3,000 x 3,000, which
    // is 9,000,000, it is refused before 36 million bytes are reserved.
    if (width * height > bytes.size() * maxPixelsPerByte) throw Error("The picture is cut off.");
    return {int(width), int(height), std::vector<std::uint32_t>(width * height)};
}

// The chunks that make the picture. For the others, texts and the like, the library takes as much memory as they claim
// to need.
std::vector<std::uint8_t> partsOfPicture(ImageBytes file) {
    constexpr std::array<std::string_view, 8> parts = {"IHDR", "PLTE", "tRNS", "gAMA", "cHRM", "sRGB", "IDAT", "IEND"};
    constexpr std::size_t signature = 8, frame = 12;  // a chunk's length, name and checksum
    // Needs at least 8 bytes, which `decode` has made sure of.
    std::vector<std::uint8_t> kept(file.begin(), file.begin() + signature);
    std::string_view name;
    // Stops after "IEND", so whatever follows the picture is dropped. If that chunk is missing,
    // the loop ends when fewer than 12 bytes are left, and the library judges the rest.
    for (ImageBytes rest = file.subspan(signature); rest.size() >= frame && name != parts.back();) {
        const std::size_t length =
            std::size_t(rest[0]) << 24 | std::size_t(rest[1]) << 16 | std::size_t(rest[2]) << 8 | rest[3];
        // Subtracting from the rest, which is at least 12 here, cannot overflow, whereas adding to
        // a claimed length could where sizes have 32 bits.
        if (length > rest.size() - frame) throw Error("The picture is cut off.");
        const ImageBytes chunk = rest.first(frame + length);
        name = {reinterpret_cast<const char*>(&chunk[4]), 4};
        if (std::ranges::find(parts, name) != parts.end()) kept.insert(kept.end(), chunk.begin(), chunk.end());
        rest = rest.subspan(chunk.size());
    }
    return kept;
}

Pixels decodePng(ImageBytes file, int longestSide) {
    // The library reads from this memory until the picture is finished, so it has to outlive
    // `image`.
    const std::vector<std::uint8_t> bytes = partsOfPicture(file);
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    // Frees what the library holds on every way out, including the exceptions from `check`.
    const std::unique_ptr<png_image, decltype(&png_image_free)> guard(&image, png_image_free);
    const auto check = [&](int ok) {
        if (!ok) throw Error(std::string("The PNG picture is damaged: ") + image.message);
    };

    check(png_image_begin_read_from_memory(&image, bytes.data(), bytes.size()));
    image.format = PNG_FORMAT_BGRA;
    Pixels pixels = reserve(image.width, image.height, bytes, longestSide);
    // The stride of 0 means rows without gaps, as `reserve` has laid them out. No background is
    // needed because the format keeps the alpha channel.
    check(png_image_finish_read(&image, nullptr, pixels.colors.data(), 0, nullptr));
    return pixels;
}

// The JPEG library reports errors by a jump: what runs below `setjmp` must own nothing.
class JpegReader {
public:
    JpegReader() {
        decoder_.err = jpeg_std_error(&errors_);
        decoder_.client_data = this;
        // The library expects this function never to return. The text is stored in the reader
        // first, since the jump abandons the library's calls.
        errors_.error_exit = [](j_common_ptr codec) {
            auto& reader = *static_cast<JpegReader*>(codec->client_data);
            reader.errors_.format_message(codec, reader.message_);
            std::longjmp(reader.escape_, 1);
        };
        // The library would fill up a picture that ends too early.
        errors_.emit_message = [](j_common_ptr codec, int) {
            // Only these two warnings become errors. Others are dropped, and decoding goes on.
            const int code = codec->err->msg_code;
            if (code == JWRN_JPEG_EOF || code == JWRN_HIT_MARKER) codec->err->error_exit(codec);
        };
        // A small file can ask for its picture to be gone over thousands of times. Real ones ask for some ten.
        progress_.progress_monitor = [](j_common_ptr codec) {
            // Scan 50 still passes, and scan 51 leaves through `error_exit` like any other error.
            if (reinterpret_cast<j_decompress_ptr>(codec)->input_scan_number > maxScans) ERREXIT(codec, JERR_BAD_STATE);
        };
    }
    ~JpegReader() { jpeg_destroy_decompress(&decoder_); }

    bool readHeader(ImageBytes bytes) {
        if (setjmp(escape_)) return false;
        jpeg_create_decompress(&decoder_);
        // Has to follow the creation, which clears the structure except for `err` and
        // `client_data`.
        decoder_.progress = &progress_;
        jpeg_mem_src(&decoder_, bytes.data(), bytes.size());
        jpeg_read_header(&decoder_, TRUE);
        if (decoder_.arith_code) ERREXIT(&decoder_, JERR_ARITH_NOTIMPL);  // a few bytes of it can take many seconds
        return true;
    }
    bool readRows(std::uint32_t* target) {
        // Set anew, because a jump may only lead into a function that is still running, and
        // `readHeader` has returned. After an error, execution comes back here with 1.
        if (setjmp(escape_)) return false;
        // Has to follow the header, whose reading sets a default. `target` must have room for
        // width times height pixels.
        decoder_.out_color_space = JCS_EXT_BGRA;
        jpeg_start_decompress(&decoder_);
        while (decoder_.output_scanline < decoder_.output_height) {
            auto* row = reinterpret_cast<JSAMPROW>(target + std::size_t(decoder_.output_scanline) * width());
            jpeg_read_scanlines(&decoder_, &row, 1);
        }
        return true;
    }
    unsigned width() const { return decoder_.image_width; }
    unsigned height() const { return decoder_.image_height; }
    std::string message() const { return message_; }

private:
    static constexpr int maxScans = 50;

    jpeg_decompress_struct decoder_{};
    jpeg_error_mgr errors_{};
    jpeg_progress_mgr progress_{};
    std::jmp_buf escape_;
    char message_[JMSG_LENGTH_MAX] = {};
};

Pixels decodeJpeg(ImageBytes bytes, int longestSide) {
    // The reader and the pixels belong to this function, above the `setjmp` calls, so a jump skips
    // no destructor of theirs.
    JpegReader reader;
    const auto check = [&](bool ok) {
        if (!ok) throw Error("The JPEG picture is damaged: " + reader.message());
    };

    check(reader.readHeader(bytes));
    Pixels pixels = reserve(reader.width(), reader.height(), bytes, longestSide);
    check(reader.readRows(pixels.colors.data()));
    return pixels;
}

Pixels decode(ImageBytes bytes, int longestSide = Bitmap::maxSide) {
    // Beyond choosing the format, the length test guarantees the signature that `partsOfPicture`
    // copies unchecked.
    if (bytes.size() > 8 && png_sig_cmp(bytes.data(), 0, 8) == 0) return decodePng(bytes, longestSide);
    if (bytes.size() > 2 && bytes[0] == 0xff && bytes[1] == 0xd8) return decodeJpeg(bytes, longestSide);
    throw Error("The picture is neither PNG nor JPEG.");
}

}  // namespace

Ref<Bitmap> decodeImage(ImageBytes bytes) { return decode(bytes).toBitmap(); }

std::vector<std::uint8_t> encodePng(const Bitmap& bitmap) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(bitmap.width());
    image.height = png_uint_32(bitmap.height());
    image.format = PNG_FORMAT_BGRA;
    // This is the most that the picture can take, so one pass is enough. Writing puts the true
    // length into `size`, and the unused end is cut off below.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::vector<std::uint8_t> bytes(size);
    if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, bitmap.pixels().data(), 0, nullptr))
        throw Error(std::string("The picture cannot be written: ") + image.message);
    bytes.resize(size);
    return bytes;
}

void decodeImageLater(std::vector<std::uint8_t> bytes, Callback<const Ref<Bitmap>&, const std::string&> done,
                      int longestSide) {
    struct Result {
        Pixels pixels;
        std::string reason;
    };
    // The job owns the bytes and lets no exception out: a failure becomes a result without pixels,
    // with the error's text as its reason.
    auto work = [bytes = std::move(bytes), longestSide]() -> Result {
        try {
            return {decode(bytes, longestSide), ""};
        } catch (const std::exception& error) {
            return {{}, error.what()};
        }
    };
    Worker::run<Result>(std::move(work), unowned([done = std::move(done)](Result& result) {
                            // `reserve` accepts no width of 0, so 0 can only mean a failure, and
                            // `done` then gets null and the reason.
                            done(result.pixels.width > 0 ? result.pixels.toBitmap() : nullptr, result.reason);
                        }));
}

}  // namespace fern::platform
