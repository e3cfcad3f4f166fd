/*
 * Wraps OpenSSL and zlib for Base64, raw deflate data, MD5 and AES-128 in CBC mode. The functions
 * keep no state between calls: they provide a buffer, hand it to the library and turn a failure
 * into an Error. Sizes pass through lengthOf where the library takes a narrower number than
 * size_t.
 */
#include <climits>
#include <memory>
#include <openssl/evp.h>
#include <zlib.h>

#include "platform/base/Errors.h"
#include "platform/io/Formats.h"

namespace fern {

namespace {

using Cipher = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

// Half of INT_MAX also leaves room for Base64, which is a third longer: 1073741823 bytes become
// 1431655764 letters, still an int.
int lengthOf(std::size_t size) {
    if (size > INT_MAX / 2) throw Error("The data are too long to be coded.");
    return int(size);
}

Bytes aes(std::span<const std::uint8_t> bytes, std::span<const std::uint8_t, 16> key,
          std::span<const std::uint8_t, 16> vector, bool encrypts) {
    if (bytes.size() % 16 != 0) throw Error("Only whole blocks of 16 bytes can be scrambled.");
    const Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    Bytes result(bytes.size());
    int length = 0;
    // Padding is switched off after the cipher is set and before the data pass. With it on,
    // decryption would hold back the last block. Without it, whole blocks come out of the one
    // update, and the result is as long as the input.
    const bool done =
        EVP_CipherInit_ex(cipher.get(), EVP_aes_128_cbc(), nullptr, key.data(), vector.data(), encrypts) &&
        EVP_CIPHER_CTX_set_padding(cipher.get(), 0) &&
        EVP_CipherUpdate(cipher.get(), result.data(), &length, bytes.data(), lengthOf(bytes.size()));
    if (!done) throw Error("The data cannot be scrambled.");
    return result;
}

}  // namespace

std::string toBase64(std::span<const std::uint8_t> bytes) {
    // Four letters for each three bytes begun, and one place for the zero that EVP_EncodeBlock
    // adds but does not count: 4 bytes need 9 places and give 8 letters.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(std::size_t(
        EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), bytes.data(), lengthOf(bytes.size()))));
    return text;
}

Bytes fromBase64(std::string_view text) {
    const std::size_t letters = std::min(text.find('='), text.size());
    const std::size_t padding = text.size() - letters;
    Bytes bytes(text.size() / 4 * 3);
    const bool fits = text.size() % 4 == 0 && padding <= 2 && text.find_first_not_of('=', letters) == text.npos;
    // The decoder counts padding as zero bytes, so its answer must equal the full size. QQ== gives
    // 3 bytes, of which the resize below keeps 1.
    if (!fits || EVP_DecodeBlock(bytes.data(), reinterpret_cast<const unsigned char*>(text.data()),
                                 lengthOf(text.size())) != int(bytes.size()))
        throw Error("Unreadable Base64 text.");
    bytes.resize(bytes.size() - padding);
    return bytes;
}

Bytes inflateRaw(std::span<const std::uint8_t> bytes, std::size_t largest) {
    z_stream stream{};
    // The negative window size means raw deflate data, without a zlib header or checksum.
    if (inflateInit2(&stream, -MAX_WBITS) != Z_OK) throw Error("The decompressor does not start.");
    const std::unique_ptr<z_stream, decltype(&inflateEnd)> end(&stream, inflateEnd);

    stream.next_in = const_cast<Bytef*>(bytes.data());
    stream.avail_in = unsigned(lengthOf(bytes.size()));
    Bytes result;
    int status = Z_OK;
    while (status == Z_OK) {
        const std::size_t filled = result.size();
        // The stream has not ended although the limit is reached. Below it the buffer doubles:
        // with a limit of 40000 it grows to 16384, 32768 and 40000.
        if (filled == largest) throw Error("The compressed data are larger than allowed.");
        result.resize(std::min(largest, std::max<std::size_t>(filled * 2, 1 << 14)));
        stream.next_out = result.data() + filled;
        stream.avail_out = unsigned(lengthOf(result.size() - filled));
        status = inflate(&stream, Z_NO_FLUSH);
        result.resize(result.size() - stream.avail_out);
    }
    // Input cut short ends here too: once inflate can make no progress it returns Z_BUF_ERROR,
    // which leaves the loop.
    if (status != Z_STREAM_END) throw Error("The compressed data are damaged.");
    return result;
}

std::array<std::uint8_t, 16> md5(std::span<const std::uint8_t> bytes) {
    std::array<std::uint8_t, 16> digest{};
    if (!EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_md5(), nullptr))
        throw Error("The MD5 digest is not available.");
    return digest;
}

std::string md5Hex(std::span<const std::uint8_t> bytes) {
    constexpr std::string_view digits = "0123456789abcdef";
    std::string text;
    for (const std::uint8_t byte : md5(bytes)) (text += digits[byte >> 4]) += digits[byte & 15];
    return text;
}

Bytes aesEncrypt(std::span<const std::uint8_t> bytes, std::span<const std::uint8_t, 16> key,
                 std::span<const std::uint8_t, 16> vector) {
    return aes(bytes, key, vector, true);
}

Bytes aesDecrypt(std::span<const std::uint8_t> bytes, std::span<const std::uint8_t, 16> key,
                 std::span<const std::uint8_t, 16> vector) {
    return aes(bytes, key, vector, false);
}

}  // namespace fern
