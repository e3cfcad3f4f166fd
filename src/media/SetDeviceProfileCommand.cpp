/*
 * Picks a quality profile from the device's model, system and memory, and writes it where the rest
 * of the game reads it: the profile's name, the texture settings and the material for foggy land.
 * profileOf() only decides, and execute() applies the result and logs what it was based on.
 */
#include "media/SetDeviceProfileCommand.h"

#include <algorithm>
#include <initializer_list>
#include <string>

#include "core/G.h"
#include "core/log/Logger.h"
#include "lumencore/Device.h"
#include "lumencore/material/Material.h"
#include "media/TextureConfig.h"
#include "platform/device/Device.h"
#include "platform/gpu/Gpu.h"
#include "world/WorldObject.h"

namespace fern {

namespace {

struct Profile {
    const char* name;
    const char* texturePreset;
    bool hasPreviews = false;
};

bool containsAny(const std::string& text, std::initializer_list<const char*> parts) {
    // A part counts wherever it stands in the text, and upper and lower case differ.
    return std::any_of(parts.begin(), parts.end(), [&](auto part) { return text.find(part) != text.npos; });
}

Profile profileOf(const platform::Device& device) {
    if (containsAny(device.deviceModel(), {"Android"})) {
        // The bounds themselves fall to the lower profile: 700 is still MEDIUM_QUALITY and 400 is
        // LOW_QUALITY. Both upper profiles take the same textures.
        if (device.totalRAM() > 700) return {"HIGH_QUALITY", TextureQuality::MEDIUM};
        if (device.totalRAM() > 400) return {"MEDIUM_QUALITY", TextureQuality::MEDIUM};
        return {"LOW_QUALITY", TextureQuality::LOW};
    }
    if (containsAny(device.facts.operatingSystem, {"iPhone"})) {
        if (containsAny(device.deviceModel(), {"iPad2", "iPhone3", "iPhone4", "iPhone5", "iPod5"}))
            return {"MEDIUM_QUALITY", TextureQuality::MEDIUM};
        if (containsAny(device.deviceModel(), {"iPad1", "iPhone1", "iPhone2", "iPod2", "iPod3", "iPod4"}))
            return {"LOW_QUALITY", TextureQuality::SCALED};
        return {"HIGH_QUALITY", TextureQuality::HIGH, true};
    }
    return {"HIGH_QUALITY", TextureQuality::DESKTOP};
}

}  // namespace

void SetDeviceProfileCommand::execute() {
    const platform::Device& device = platform::Device::instance();
    const Profile profile = profileOf(device);

    // Set before the comparison below, which reads it back. profile.name is a bare pointer, and ==
    // with a literal would compare addresses.
    G::device->deviceProfile = profile.name;
    TextureConfig::setTextureQualityPreset(profile.texturePreset);
    TextureConfig::readsBlocks = G::device->gpu->readsBlocks();
    // One value sets both flags, so previews are used only together with their compressed form.
    TextureConfig::usePreviewTextures = TextureConfig::usesCompressedPreviews = profile.hasPreviews;

    // Weak devices draw the land under the fog opaque.
    if (G::device->deviceProfile == "LOW_QUALITY")
        WorldObject::foggyMaterial = make<lumencore::MaterialBasic>();
    else
        WorldObject::foggyMaterial = make<lumencore::MaterialBasicAlpha>();

    Logger::warn("DEVICE MODEL: " + device.deviceModel() + ", profile: " + profile.name);
    Logger::warn("REPORTED MEMORY: " + std::to_string(device.totalRAM()));
}

}  // namespace fern
