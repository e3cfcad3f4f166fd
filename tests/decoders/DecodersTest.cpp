/*
 * Feeds every decoder in one table first a good sample and then 1500 damaged copies of it.
 * formats() pairs each sample with a function that decodes it, damaged() breaks a copy in one of
 * four ways, and the last test joins the two. A decoder passes if it returns or throws Error, and
 * if its whole run stays within the time limit. The sanitizer hooks take effect at the start of
 * the process and so apply to all tests in the binary.
 */
#include <gtest/gtest.h>

#include <chrono>
#include <fstream>
#include <random>

#include "lumencore/clips/ClipData.h"
#include "lumencore/text/Font.h"
#include "platform/base/Errors.h"
#include "platform/base/Utf.h"
#include "platform/gpu/AtfFile.h"
#include "platform/io/Formats.h"
#include "platform/io/ImageDecoder.h"
#include "platform/sound/SoundFile.h"
#include "tests/lumencore/TestScene.h"

// Whatever the outside world sends ends in a result or in one Error, within bounds. Built with the address sanitizer.
using namespace fern;
using namespace fern::platform;

// A decoder that believes a false length is stopped here.
extern "C" const char* __asan_default_options() { return "max_allocation_size_mb=300"; }
// The sound library's own loss with broken files.
extern "C" const char* __lsan_default_suppressions() { return "leak:libvorbis"; }

