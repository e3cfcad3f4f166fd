/*
 * Builds small PNG and JPEG files in memory and hands them to the decoder whole, cut short,
 * altered or with false sizes. A direct decode gives its result or throws Error, while a later one
 * reports through a callback. Tests of the later path therefore step the Loop until that callback
 * has written to a local variable.
 */
#include <gtest/gtest.h>

#include <cstdio>
#include <cstring>
#include <jpeglib.h>

#include "platform/base/Errors.h"
#include "platform/io/ImageDecoder.h"
#include "platform/run/Loop.h"

using namespace fern;
using namespace fern::platform;

namespace {

using Bytes = std::vector<std::uint8_t>;

// Every pixel has the same colour, so one row is built and written once for each line. The colour
// space must be set before jpeg_set_defaults, which reads it, and the scan script after it,
// because the defaults clear the script.
Bytes jpeg(int width, int height, std::array<std::uint8_t, 3> color, std::span<const jpeg_scan_info> scans = {}) {
    jpeg_compress_struct encoder{};
    jpeg_error_mgr errors{};
    encoder.err = jpeg_std_error(&errors);
    jpeg_create_compress(&encoder);
    unsigned char* data = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&encoder, &data, &size);
    encoder.image_width = JDIMENSION(width);
    encoder.image_height = JDIMENSION(height);
    encoder.input_components = 3;
    encoder.in_color_space = JCS_RGB;
    jpeg_set_defaults(&encoder);
    encoder.scan_info = scans.empty() ? nullptr : scans.data();
    encoder.num_scans = int(scans.size());
    jpeg_start_compress(&encoder, TRUE);
    Bytes row;
    for (int x = 0; x < width; ++x) row.insert(row.end(), color.begin(), color.end());
    JSAMPROW rows[] = {row.data()};
    for (int y = 0; y < height; ++y) jpeg_write_scanlines(&encoder, rows, 1);
    jpeg_finish_compress(&encoder);
    jpeg_destroy_compress(&encoder);
    // The buffer and its size hold their final values only after jpeg_finish_compress. libjpeg
    // allocated the buffer with malloc and its destroy call does not release it, hence the copy
    // and the free.
    Bytes bytes(data, data + size);
    std::free(data);
    return bytes;
}

// A half transparent ground with an opaque rectangle over x 5 to 14 and y 5 to 9, so that pixel
// (0, 0) and pixel (5, 5) tell the two apart.
Bytes png() {
    const auto bitmap = make<Bitmap>(20, 10, 0x80ff4020);
    bitmap->fill({5, 5, 10, 5}, 0xff0080ff);
    return encodePng(*bitmap);
}

// Where the sides stand in the file.
void claimSize(Bytes& png, std::uint32_t width, std::uint32_t height) {
    // PNG keeps numbers with the highest byte first: 20000 becomes 00 00 4E 20.
    for (int i = 0; i < 4; ++i) {
        png[std::size_t(16 + i)] = std::uint8_t(width >> (24 - 8 * i));
        png[std::size_t(20 + i)] = std::uint8_t(height >> (24 - 8 * i));
    }
    // The checksum covers the chunk's type and its 13 bytes of data, bytes 12 to 28. It is worked
    // out anew so that the false size is the reason for a refusal, not a checksum that no longer
    // fits.
    std::uint32_t check = ~0u;
    for (std::size_t i = 12; i < 29; ++i) {
        check ^= png[i];
        for (int bit = 0; bit < 8; ++bit) check = check >> 1 ^ (check & 1 ? 0xEDB88320 : 0);
    }
    for (int i = 0; i < 4; ++i) png[std::size_t(29 + i)] = std::uint8_t(~check >> (24 - 8 * i));
}

}  // namespace

