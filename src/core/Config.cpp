/*
 * Prepares the start configuration and answers who plays and on what device.
 * `setExternalConfiguration` parses the JSON text inside the start variables, puts the build's
 * addresses over those of the file, adds what the device tells and composes the player's id. The
 * result lands in `ext`, from which the getters for the player read, so it has to run before them.
 * The size of the map arrives separately through `setMapSize`.
 */
#include "core/Config.h"

#include "core/BuildConfig.h"
#include "core/GameEnum.h"
#include "core/log/ErrbitUtil.h"
#include "platform/base/Errors.h"
#include "platform/base/Utf.h"
#include "platform/device/Device.h"
#include "platform/io/Formats.h"

namespace fern {

namespace {

// Devices whose system names its model have a portal of their own: "A2" is "iPad2".
struct DeviceFamily {
    // First letter of the portal code; the generation's digit is the second.
    char code;
    std::string_view model;
    // Older generations are not looked for: "iphone2" finds no row.
    char firstGeneration;
};
constexpr DeviceFamily deviceFamilies[] = {{'A', "ipad", '1'}, {'O', "ipod", '3'}, {'H', "iphone", '3'}};

// Empty when the description names no known model.
std::string portalOfDevice(const std::string& systemDescription) {
    // The models in the table are in lower case, so the description has to be as well.
    const std::string description = toLower(systemDescription);
    const auto names = [&](const std::string& model) {
        const std::size_t place = description.rfind(model);
        // A name at the very start does not count. In "iphone os 5.1 iphone4,1" the model
        // "iphone4" stands at 14, which gives "H4".
        return place != description.npos && place > 0;
    };
    for (const DeviceFamily& family : deviceFamilies)
        for (char generation = family.firstGeneration; generation <= '9'; ++generation)
            if (names(std::string(family.model) + generation)) return {family.code, generation};
    return names("default") ? "DF" : "";
}

// A missing section, or one that is no object, is replaced by an empty object, so that the caller
// can set fields in it.
Value section(Value& configuration, std::string_view name) {
    if (!configuration[name].isObject()) configuration.set(name, Value::object());
    return configuration[name];
}

}  // namespace

void Config::setMapSize(int columns, int rows) {
    COLUMN_CNT = columns;
    ROW_CNT = rows;
    // The last indices are inclusive: 40 columns end at 39. An empty map gives -1.
    MAX_COLUMN = columns - 1;
    MAX_ROW = rows - 1;
}

void Config::setExternalConfiguration(const Value& flashVars) {
    Value configuration = readJson(flashVars["configurations"].text());
    if (!configuration.isObject()) throw Error("The start configuration is no object.");

    Value external = section(configuration, "external_configuration");
    Value player = section(configuration, "player");
    ErrbitUtil::config(external["errbit_environment"].toText(), external["errbit_host"].toText(),
                       external["errbit_key"].toText(), std::string(gameVersion));
    section(configuration, "server").set("hostname", BuildConfig::serverAddress);
    external.set("stats_server", BuildConfig::analyticsHost);

    const platform::DeviceFacts& device = platform::Device::instance().facts;
    // Without its hyphens the device's id cannot be confused with the separators of the player id
    // below.
    if (device.present && !device.uniqueIdentifier.empty())
        player.set("partner_player_id", replaceAll(device.uniqueIdentifier, "-", ""));
    if (const std::string portal = portalOfDevice(device.operatingSystem); !portal.empty())
        player.set("portal_code", portal);
    // Has to follow the changes above: partner "AP", portal "A2" and device "ab12" give
    // "AP-A2-ab12".
    player.set("player_id", join({player["partner_code"].toText(), player["portal_code"].toText(),
                                  player["partner_player_id"].toText()},
                                 "-"));
    // Stored last, so a configuration that throws leaves the previous one in place.
    ext = configuration;
}

std::string Config::getPartnerPrefix() { return std::string(PARTNER_CODE) + "-" + std::string(PORTAL_CODE); }

std::string Config::convertToPortalPartner(std::string_view userId) {
    // "123" becomes "AP-GP-123", while the tutor's id stays as it is. An id that already has the
    // prefix would get it twice, so pass the bare one.
    return userId == GameEnum::TUTOR_ID ? std::string(userId) : getPartnerPrefix() + "-" + std::string(userId);
}

std::string Config::getDeviceName() { return platform::Device::instance().deviceModel(); }

std::string Config::getOSVersion() { return platform::Device::instance().systemVersion(); }

}  // namespace fern
