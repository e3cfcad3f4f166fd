#include "core/Common.h"

#include "core/BuildConfig.h"
#include "core/Config.h"
#include "core/G.h"
#include "platform/io/Formats.h"

namespace fern {

namespace {

std::array<std::uint8_t, 16> scramblerKey() {
    const std::string text =
        G::cfg->getPlayerId() + BuildConfig::scramblerSeparator + Common::getAppId() + BuildConfig::scramblerSuffix;
    return md5({reinterpret_cast<const std::uint8_t*>(text.data()), text.size()});
}

}  // namespace

std::string Common::encodeBase64Obfuscation(Bytes plain) {
    plain.resize((plain.size() + 15) / 16 * 16);
    return toBase64(aesEncrypt(plain, scramblerKey(), BuildConfig::scramblerVector));
}

Bytes Common::decodeBase64Obfuscation(std::string_view scrambled) {
    return aesDecrypt(fromBase64(scrambled), scramblerKey(), BuildConfig::scramblerVector);
}

}  // namespace fern
