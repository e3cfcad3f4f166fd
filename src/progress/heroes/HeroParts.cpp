#include "progress/heroes/HeroParts.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "gui/PriceLabel.h"
#include "gui/widgets/Widgets.h"
#include "shop/shortages/ResourceParts.h"

namespace fern {

namespace {

constexpr int timeText = 50;
constexpr int costText = 135;

void addLine(GUIContainer& card, std::string_view label, std::string_view value, double top) {
    card.addText("hint", {-130, top, 100, 34}, label, {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    card.addText("hint_2", {-30, top, 160, 34}, value, {.hAlign = IText::RIGHT, .vAlign = IText::MIDDLE});
}

}  // namespace

void HeroParts::addHero(GUIContainer& window, std::string_view heroId, int side) {
    window.addImage("grass_ground_ipad", {410 * side, 340, 1.7 * side, 1.7});
    window.addImage("grass_stand", {372 * side, 282, -1.0 * side, 1});
    window.addImage(heroId, {372 * side, 252, -1.15 * side, 1.15});
}

void HeroParts::addJobPicture(GUIContainer& card, const Value& job, Point place) {
    ResourceParts::addPicture(card, "heroes_production/" + job["img"].toText(), place, 140);
}

void HeroParts::addPay(GUIContainer& card, const Value& job, Point place) {
    ResourceParts::addPicture(card, "resources/currency_gold", {place.x - 42, place.y}, 56);
    card.addText("amount_4", {place.x - 6, place.y - 24, 130, 48},
                 "x" + job["guaranteed_rewards"][0]["amount"].toText(),
                 {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
}

void HeroParts::addTimeAndCost(GUIContainer& card, const Value& job, double top) {
    addLine(card, G::cnt->getLockit(timeText), LockitUtil::getFormattedTimeText(job["time"].toInt()), top);
    addLine(card, G::cnt->getLockit(costText), priceLabel("food", job["cost"][0][1].toInt()), top + 40);
}

}  // namespace fern
