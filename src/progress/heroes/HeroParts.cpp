/*
 * Supplies the drawing pieces shared by the windows about heroes and their jobs: the hero in a
 * landscape, the picture of a job and its list of facts. The functions keep no state; each adds
 * children to the container it is given and fits them into the rectangle passed by the caller.
 */
#include "progress/heroes/HeroParts.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

namespace {

constexpr int timeText = 50;  // with markers for hours and minutes behind the label
constexpr int costText = 135;

constexpr double heroHeight = 350, belowSoles = 30;
constexpr double wideView = 400;  // which has room for trees beside the hero

// Cuts the text off before its first '%', leaving the label. If there is no '%', find returns npos
// and substr keeps the whole text.
std::string timeLabel() {
    const std::string text = G::cnt->getLockit(timeText);
    return text.substr(0, text.find('%'));
}

}  // namespace

// As large as the view allows, in front of the sky.
void HeroParts::addHero(GUIContainer& window, std::string_view heroId, const Rectangle& view, Look look) {
    // The hero grows with the view's height up to 1.25. A view 500 high gives 500 * 0.72 / 350,
    // about 1.03; the limit takes over from about 608.
    const double scale = std::min(1.25, view.height * 0.72 / heroHeight);
    addLandscape(window, view, {.picture = "view_sky", .treesAside = view.width > wideView ? 1 : 0});
    window.addImage("grass_shadow_ipad", {view.center().x + 6, view.bottom() - 62, 0.8});
    // The lift grows with the scale, so the soles stay 38 above the view's bottom at every size. A
    // negative horizontal scale mirrors the picture to look left.
    window.addImage(heroId,
                    {view.center().x, view.bottom() - 38 - belowSoles * scale, look == left ? -scale : scale, scale});
}

void HeroParts::addJobPicture(GUIContainer& card, const Value& job, const Rectangle& view) {
    constexpr int drawnSize = 110;
    // The shorter side decides, so the picture fits both ways. With a shorter side of 190 the
    // scale is 190 * 0.76 / 110, about 1.31.
    const double scale = std::min(1.8, std::min(view.width, view.height) * 0.76 / drawnSize);
    addStretched(card, "inset_green", view);
    ResourceParts::addPicture(card, "heroes_production/" + job["img"].toText(),
                              {view.center().x, view.center().y, scale}, drawnSize);
}

void HeroParts::addFacts(GUIContainer& card, const Value& job, const Rectangle& area, int payText) {
    constexpr double gap = 8, margin = 16;
    // Only the first guaranteed reward and the first cost entry are read, and that cost is
    // labelled as food.
    const std::pair<std::string, std::string> facts[] = {
        {G::cnt->getLockit(payText), "%i{currency_gold} x" + job["guaranteed_rewards"][0]["amount"].toText()},
        {timeLabel(), LockitUtil::getFormattedTimeText(job["time"].toInt())},
        {G::cnt->getLockit(costText), priceLabel("food", job["cost"][0][1].toInt())}};
    // Three rows have two gaps between them, so one gap is added before dividing and taken off
    // again afterwards. An area 236 high gives rows of about 73.3, which fill it exactly with the
    // gaps.
    const double height = (area.height + gap) / double(std::size(facts)) - gap;
    double y = area.y;
    for (const auto& [label, value] : facts) {
        const double half = (area.width - 2 * margin) / 2;
        addStretched(card, "inset", {area.x, y, area.width, height});
        card.addText("ink_small", {area.x + margin, y, half - 10, height}, label,
                     {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false});
        card.addText("ink", {area.x + margin + half - 10, y, half + 10, height}, value,
                     {.hAlign = IText::RIGHT, .vAlign = IText::MIDDLE, .multiline = false});
        y += height + gap;
    }
}

}  // namespace fern
