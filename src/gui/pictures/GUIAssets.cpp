/*
 * Finds the sheet of a picture by its full name and turns the wish for it into an ImageRequest. In
 * showFromSheet, a sheet that is there shows at once; otherwise the image gets the small blurred
 * copy, and its request goes to the SheetLoader, or into heldRequests while loading is postponed.
 * Web addresses go to the WebPictureLoader instead. Each image remembers its wish, from which
 * reloadAsset asks again after reset has dropped the held requests.
 */
#include "gui/pictures/GUIAssets.h"

#include <bit>

#include "core/G.h"
#include "core/log/Logger.h"
#include "core/PerGame.h"
#include "gui/pictures/GUITextureManager.h"
#include "gui/pictures/SheetLoader.h"
#include "gui/pictures/WebPictureLoader.h"
#include "gui/widgets/GUITextField.h"
#include "platform/base/Utf.h"
#include "social/PartnerManager.h"

namespace fern {

using platform::Bitmap;

namespace {

constexpr std::string_view imagesFolder = "images_mobile/";
constexpr std::string_view placeholderName = "images_mobile/popups/ChooseAvatar_close_ipad";

Ref<SheetLoader>& sheetLoader = perGame<Ref<SheetLoader>>();
Ref<WebPictureLoader>& webLoader = perGame<Ref<WebPictureLoader>>();
bool& isPostponing = perGame(false);
ImageRequests& heldRequests = perGame<ImageRequests>();

// Makes a loader when it is first needed.
template<class T>
T& made(Ref<T>& loader) {
    if (!loader) loader = make<T>();
    return *loader;
}

// "quests/bridge.png" becomes "images_mobile/quests/bridge", since the regions are looked up
// without a file ending.
std::string fullNameOf(std::string_view path) {
    return std::string(imagesFolder) + replaceAll(replaceAll(path, ".png", ""), ".jpg", "");
}

// Null for a picture that is in no sheet.
const std::string* sheetOf(std::string_view fullName) {
    const auto* region = G::guiTextureManager->getGraphicsByAssetName(fullName);
    return region ? &region->name : nullptr;
}

// Declared ahead, since it and showPlaceholder call each other.
void showFromSheet(GUIImage& image, const GUIImage::RestoreParams& wish);

void showPlaceholder(GUIImage& image, const GUIImage::RestoreParams& wish) {
    // Without any map, its loss has been reported.
    if (!G::guiTextureManager->hasRegions()) return wish.onComplete();
    const std::string note = "Missing asset " + wish.fullName;
    Logger::warn(note);
    G::handleContentError("missing_asset", {{"name", wish.fullName}});
    image.addText("condition_undone", {-150, 65, 300, 90}, note);
    // Without this check, a placeholder that is itself in no sheet would send the two functions
    // round in circles.
    if (!sheetOf(placeholderName)) return wish.onComplete();
    // The image's restoreParams now name the placeholder, so a later reload brings it back without
    // a second report.
    showFromSheet(image, {std::string(placeholderName), false, wish.onComplete});
}

void showFromSheet(GUIImage& image, const GUIImage::RestoreParams& wish) {
    const std::string* sheet = sheetOf(wish.fullName);
    if (!sheet) return showPlaceholder(image, wish);

    image.restoreParams = wish;
    // Otherwise reloadAsset would bring back a web picture that this one has replaced.
    image.webRestoreParams = {};
    const ImageRequest request(image, wish);
    if (SheetLoader::showIfThere(*sheet, request)) return;
    request.showRegion(G::guiTextureManager->smallTextureMgr->getSmallTexture(*sheet), GUISmallTextureManager::SCALE);
    if (isPostponing)
        heldRequests.push_back(request);
    else
        made(sheetLoader).load(*sheet, request);
}

// Its sides grow to powers of two.
Ref<GUITexture> textureOf(std::string_view name, Ref<Bitmap> bitmap) {
    const int width = int(std::bit_ceil(unsigned(bitmap->width())));
    const int height = int(std::bit_ceil(unsigned(bitmap->height())));
    const auto texture = make<GUITexture>(std::string(name));
    // Worked out before the padding replaces the bitmap. A bitmap of 100 by 60 lies in the top
    // left corner of 128 by 64 and fills 0.78125 by 0.9375 of it.
    texture->filled = {0, 0, double(bitmap->width()) / width, double(bitmap->height()) / height};
    if (width != bitmap->width() || height != bitmap->height()) {
        const auto padded = make<Bitmap>(width, height);
        padded->copy(*bitmap, 0, 0);
        bitmap = padded;
    }
    texture->setBitmapSource(bitmap);
    // Faces from the web fit lists, too. The first call takes software GPUs long: it is the blocker's, at the start.
    texture->resource()->texture()->makeSmallerCopies();
    return texture;
}

}  // namespace

Ref<GUIImage> GUIAssets::getAsset(std::string_view name) {
    const auto image = make<GUIImage>();
    loadAssetToRenderer(*image, name);
    return image;
}

Ref<GUIImage> GUIAssets::getImage(std::string_view name, std::string_view folder) {
    const auto image = make<GUIImage>();
    showFromSheet(*image, {fullNameOf(std::string(folder) + std::string(name))});
    return image;
}

Ref<GUIImage> GUIAssets::getIcon(std::string_view id) {
    if (id == "premium" || id == "currency_premium") return getAsset(G::partnerMgr->premiumIconId);
    return getAsset(id == "currency_mana" ? "currency_magic_wand" : id);
}

void GUIAssets::loadAssetToRenderer(GUIImage& image, std::string_view name, const Callback<>& onComplete) {
    showFromSheet(image, {std::string(imagesFolder).append("popups/").append(name), false, onComplete});
}

void GUIAssets::drawImage(GUIImage& image, std::string_view name, bool center, const Callback<>& onComplete) {
    if (!WebPictureLoader::isAddress(name)) return showFromSheet(image, {fullNameOf(name), center, onComplete});
    image.webRestoreParams = {std::string(name), center, onComplete};
    made(webLoader).load({image, image.webRestoreParams});
}

void GUIAssets::setImageBitmapData(std::string_view name, GUIImage& image, const Ref<Bitmap>& bitmap) {
    if (!G::device->isContextValid()) return;
    Ref<GUITexture> texture = G::guiTextureManager->getTexture(name);
    if (!texture) G::guiTextureManager->addTexture(texture = textureOf(name, bitmap));
    image.setTexture(texture, texture->filled);
    // If the image has not become a user, no removeUser would follow to dispose of the texture, so
    // it is checked here.
    texture->checkIfUsed();
}

// --- Loading

bool GUIAssets::postponeImageLoading() { return isPostponing; }

void GUIAssets::setPostponeImageLoading(bool postpone) {
    isPostponing = postpone;
    if (postpone) return;
    // The list is emptied before the loop, so that nothing a load sets off can change the list
    // being walked through.
    for (const ImageRequest& request : std::exchange(heldRequests, {}))
        if (const std::string* sheet = sheetOf(request.fullName())) made(sheetLoader).load(*sheet, request);
}

void GUIAssets::registerForLoadingCompleted(const Callback<>& callback) { made(sheetLoader).whenIdle(callback); }

// --- After a lost GPU context

// Every image asks again, with the callback that it still waits for.
void GUIAssets::reset() {
    // Held requests would otherwise load a second time, beside those that reloadAsset makes.
    heldRequests.clear();
    made(sheetLoader).reset();
    made(webLoader).reset();
}

// An image may have both a sheet picture and a web picture to restore. The sheet is asked for
// first, so that the web request gets the higher number and counts as the newer.
void GUIAssets::reloadAsset(GUIImage& image) {
    if (const std::string* sheet = sheetOf(image.restoreParams.fullName))
        made(sheetLoader).loadWithoutPreview(*sheet, {image, image.restoreParams});
    if (!image.webRestoreParams.fullName.empty()) made(webLoader).load({image, image.webRestoreParams});
}

}  // namespace fern
