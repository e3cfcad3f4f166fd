/*
 * Gives tutorial pages their common frame and building blocks. The constructor fixes the page
 * area, draws backdrop and title bar and reports the step; derived constructors then place cards,
 * arrows and the button, all measured from that area.
 */
#include "progress/tutorial/TutorialExplainer.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "hud/MobileUIScale.h"
#include "publisher/OrboIntegration.h"

namespace fern {

namespace {

constexpr int okText = 159;
constexpr int firstNumberText = 4181;

constexpr double lastRow = 66, aboveLastRow = 18;
constexpr double gapAcross = 84, gapDown = 62;
constexpr double captionHeight = 52, padding = 14;

// There is no top bar above these pages.
Rectangle pageOf(const MobilePopupWindow& window) {
    // The top moves up by the panel's height and the page grows by as much, so its bottom edge
    // stays where it was.
    const Rectangle page = getPage(window);
    return {page.x, page.y - MobileUIScale::TOP_PANEL_HEIGHT, page.width,
            page.height + MobileUIScale::TOP_PANEL_HEIGHT};
}

}  // namespace

TutorialExplainer::TutorialExplainer(int titleText, std::string_view reportedStep)
    : MobilePopupWindow({.overTopPanel = true}), page_(pageOf(*this)) {
    keepCentered();
    addBackdrop(*this);
    const int firstOfBar = numChildren();
    addTitleBar(*this, {.title = titleText, .closeButton = false});
    // Only the children that the title bar has just added move up. The backdrop came before
    // firstOfBar and keeps its place.
    for (int i = firstOfBar; i < numChildren(); ++i) getChildAt(i)->setY(-MobileUIScale::TOP_PANEL_HEIGHT);
    if (!reportedStep.empty()) G::orboIntegration->report("ce_tutorial_step", {reportedStep});
}

Rectangle TutorialExplainer::wideCell(int row) const {
    // With a page 746 high, each row gets (746 - 66 - 18 - 62) / 2 = 300. Row 1 then starts at 362
    // and ends at 662, 18 above the last row.
    const double height = (page_.height - lastRow - aboveLastRow - gapDown) / 2;
    return {page_.x, page_.y + row * (height + gapDown), page_.width, height};
}

Rectangle TutorialExplainer::cell(int column, int row) const {
    const Rectangle both = wideCell(row);
    const double width = (both.width - gapAcross) / 2;
    return {both.x + column * (width + gapAcross), both.y, width, both.height};
}

void TutorialExplainer::addStage(int index, const Rectangle& card, const Stage& stage) {
    addStretched(*this, "card", card);
    // The caption starts 4 below the view and is 42 high, which leaves 6 of the 52 above the
    // card's edge.
    const Rectangle view{card.x + padding, card.y + padding, card.width - 2 * padding,
                         card.height - padding - captionHeight};
    addLandscape(*this, view, {.variety = index});
    const Ref<GUIImage> image = add(make<GUIImage>(), {view.center().x, view.center().y + 10, 1.25});
    GUIAssets::drawImage(*image, stage.picture, true);
    addText("ink", {view.x, view.bottom() + 4, view.width, captionHeight - 10}, G::cnt->getLockit(stage.caption),
            {.vAlign = IText::MIDDLE});
    addNumber(index, card);
}

// Small enough to leave the trees of a landscape alone.
void TutorialExplainer::addNumber(int index, const Rectangle& card) {
    const Point middle{card.x + 28, card.y + 28};
    addImage("tutorial_number", {middle.x, middle.y, 0.8});
    // The texts of the numbers have consecutive ids, so index 2 shows text 4183.
    addText("sign", {middle.x - 24, middle.y - 20, 48, 40}, G::cnt->getLockit(firstNumberText + index),
            {.vAlign = IText::MIDDLE});
}

void TutorialExplainer::addArrow(Point place, double degrees, std::string_view icon) {
    // 90 and 270 degrees count as upright, 0 and 180 as lying. Arrow and icon move apart across
    // the arrow's direction: an upright arrow goes 28 left and its icon 28 right, a lying one 30
    // down and its icon 30 up.
    const bool isUpright = int(degrees) % 180 != 0;
    const double aside = icon.empty() ? 0 : isUpright ? 28 : 30;
    addImage("tutorial_flow_arrow",
             {place.x - (isUpright ? aside : 0), place.y + (isUpright ? 0 : aside), 0.66, 0.66, degrees});
    if (icon.empty()) return;
    addImage(icon, {place.x + (isUpright ? aside : 0), place.y - (isUpright ? 0 : aside)})->setMaxSize(48, 48);
}

// The closing line and the button share the last row. Alone, the button stands in its middle.
void TutorialExplainer::addOkButton(int closingText) {
    constexpr double width = 264;
    const double top = page_.bottom() - lastRow;
    // Without a closing line the button spans -132 to 132, centred on x = 0.
    const double left = closingText != 0 ? page_.right() - width : -width / 2;
    if (closingText != 0)
        addText("ink", {page_.x, top, page_.width - width - 24, lastRow}, G::cnt->getLockit(closingText),
                {.vAlign = IText::MIDDLE});
    addButton("ok", "button_mobile_green_ipad", buttonPlace({left, top, width, lastRow}), G::cnt->getLockit(okText),
              bind(this, &TutorialExplainer::handleClose));
}

}  // namespace fern
