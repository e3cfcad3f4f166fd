/*
 * Wraps a text element and lays icon graphics over the gaps it leaves. Each time the element
 * reports a shown text, the old icons are taken off and new ones placed from its list.
 */
#include "gui/display/VekTextFieldNew.h"

#include "core/G.h"
#include "gui/display/DisplayUtil.h"
#include "gui/TextUtil.h"
#include "media/AssetManager.h"

namespace fern {

namespace {
constexpr int iconPriority = 10;
constexpr std::string_view tickIcon = "currenct_thick_green";
constexpr double tickScale = 2.5;
}  // namespace

VekTextFieldNew::VekTextFieldNew(std::string_view style, double width, double height, std::string_view text,
                                 const std::vector<Value>& parameters)
    : label(make<VekTextFieldElement>(style, width, height)) {
    label->updated.add(bind(this, &VekTextFieldNew::placeIcons), iconPriority);
    addChild(label);
    mouseEnabled = mouseChildren = false;
    // The label is not on the stage yet, so this text waits in it, and its icons come when it is
    // shown.
    setText(text, parameters);
}

void VekTextFieldNew::setTextBehaviour(platform::TextAlign align) {
    platform::TextFormat format = label->format();
    format.align = align;
    label->setFormat(format);
}

// The label's own `style` stays, and updateDimensions() formats by that one again.
void VekTextFieldNew::setStyle(std::string_view style) { TextUtil::formatTextField(*label, style); }

void VekTextFieldNew::placeIcons() {
    for (const auto& icon : std::exchange(graphicsList_, {})) icon->removeFromParent();
    for (const VekTextFieldElement::Icon& icon : label->icons()) {
        // The tick has a fixed scale; other icons are scaled by the height of the line.
        const double scale = icon.id == tickIcon ? tickScale : label->lineHeight() / AssetManager::ICON_DIMENSION;
        // The gap is three spaces, so the one after its start is the middle: a gap at 5 covers 5
        // to 7, centred on 6.
        const Point middle = label->characterBounds(icon.index + 1).center();
        graphicsList_.push_back(G::assetMgr->getIcon(icon.id, scale));
        DisplayUtil::addTo(*this, graphicsList_.back(), middle.x, middle.y);
    }
}

void VekTextFieldNew::destroy() {
    // A label that is still held elsewhere must not call placeIcons() any more.
    label->updated.removeAll();
    removeChildren();
    VekSprite::destroy();
}

}  // namespace fern
