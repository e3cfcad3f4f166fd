/*
 * Lays out a wide card with a pennant on the left, the pack's contents in the middle and the price
 * on the right. The card alone listens for taps, and the groups on top of it switch the mouse off
 * to let them through. The contents are read from the `first_buy` parameter, while the price label
 * and the tap callback come from the caller.
 */
#include "shop/bank/FirstBuyBand.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

namespace {

constexpr int leftTapeText = 6197;
constexpr int rightTapeText = 6198;

constexpr char firstBuy[] = "first_buy";

// Whatever is neither gold nor heart gets the premium picture, unknown names included.
const char* pictureOf(const Value& resource) {
    return resource == "gold" ? "gold_1" : resource == "heart" ? "heart_pack_2" : "premium_3";
}

}  // namespace

FirstBuyBand::FirstBuyBand(double width, std::string_view priceLabel, const Callback<>& tapped) {
    constexpr double height = 68, priceWidth = 130;
    containerId = firstBuy;
    const Rectangle area{-width / 2, -height / 2, width, height};
    addStretched(*this, "card_gold", area)->addListener("touchTap", unowned([tapped] { tapped(); }));
    addPennant(area.x);
    addContents({area.x + 150, area.y, width - priceWidth - 170, height});

    const Ref<GUIContainer> price = addGroup({area.right() - 10 - priceWidth / 2, 0});
    price->setMouseEnabled(false);
    addStretched(*price, "button_mobile_green_ipad", {-priceWidth / 2, -26, priceWidth, 54});
    price->addForeignText("button_mobile_green_ipad", {8 - priceWidth / 2, -20, priceWidth - 16, 38}, priceLabel,
                          {.vAlign = IText::MIDDLE, .multiline = false});
}

void FirstBuyBand::addPennant(double left) {
    const Ref<GUIContainer> pennant = addGroup({left + 72, 0});
    pennant->setMouseEnabled(false);
    pennant->addImage("pennant", {0, 0, 0.82, 0.92});
    pennant->addText("sign_small", {-64, -26, 122, 28}, G::cnt->getLockit(leftTapeText),
                     {.vAlign = IText::MIDDLE, .multiline = false});
    pennant->addText("sign_small", {-64, 0, 122, 26}, G::cnt->getLockit(rightTapeText),
                     {.vAlign = IText::MIDDLE, .multiline = false});
}

void FirstBuyBand::addContents(const Rectangle& area) {
    const TextOptions inLine{.hAlign = IText::LEFT, .vAlign = IText::MIDDLE, .multiline = false};
    const Ref<GUIContainer> line = addGroup();
    line->setMouseEnabled(false);

    constexpr double pictureSize = 54, apart = 34;
    double x = 0;
    const Value contents = G::cnt->getParameter(firstBuy);
    for (const Value& pair : contents.items()) {
        // `x` is both the pen position and the sign of a first item: it is 0 just before the first
        // pair, so no plus is drawn there.
        if (x > 0) {
            line->addText("ink", {x + apart / 2 - 10, -17, 30, 32}, "+", inLine);
            x += apart + 6;
        }
        line->add(GUIAssets::getImage(pictureOf(pair[0])), {x + pictureSize / 2, 0, pictureSize / 146});
        x += pictureSize + 6;
        x += line->addText("ink", {x, -17, 111, 32}, pair[1].toText(), inLine)->getProperTextWidth();
    }
    // A line that is too long shrinks, a short one keeps its size and is centred. With 400 of
    // room, a line of 500 gets scale 0.8 and offset 0; a line of 300 keeps scale 1 and starts 50
    // in.
    line->setScale(std::min(1.0, area.width / x));
    line->setX(area.x + (area.width - x * line->scaleX()) / 2);
}

}  // namespace fern
