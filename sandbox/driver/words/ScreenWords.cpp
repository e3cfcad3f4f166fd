/*
 * Tells a script which screen of the startup is up, from the splash to the village.
 */
#include "core/G.h"
#include "lumencore/clips/Clip.h"
#include "media/Layers.h"
#include "sandbox/driver/Words.h"
#include "startup/Main.h"
#include "startup/MobileLoader.h"

namespace fern::sandbox {

namespace {

bool isComicPlaying() {
    // The checks build on each other: layers, then a first child, then a clip, which is null when
    // the renderable is of another type.
    if (!G::layers || G::layers->introLayer->numChildren() == 0) return false;
    const auto clip = refCast<lumencore::Clip>(G::layers->introLayer->getChild(0)->getRenderable(0));
    return clip && clip->animationData();
}

}  // namespace

// "splash" requires that the loader is not shown and "loading" that it is, so the two exclude each
// other.
extern const Words screenWords = {
    .states =
        {
            {"splash", [](Playground&,
                          std::string_view) { return G::main && !G::hasBeenInitialized && !MobileLoader::isShown(); }},
            {"comic", [](Playground&, std::string_view) { return isComicPlaying(); }},
            {"loading", [](Playground&, std::string_view) { return MobileLoader::isShown(); }},
            {"village",
             [](Playground&, std::string_view) { return Main::gameStarted && G::main->isLoadingBarCompleted; }},
        },
};

}  // namespace fern::sandbox
