#include "gui/widgets/IText.h"

#include <algorithm>

#include "core/G.h"
#include "gui/widgets/GUITextField.h"
#include "gui/widgets/GUIUnicodeTextField.h"
#include "gui/widgets/TextMarkup.h"
#include "media/FontAtlasManager.h"
#include "platform/base/Utf.h"

namespace fern {

Ref<IText> IText::create(std::string_view style, double width, double height, std::string_view text,
                         const TextParameters& parameters) {
    // A name that looks like a marker or an escape stays as it is in the system's font.
    const bool looksMarked = std::ranges::any_of(parameters, [](const Value& parameter) {
        const std::string_view name = parameter.text();
        return name.find("%i{") != name.npos || name.find('\\') != name.npos;
    });
    if (looksMarked || G::fontAtlasMgr->containsUnsupportedCharacter(TextMarkup::fillParameters(text, parameters)))
        return make<GUIUnicodeTextField>(style, width, height, text, parameters);
    return make<GUITextField>(style, width, height, text, parameters);
}

void IText::setTextBehaviour(std::string_view justify) {
    setHAlign(justify == "center" ? CENTER : justify == "right" ? RIGHT : LEFT);
}

// Titles are in capitals.
std::string IText::inCaseOfStyle(std::string text) const {
    return styleName_.find("viniette") != styleName_.npos ? toUpper(text) : text;
}

}  // namespace fern
