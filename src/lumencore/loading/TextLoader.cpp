/*
 * Reads a file as text, at once or in the background, and parses it as JSON on request.
 */
#include "lumencore/loading/TextLoader.h"

#include "lumencore/loading/NativeLoaders.h"
#include "platform/io/Formats.h"

namespace fern::lumencore {

Value TextLoader::getJSON() const { return readJson(text_); }

bool TextLoader::readNow(NativeLoaders& files) {
    text_ = files.loadTextSync(url());
    return true;
}

void TextLoader::readLater(NativeLoaders& files) { files.loadText(url()); }

// Taking the text also removes it from `NativeLoaders`.
void TextLoader::takeResult(NativeLoaders& files) { text_ = files.getTextData(url()); }

}  // namespace fern::lumencore
