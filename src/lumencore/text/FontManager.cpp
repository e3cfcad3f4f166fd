/*
 * Serves fonts by name from a library of description paths. getFont() hands out a font at once and
 * queues a loader for it; onFileRead() fills the same object later, so a caller can hold it and
 * wait for its event. The debug font is made once and loaded again into the same object by each
 * init().
 */
#include "lumencore/text/FontManager.h"

#include "lumencore/Device.h"
#include "lumencore/loading/LoaderManager.h"
#include "lumencore/text/DebugFont.h"

namespace fern::lumencore {

void FontManager::init() {
    if (!debugFont_) debugFont_ = make<Font>(device_);
    loadDebugFont(device_, *debugFont_);
}

void FontManager::loadFontsConfigFromObject(const Value& library) {
    library_.clear();
    for (const auto& [name, files] : library.members())
        if (const Value& file = files[device_.deviceProfile]; !file.isNothing())
            library_[std::string(name)] = file.toText();
}

Ref<Font> FontManager::getFont(const std::string& name) {
    if (const auto found = fonts_.find(name); found != fonts_.end()) {
        // While the description is still being read the font has no atlas, and this does nothing.
        found->second->requestTexture();
        return found->second;
    }

    const auto url = library_.find(name);
    if (url == library_.end()) throw Error("No font config for name '" + name + "'.");

    // Entered before the file is read, so that a second request gets this font and queues no
    // second loader.
    const Ref<Font> font = fonts_[name] = make<Font>(device_);
    const std::string loaderName = url->second + "#" + name;  // two fonts may come from one file
    const Ref<Loader> loader = device_.loaderMgr->createTextLoader(
        loaderName, url->second, false, bind(this, &FontManager::onFileRead, loaderName, font));
    loader->outlivesContext = true;
    loader->queue();
    return font;
}

void FontManager::onFileRead(const std::string& loaderName, const Ref<Font>& font) {
    const Ref<TextLoader> loader = device_.loaderMgr->getTextLoader(loaderName);
    guarded([&] { font->fromObject(loader->getJSON()); });
    loader->unload();
}

}  // namespace fern::lumencore
