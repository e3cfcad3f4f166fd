/*
 * Gathers helpers around the platform: reading packaged data, the application's identity, the
 * launch picture, folding lists into maps, mails to the support and scrambled messages. The mail
 * to the support combines the identity, the player's id and facts about the device with texts of
 * the content, so configuration and content must be loaded before it is asked for. Scrambling
 * needs the configuration too, because its key is derived from the player's id. Apart from the
 * descriptor, which is read once and kept, nothing is remembered between calls.
 */
#include "core/Common.h"

#include <algorithm>
#include <cstdio>

#include "core/BuildConfig.h"
#include "core/Config.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "platform/base/Utf.h"
#include "platform/device/Device.h"
#include "platform/io/Files.h"
#include "platform/io/Formats.h"
#include "platform/run/Clock.h"

namespace fern {

namespace {

// The key is the 16-byte MD5 digest of player id, separator, application id and suffix, in this
// order. The server has to build the same text, so a change to any part makes messages unreadable
// to the other side. It is computed anew for every message and so follows a changed player id.
std::array<std::uint8_t, 16> scramblerKey() {
    const std::string text =
        G::cfg->getPlayerId() + BuildConfig::scramblerSeparator + Common::getAppId() + BuildConfig::scramblerSuffix;
    return md5(asBytes(text));
}

const platform::Descriptor& descriptor() {
    static const platform::Descriptor read = platform::Descriptor::get();
    return read;
}

std::string utcNow() {
    const platform::CalendarDate now = platform::Clock::utcDate(platform::Clock::secondsSince1970());
    char text[64];
    std::snprintf(text, sizeof text, "%04d-%02d-%02d %02d:%02d:%02d UTC", now.year, now.month, now.day, now.hours,
                  now.minutes, now.seconds);
    return text;
}

// Markers count from 1. One without a text stays, so that the support sees what is unknown.
std::string gameInformation() {
    constexpr int INFORMATION_TEXT = 4530;
    const std::string facts[] = {utcNow(), Common::getAppVersion(), G::cfg->getPlayerId(), Config::getDeviceName(),
                                 Config::getOSVersion()};
    std::string text = G::cnt->getLockit(INFORMATION_TEXT);
    for (int number = 1; const std::string& fact : facts) {
        // The number rises even for an empty fact, so the later ones keep their places: without a
        // player id, "%p{3}" stays and the device name still goes to "%p{4}". The order of `facts`
        // is therefore bound to the wording of the text.
        const std::string marker = "%p{" + std::to_string(number++) + "}";
        if (!fact.empty()) text = replaceFirst(text, marker, fact);
    }
    return text;
}

// Text wins over numbers, and a real over an integer: 2 and 3 give 5, 2 and 0.5 give 2.5, while
// one text among the two joins them.
Value sum(const Value& a, const Value& b) {
    if (a.isText() || b.isText()) return a.toText() + b.toText();
    return a.kind() == Value::Kind::real || b.kind() == Value::Kind::real ? Value(a.toReal() + b.toReal())
                                                                          : Value(a.toInt64() + b.toInt64());
}

}  // namespace

Value Common::loadFromAMF(std::string_view path) {
    const platform::Directory& package = platform::Files::package();
    return package.exists(path) ? readAmf3(package.read(path)) : Value::object();
}

std::string Common::getAppVersion() { return descriptor().versionNumber; }
std::string Common::getAppName() { return descriptor().filename; }

// Since the scrambler's key contains this id, a debug build gets the same key as a release build
// for the same player.
std::string Common::getAppId() {
    constexpr std::string_view debugMark = ".debug";
    const std::string_view id = descriptor().id;
    return std::string(id.ends_with(debugMark) ? id.substr(0, id.size() - debugMark.size()) : id);
}

LaunchImage Common::getOrboSplash(int screenWidth, int screenHeight) {
    static constexpr struct {
        int width, height;
        const char* file;
        int rotation;
    } images[] = {{2048, 1536, "Default-Landscape@2x.png", 0},
                  {1024, 768, "Default-Landscape.png", 0},
                  {960, 640, "Default@2x.png", -90},
                  {1136, 640, "Default-568h@2x.png", -90}};
    // Only exact landscape sizes match; 640 by 960 finds no row and takes the fallback below.
    for (const auto& image : images)
        if (image.width == screenWidth && image.height == screenHeight) return {image.file, image.rotation, 1};

    // Any other screen is covered by the picture of the widest phone.
    const auto& widest = images[3];
    // The larger ratio leaves no edge bare: 1920 by 1080 gives 1.690 and 1.6875, so 1.690 is used
    // and a little of the height is cut off. The index of `widest` depends on the order of the
    // table.
    return {widest.file, widest.rotation,
            std::max(double(screenWidth) / widest.width, double(screenHeight) / widest.height)};
}

// A text picks a field of an item by name, anything else by position. With key 0 and value 1, the
// items ["gold", 5], ["wood", 2] and ["gold", 3] become gold 8 and wood 2.
Value Common::arrayToDict(const Value& list, const Value& key, const Value& value) {
    const auto entry = [](const Value& item, const Value& of) {
        return of.isText() ? item[of.text()] : item[of.toInt()];
    };
    Value map = Value::object();
    for (const Value& item : list.items()) {
        const std::string name = entry(item, key).toText();
        const Value& known = map[name];
        // A known value of zero is simply replaced, which gives the same result as adding to it.
        map.set(name, known.isTrue() ? sum(known, entry(item, value)) : entry(item, value));
    }
    return map;
}

void Common::displaySupportMail(std::string_view message, std::string_view issue) {
    constexpr int SUBJECT_TEXT = 4529;
    // Only the first space of the name goes, so a name of three words keeps its second one.
    std::string subject = "[" + replaceFirst(getAppName(), " ", "") + "] " + G::cnt->getLockit(SUBJECT_TEXT);
    if (!issue.empty()) (subject += " - ") += issue;
    sendMail({BuildConfig::supportMailAddress}, subject, std::string(message) + "\n\n" + gameInformation());
}

void Common::sendMail(const std::vector<std::string>& recipients, const std::string& subject, const std::string& body) {
    platform::Device& device = platform::Device::instance();
    if (device.canSendMail())
        device.createMail(recipients, subject, body);
    else
        platform::openAddress(platform::mailAddress(recipients, subject, body));
}

std::string Common::encodeBase64Obfuscation(Bytes plain) {
    // Rounds up to whole blocks: 20 bytes become 32, 16 stay 16 and none stay none. The original
    // length is not recorded, so a reader must allow for zeros at the end.
    plain.resize((plain.size() + 15) / 16 * 16);
    return toBase64(aesEncrypt(plain, scramblerKey(), BuildConfig::scramblerVector));
}

Bytes Common::decodeBase64Obfuscation(std::string_view scrambled) {
    return aesDecrypt(fromBase64(scrambled), scramblerKey(), BuildConfig::scramblerVector);
}

}  // namespace fern