namespace {

Bytes bytesOf(std::string_view text) { return {text.begin(), text.end()}; }
// The view points into the given bytes, which have to outlive it.
std::string_view textOf(const Bytes& bytes) { return {reinterpret_cast<const char*>(bytes.data()), bytes.size()}; }

// The path is relative, so the tests must start in the directory that holds tests/. A file that
// cannot be opened gives empty bytes, which the main test catches before decoding.
Bytes file(const char* name) {
    std::ifstream stream(std::string("tests/decoders/") + name, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

Value record() {
    // The same list goes into the record twice, a case that AMF3 can write as a reference to the
    // first.
    const Value shared = Value::list({"wheat", 12, 3.5, true, nullptr});
    return Value{{"id", "village"},
                 {"rows", Value::list({shared, shared, Value{{"id", 1}}, Value{{"id", 2}}})},
                 {"at", Value::date(1e12)},
                 {"raw", Bytes{1, 2, 3}}};
}

// The good sample must decode without an exception, and decode must let nothing but Error out for
// other bytes.
struct Format {
    const char* name;
    Bytes good;
    std::function<void(const Bytes&)> decode;
};

// Some of the functions keep a reference to the device, so it has to live longer than the returned
// table.
std::vector<Format> formats(lumencore::Device& device) {
    // Four bytes for each of the 4 × 4 texels make 64.
    const Bytes texels(64, 7);
    const Bytes key(16, 1);
    return {
        {"AMF3", writeAmf3(record()), [](const Bytes& bytes) { readAmf3(bytes); }},
        {"JSON", bytesOf(R"({"a":[1,-2.5e3,"\u00fc\n",{"b":null,"a":[[]]}],"c":true,"d":18446744073709551615})"),
         [](const Bytes& bytes) {
             // Whatever the reader accepts, damaged or not, must survive being written and read
             // again.
             const Value value = readJson(textOf(bytes));
             EXPECT_NO_THROW(readJson(writeJson(value))) << textOf(bytes);
         }},
        {"PNG", encodePng(*make<Bitmap>(9, 7, 0x80FF8040)), [](const Bytes& bytes) { decodeImage(bytes); }},
        {"PNG with a text", file("text.png"), [](const Bytes& bytes) { decodeImage(bytes); }},
        {"JPEG", file("meadow.jpg"), [](const Bytes& bytes) { decodeImage(bytes); }},
        {"ATF", AtfFile::write(TextureFormat::plain, 4, 4, {texels}),
         [](const Bytes& bytes) { AtfFile::read(bytes, 2048); }},
        {"wave", file("chirp.wav"), [](const Bytes& bytes) { SoundFile(bytes).decode(); }},
        {"Ogg", file("chirp.ogg"), [](const Bytes& bytes) { SoundFile(bytes).decode(); }},
        {"clip", file("cabbage.clip"),
         [&device](const Bytes& bytes) {
             make<lumencore::ClipData>()->fromObject(readAmf3(bytes), *device.textureMgr);
         }},
        {"font", bytesOf(R"({"base":11,"texture":"__unloadedTexture__","glyphs":[[97,2147483647,0,8,10,0,1,10]]})"),
         [&device](const Bytes& bytes) { make<lumencore::Font>(device)->fromObject(readJson(textOf(bytes))); }},
        {"DEFLATE",
         {0x4b, 0x4c, 0x4a, 0x4e, 0x4c, 0x4a, 0x06, 0x00},
         [](const Bytes& bytes) { inflateRaw(bytes, 1 << 20); }},
        {"Base64", bytesOf("Zm9vYmFyIQ=="), [](const Bytes& bytes) { fromBase64(textOf(bytes)); }},
        {"AES", Bytes(32, 5),
         [key](const Bytes& bytes) {
             // A span of fixed size does not check the length it is given, so the key must have
             // exactly 16 bytes.
             aesDecrypt(bytes, std::span<const std::uint8_t, 16>(key), std::span<const std::uint8_t, 16>(key));
         }},
        {"text", bytesOf("grün %u0041 畑 🌾 a=%C3%BC&b=%"),
         [](const Bytes& bytes) {
             toUpper(textOf(bytes));
             readForm(textOf(bytes));
             classicUnescape(textOf(bytes));
         }},
    };
}

// One of the ways in which files break.
Bytes damaged(Bytes bytes, std::mt19937& chance) {
    // The limit must be at least 1, since 0 - 1 would wrap round to the largest size. That is why
    // damaged() needs bytes that are not empty.
    auto below = [&](std::size_t limit) { return std::uniform_int_distribution<std::size_t>(0, limit - 1)(chance); };
    const std::size_t place = below(bytes.size());
    switch (below(4)) {
    case 0:
        // Keeps the first bytes only, and none at all when the place is 0.
        bytes.resize(place);
        return bytes;
    case 1:
        // Overwrites one to four bytes but stops at the end: at place 8 of 10, a draw of four is
        // cut to two.
        std::fill_n(bytes.begin() + std::ptrdiff_t(place), std::min(bytes.size() - place, 1 + below(4)),
                    below(2) ? 0xFF : 0x7F);
        return bytes;
    case 2:
        bytes.insert(bytes.begin() + std::ptrdiff_t(place), bytes.begin(),
                     bytes.begin() + std::ptrdiff_t(below(bytes.size())));
        return bytes;
    default:
        // The bound is drawn anew on every pass. The first pass always runs and a fourth never
        // does, as the draw is at most 2, so one to three bytes are replaced.
        for (std::size_t i = 0; i <= below(3); ++i) bytes[below(bytes.size())] = std::uint8_t(chance());
        return bytes;
    }
}

}  // namespace

// It would keep the worker busy for many seconds.
TEST(Decoders, RefuseArithmeticCoding) { EXPECT_THROW(decodeImage(file("arithmetic.jpg")), Error); }

TEST(Decoders, SurviveDamagedFiles) {
    // The fixed seed repeats the same damage from run to run, though another standard library may
    // draw differently from it.
    std::mt19937 chance(20260);
    const lumencore::TestScene scene(8, 8);
    for (const Format& format : formats(*scene.device)) {
        ASSERT_FALSE(format.good.empty()) << format.name;
        // If the sample itself were refused, the damaged copies would test little more than that
        // refusal.
        EXPECT_NO_THROW(format.decode(format.good)) << format.name;

        const auto begin = std::chrono::steady_clock::now();
        for (int i = 0; i < 1500; ++i) {
            try {
                // Only Error is swallowed. An exception of another type leaves the loop and fails
                // the test.
                format.decode(damaged(format.good, chance));
            } catch (const Error&) {
            }
        }
        const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - begin;
        // For 1500 copies, 20 seconds allow about 13 ms each on average.
        EXPECT_LT(taken.count(), 20) << format.name;
    }
}
