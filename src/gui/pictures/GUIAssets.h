#pragma once

#include <string_view>

#include "gui/widgets/GUIImage.h"

namespace fern::platform {
class Bitmap;
}

namespace fern {

// Gives images their pictures: at once the blurred copy of the sheet, then perhaps a preview, then the sheet itself.
// A picture that is in no sheet is a content error, and shows as a marked placeholder.
//
// `onComplete` runs when the sharp picture shows, which may be before the call returns.
class GUIAssets {
public:
    static Ref<GUIImage> getAsset(std::string_view name);  // looks in the folder "popups/"
    static Ref<GUIImage> getImage(std::string_view name, std::string_view folder = "resources/");
    static Ref<GUIImage> getIcon(std::string_view id);

    // --- Into an image that is there

    static void loadAssetToRenderer(GUIImage& image, std::string_view name, const Callback<>& onComplete = {});
    // A path such as "quests/bridge.png", or an address on the web.
    static void drawImage(GUIImage& image, std::string_view name, bool center = false,
                          const Callback<>& onComplete = {});
    // Images that give the same name share the texture of the first, whose bitmap is used up.
    static void setImageBitmapData(std::string_view name, GUIImage& image, const Ref<platform::Bitmap>& bitmap);

    // --- Loading

    // While it is on, as when a window scales in, new images stay blurred.
    static bool postponeImageLoading();
    static void setPostponeImageLoading(bool postpone);
    // Once, when the sheets that are on their way have come or failed. At once when there are none.
    static void registerForLoadingCompleted(const Callback<>& callback);

    // --- After a lost GPU context

    static void reset();
    static void reloadAsset(GUIImage& image);
};

}  // namespace fern
