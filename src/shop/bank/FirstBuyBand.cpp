#include "shop/bank/FirstBuyBand.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"

namespace fern {

namespace {

constexpr int leftTapeText = 6197;
constexpr int rightTapeText = 6198;

constexpr char firstBuy[] = "first_buy";

const char* pictureOf(const Value& resource) {
    return resource == "gold" ? "gold_1" : resource == "heart" ? "heart_pack_2" : "premium_3";
}

}  // namespace

FirstBuyBand::FirstBuyBand(std::string_view priceLabel, const Callback<>& tapped) {
    containerId = firstBuy;
    addImage("premium_promo_gold")->addListener("touchTap", unowned([tapped] { tapped(); }));
    addContents(priceLabel);
    addTape(-1, leftTapeText);
    addTape(1, rightTapeText);
}

void FirstBuyBand::addContents(std::string_view priceLabel) {
    const TextOptions inLine{.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false};
    const Ref<GUIContainer> line = addGroup();
    line->setMouseEnabled(false);

    double x = 0;
    const Value contents = G::cnt->getParameter(firstBuy);
    for (const Value& pair : contents.items()) {
        const std::string amount = (x > 0 ? "+ " : "") + pair[1].toText();
        x += line->addText("hud_menu", {x, -16, 111, 32}, amount, inLine)->getProperTextWidth() + 5;
        line->add(GUIAssets::getImage(pictureOf(pair[0])), {x + 30, 0, 0.4});
        x += 70;
    }
    x += line->addForeignText("hud_menu", {x, -16, 146, 32}, "= " + std::string(priceLabel), inLine)
             ->getProperTextWidth();
    line->setX(-x / 2);
}

void FirstBuyBand::addTape(int side, int text) {
    const Ref<GUIContainer> tape = addGroup({side * 384, 0});
    tape->setMouseEnabled(false);
    tape->addImage("promo_tape", {0, 0, double(-side), 1});
    tape->addText("floating_text", {-92, -26, 184, 46}, G::cnt->getLockit(text),
                  {.vAlign = IText::MIDDLE, .multiline = false});
}

}  // namespace fern
