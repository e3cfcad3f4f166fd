#include "gui/widgets/GUITextField.h"

#include <algorithm>
#include <vector>

#include "core/G.h"
#include "core/log/Logger.h"
#include "gui/TextUtil.h"
#include "lumencore/Device.h"
#include "lumencore/text/FontManager.h"
#include "media/FontAtlasManager.h"
#include "platform/base/Utf.h"
#include "platform/stage/Stage.h"

namespace fern {

using lumencore::Text;

namespace {

std::vector<GUITextField*>& everyField() {
    static std::vector<GUITextField*> fields;
    return fields;
}

Ref<lumencore::Font> findFont(const std::string& name) {
    try {
        return G::device->fontMgr->getFont(name);
    } catch (const Error& error) {
        Logger::error(error.what());
        return G::device->fontMgr->debugFont();
    }
}

// Small letters need soft edges.
double smoothingOf(const std::string& font, double size) {
    const int screen = G::stage->fullScreenWidth();
    const double smoothing = screen < 1024 ? screen * 0.009 / size : 5.12 / size;
    return font.find("avenir") != font.npos ? smoothing : smoothing / 2;
}

std::string unescaped(std::string_view text) { return replaceAll(replaceAll(text, "\\n", "\n"), "\\\"", "\""); }

}  // namespace

GUITextField::GUITextField(std::string_view style, double width, double height, std::string_view text)
    : material_(make<lumencore::MaterialDistanceFieldOutline>()), textFront_(make<Text>(material_)) {
    everyField().push_back(this);
    node->touchEnabled = false;
    node->addRenderable(textFront_);
    textFront_->wordWrap = true;
    textFront_->setDownscaleToLimits(true);
    textFront_->setWidthLimit(width);
    textFront_->setHeightLimit(height);
    setHAlign(Text::CENTER);
    setStyle(style);
    if (!text.empty()) setText(text);
}

GUITextField::~GUITextField() { std::erase(everyField(), this); }

void GUITextField::setText(std::string_view text) { textFront_->setText(unescaped(text)); }

void GUITextField::setStyle(std::string_view name) {
    styleName_ = name;
    const TextStyle& style = TextUtil::getTextStyle(name);
    const std::string font = G::fontAtlasMgr->getFontName(style.font);

    material_->setColor(style.color);
    material_->setSmoothing(smoothingOf(font, style.size));
    material_->setOutlineWidth(style.filters.empty() ? -1 : 0.2);
    if (!style.filters.empty()) material_->setOutlineColor(style.filters.front().color);
    textFront_->setFontSize(style.size);
    textFront_->setFont(findFont(font));
}

void GUITextField::revalidateAll() {
    for (GUITextField* field : everyField()) field->setStyle(field->styleName_);
}

}  // namespace fern
