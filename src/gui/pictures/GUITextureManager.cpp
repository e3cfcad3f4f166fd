/*
 * Keeps two maps: picture names to their regions, and texture names to the textures on the GPU.
 * Loading the regions also starts the small copies of their sheets. After a lost context, reset
 * invalidates the textures and then reloads the small copies; the sheets come back when images ask
 * for them.
 */
#include "gui/pictures/GUITextureManager.h"

namespace fern {

namespace {

GUITextureManager::Graphics regionOf(const Value& record) {
    const Value &rect = record["rect"], &offset = record["offset"], &scale = record["scale"];
    // A scale that is not above 0 counts as 1.
    const auto factor = [](const Value& value) { return value.toReal() > 0 ? value.toReal() : 1; };
    return {record["name"].toText(),
            {rect["x"].toReal(), rect["y"].toReal(), rect["width"].toReal(), rect["height"].toReal()},
            {offset["x"].toReal(), offset["y"].toReal()},
            {factor(scale["x"]), factor(scale["y"])},
            record["corner"].toReal(),
            {record["cornerShare"]["x"].toReal(), record["cornerShare"]["y"].toReal()}};
}

}  // namespace

GUITextureManager::~GUITextureManager() { invalidateAll(); }

void GUITextureManager::loadRegionsMapFromAMF(const Value& map) {
    regions_.clear();
    for (const auto [fullName, record] : map.members()) {
        const Graphics& region = regions_[std::string(fullName)] = regionOf(record);
        // This runs for every picture, but a sheet that is known already is passed over.
        smallTextureMgr->loadSmallTexture(region.name);
    }
}

// The pointer holds until the regions are loaded anew.
const GUITextureManager::Graphics* GUITextureManager::getGraphicsByAssetName(std::string_view fullName) const {
    const auto found = regions_.find(fullName);
    return found != regions_.end() ? &found->second : nullptr;
}

Ref<GUITexture> GUITextureManager::getTexture(std::string_view name) const {
    const auto found = textures_.find(name);
    return found != textures_.end() ? found->second : nullptr;
}

void GUITextureManager::addTexture(const Ref<GUITexture>& texture) { textures_.try_emplace(texture->name, texture); }

void GUITextureManager::forget(const GUITexture& texture) {
    // A texture that came second under its name was never added, and must not push out the one
    // that was.
    if (getTexture(texture.name) == &texture) textures_.erase(texture.name);
}

void GUITextureManager::reset() {
    invalidateAll();
    smallTextureMgr->reload();
}

void GUITextureManager::invalidateAll() {
    smallTextureMgr->reset();
    // The map is moved out first, so that a call to forget or addTexture cannot change it during
    // the loop.
    for (const auto& [name, texture] : std::exchange(textures_, {})) texture->invalidate();
}

}  // namespace fern
