#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Value.h"

namespace fern {

// The picture that stands on the screen before anything else: a file of the package and how it is shown.
struct LaunchImage {
    std::string file;
    int rotation;  // degrees
    double scale;
};

// Small services of the platform that many parts of the game share.
class Common {
public:
    // The first value of a file in the package; an empty object when there is no such file.
    static Value loadFromAMF(std::string_view path);

    // From the application's descriptor.
    static std::string getAppVersion();
    static std::string getAppName();
    static std::string getAppId();  // without the mark of a debug build

    static LaunchImage getOrboSplash(int screenWidth, int screenHeight);

    // A map of what the items hold under one key to what they hold under the other. Repeated keys add up.
    static Value arrayToDict(const Value& list, const Value& key, const Value& value);

    // A mail to the support with what it needs to know of this game.
    static void displaySupportMail(std::string_view message, std::string_view issue = {});
    static void sendMail(const std::vector<std::string>& recipients, const std::string& subject,
                         const std::string& body);

    // Messages that only this player's game and the server can read. Nothing is trusted because it came that way. Plain
    // bytes are filled up with zeros to whole blocks of 16; scrambled ones that are no whole blocks throw.
    static std::string encodeBase64Obfuscation(Bytes plain);
    static Bytes decodeBase64Obfuscation(std::string_view scrambled);
};

}  // namespace fern
