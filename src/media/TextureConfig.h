#pragma once

#include <string>

#include "core/PerGame.h"
#include "platform/base/Value.h"

namespace fern {

// How sharp the interface's sprite sheets are, by kind of device.
struct TextureQuality {
    static constexpr const char* HIGH = "HIGH";
    static constexpr const char* MEDIUM = "MEDIUM";
    static constexpr const char* SCALED = "SCALED";
    static constexpr const char* LOW = "LOW";
    static constexpr const char* DESKTOP = "DESKTOP";
};

// Decides which file of a sprite sheet this device loads, and at which scale it is drawn. Sheets go by their names.
class TextureConfig {
public:
    static inline const std::string POPUPS_PATH = "textures/popups_ios/";

    // The sheets' file map: for each one `useCompressed` by preset, `usePreview` and `scale`.
    inline static Value& popupTextureFormats = perGame<Value>();

    static void setTextureQualityPreset(const std::string& preset) { preset_ = preset; }
    inline static bool& usePreviewTextures = perGame(false);
    inline static bool& usesCompressedPreviews = perGame(false);
    // Whether the GPU reads compressed textures. Otherwise no sheet, preview or small copy is one.
    inline static bool& readsBlocks = perGame(true);

    static bool useCompressedPopupTexture(const std::string& sheet);
    static bool usePreviewTexture(const std::string& sheet);
    static double getPopupTextureScale(const std::string& sheet);

    static std::string getPopupTextureURL(const std::string& sheet);
    static std::string getPopupPreviewTextureURL(const std::string& sheet);

    // The copy of an eighth of the size that is shown until the sheet is there.
    static bool useCompressedPopupSmallTexture();
    static std::string getPopupSmallTextureURL(const std::string& sheet);

private:
    inline static std::string& preset_ = perGame<std::string>();
};

}  // namespace fern