TEST(ImageDecoder, ReadsPngAndJpeg) {
    const auto fromPng = decodeImage(png());
    EXPECT_EQ(20, fromPng->width());
    EXPECT_EQ(0x80ff4020, fromPng->pixel(0, 0));
    EXPECT_EQ(0xff0080ff, fromPng->pixel(5, 5));

    const auto fromJpeg = decodeImage(jpeg(30, 7, {255, 128, 0}));
    EXPECT_EQ(7, fromJpeg->height());
    EXPECT_EQ(255, fromJpeg->pixel(3, 3) >> 24);
    // JPEG loses a little, so green may be off by 3. The shift and mask take green out of the
    // pixel.
    EXPECT_NEAR(128, fromJpeg->pixel(29, 6) >> 8 & 255, 3);
}

// `print objects` would otherwise miss as many leaks as pictures have been read.
TEST(ImageDecoder, PicturesReadBesideTheGameCountAsItsObjects) {
    const long before = Object::livingCount();
    Ref<Bitmap> picture;
    decodeImageLater(png(), unowned([&](const Ref<Bitmap>& bitmap) { picture = bitmap; }));
    ASSERT_TRUE(Loop::stepUntil([&] { return bool(picture); }));
    EXPECT_EQ(0x80ff4020, picture->pixel(0, 0));
    // The picture is itself a counted object and must go before the count is compared.
    picture = nullptr;
    EXPECT_EQ(before, Object::livingCount());
}

TEST(ImageDecoder, RefusesDamagedPictures) {
    for (const Bytes& whole : {png(), jpeg(64, 64, {9, 99, 199})}) {
        // The closing chunk of a PNG is 12 bytes long. Each cut takes at least 13 bytes, so it
        // always reaches into what stands before that chunk.
        for (std::size_t size = 0; size + 12 < whole.size(); size += 3)  // the end mark may miss
            EXPECT_THROW(decodeImage(std::span(whole).first(size)), Error) << size;
        // One byte after another is changed. The decoder may return a picture or throw Error; an
        // exception of another type would end the test as a failure.
        for (std::size_t place = 0; place < whole.size(); ++place) {
            Bytes damaged = whole;
            damaged[place] ^= 0x5a;
            try {
                decodeImage(damaged);  // a colour more or less is no error
            } catch (const Error&) {
            }
        }
    }
    EXPECT_THROW(decodeImage(Bytes{'G', 'I', 'F', '8', '9', 'a', 0, 0, 0, 0}), Error);
}

// Each time, the whole picture is gone over.
TEST(ImageDecoder, RefusesAPictureInHundredsOfScans) {
    // The first scan holds the lowest coefficient of all three components. The loops add one scan
    // for each of the other 63 coefficients of each component: 1 + 3 * 63 = 190 scans.
    std::vector<jpeg_scan_info> scans = {{3, {0, 1, 2}, 0, 0, 0, 0}};
    for (int color = 0; color < 3; ++color)
        for (int part = 1; part < 64; ++part) scans.push_back({1, {color}, part, part, 0, 0});
    // The same picture without the script must be read, so that the refusal below can only come
    // from the scans.
    EXPECT_NO_THROW(decodeImage(jpeg(64, 64, {9, 99, 199})));
    EXPECT_THROW(decodeImage(jpeg(64, 64, {9, 99, 199}, scans)), Error);
}

TEST(ImageDecoder, RefusesSizesBeforeItReservesThem) {
    // Each file still holds only the data of 20 x 10 pixels; the last pair claims 16 million of
    // them.
    const std::pair<std::uint32_t, std::uint32_t> sizes[] = {
        {0, 10}, {0x7fffffff, 0x7fffffff}, {20000, 1}, {16000, 16000}, {4000, 4000}};
    for (const auto& [width, height] : sizes) {
        Bytes bytes = png();
        claimSize(bytes, width, height);
        EXPECT_THROW(decodeImage(bytes), Error) << width << " x " << height;
    }
    std::string heard;
    const auto hear = [&](const Ref<Bitmap>& picture) { heard += picture ? "read " : "refused "; };
    for (const int longestSide : {20, 19}) decodeImageLater(png(), unowned(hear), longestSide);
    // "read " has five characters, so a longer text means that the second answer has come too. The
    // picture is 20 wide: a limit of 20 lets it pass, and 19 gives a null picture.
    EXPECT_TRUE(Loop::stepUntil([&] { return heard.size() > 5; }));
    EXPECT_EQ("read refused ", heard);
}
