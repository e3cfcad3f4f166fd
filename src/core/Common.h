#pragma once

#include <string>
#include <string_view>

#include "platform/base/Value.h"

namespace fern {

// Placeholder: files, the application's descriptor and mails to the support.
class Common {
public:
    static std::string getAppVersion() { return {}; }
    static std::string getAppName() { return {}; }
    static std::string getAppId() { return {}; }
    static void displaySupportMail(std::string_view, std::string_view) {}

    // Messages that only this player's game and the server can read. Nothing is trusted because it came that way. Plain
    // bytes are filled up with zeros to whole blocks of 16; scrambled ones that are no whole blocks throw.
    static std::string encodeBase64Obfuscation(Bytes plain);
    static Bytes decodeBase64Obfuscation(std::string_view scrambled);
};

}  // namespace fern
