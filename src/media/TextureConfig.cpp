/*
 * Chooses path, format and scale of popup sheets from the preset, the device flags and the file
 * map. The sheet's address is built from the same compression and scale answers that callers can
 * ask for, so they agree as long as the settings stay unchanged.
 */
#include "media/TextureConfig.h"

#include "platform/device/Device.h"

namespace fern {

using platform::Device;

bool TextureConfig::useCompressedPopupTexture(const std::string& sheet) {
    return readsBlocks && popupTextureFormats[sheet]["useCompressed"][preset_] == Value(true);
}

bool TextureConfig::usePreviewTexture(const std::string& sheet) {
    // Compressed previews that the GPU cannot read are refused outright; there is no fallback to
    // "jpgxr".
    if (usesCompressedPreviews && !readsBlocks) return false;
    return usePreviewTextures && popupTextureFormats[sheet]["usePreview"].isTrue();
}

double TextureConfig::getPopupTextureScale(const std::string& sheet) {
    const double reduction = popupTextureFormats[sheet]["scale"].toReal(1);
    // Under SCALED a reduction of 2 gives 0.5. Zero and negative values give 1, which also avoids
    // dividing by zero.
    return preset_ == TextureQuality::SCALED && reduction > 0 ? 1 / reduction : 1;
}

std::string TextureConfig::getPopupTextureURL(const std::string& sheet) {
    const std::string kind = useCompressedPopupTexture(sheet) ? "atf" : "jpgxr";
    // A compressed sheet with reduction 2 under SCALED comes from "scaled_atf/", one with
    // reduction 1 from "atf/".
    const std::string folder = getPopupTextureScale(sheet) == 1 ? kind : "scaled_" + kind;
    return POPUPS_PATH + folder + "/" + sheet + "." + kind;
}

std::string TextureConfig::getPopupPreviewTextureURL(const std::string& sheet) {
    // Does not look at `readsBlocks`, so ask `usePreviewTexture` first.
    const std::string kind = usesCompressedPreviews ? "atf" : "jpgxr";
    return POPUPS_PATH + kind + "/" + sheet + "." + kind;
}

bool TextureConfig::useCompressedPopupSmallTexture() {
    return readsBlocks && (preset_ == TextureQuality::SCALED || preset_ == TextureQuality::LOW) &&
           Device::instance().facts.operatingSystem.find("iPhone") != std::string::npos;
}

std::string TextureConfig::getPopupSmallTextureURL(const std::string& sheet) {
    return POPUPS_PATH +
           (useCompressedPopupSmallTexture() ? "atf_small/" + sheet + ".atf" : "png_small/" + sheet + ".png");
}

}  // namespace fern
