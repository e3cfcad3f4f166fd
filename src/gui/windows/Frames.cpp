/*
 * Builds the common parts of windows: backdrops, title bars, boards, close buttons and the tutor.
 * Most are laid out from the middle of the screen, with x running from minus half the width to
 * plus half. Backdrops, bars and boards all go through `addStretched`, which scales a picture to
 * an exact rectangle. The parts are added from back to front, so a backdrop has to come before
 * what stands on it.
 */
#include "gui/windows/Frames.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"

namespace fern {

namespace {

constexpr int closeHintText = 3564;

constexpr double barMiddle = -282;  // just below the top bar of counters
constexpr double barHeight = 80;
constexpr double overlap = 2;  // beyond the screen, because places are whole numbers
constexpr double pageTop = -224, pageBottom = 360;
constexpr double boardMargin = 22, boardBottom = 370, boardEdge = 26;
constexpr double bandWidth = 1800;  // at which they are drawn: enough for nearly every screen

}  // namespace

Ref<GUIImage> addBand(MobilePopupWindow& window, std::string_view picture, double top, double bottom) {
    // A window 2000 wide gets a band of 2004, from -1002 to 1002; narrower ones share the fixed
    // width.
    const double width = std::max(bandWidth, window.getEffectivePopupWidth() + 2 * overlap);
    return addStretched(*window.addScreenGroup(), picture, {-width / 2, top, width, bottom - top});
}

Ref<GUIImage> addStretched(GUIContainer& parent, std::string_view picture, const Rectangle& area) {
    const Ref<GUIImage> image = parent.addImage(picture);
    const auto own = image->localBounds();
    // A picture without a size cannot be stretched, so it is returned unscaled and unplaced.
    if (!own || own->width <= 0 || own->height <= 0) return image;
    const double across = area.width / own->width, down = area.height / own->height;
    image->setScaleX(across);
    image->setScaleY(down);
    // Makes up for an origin that is not the picture's corner. Bounds that begin at -50 and are
    // 100 wide, stretched to 200 from x = 0, give a scale of 2 and a position of 100.
    image->setPosition(area.x - own->x * across, area.y - own->y * down);
    return image;
}

TitleParts addBoardFrame(MobilePopupWindow& window, const TitleBar& bar) {
    addBackdrop(window);
    return addTitleBar(window, bar);
}

void addBackdrop(MobilePopupWindow& window, std::string_view picture) {
    const Rectangle screen = window.getScreenArea();
    addBand(window, picture, screen.y - overlap, screen.bottom() + overlap);
}

TitleParts addTitleBar(MobilePopupWindow& window, const TitleBar& bar) {
    // A number is the id of a text to look up; anything else is the title itself.
    const std::string title = bar.title.isNumber() ? G::cnt->getLockit(bar.title) : bar.title.toText();
    addBand(window, "upper_bar_ipad", barMiddle - barHeight / 2 - overlap, barMiddle + barHeight / 2);

    TitleParts parts;
    parts.title = addTitlePlate(*window.addScreenGroup(), barMiddle - 4, title);
    if (bar.closeButton) parts.closeButton = addCloseButton(window);
    return parts;
}

Ref<GUIXButton> addCloseButton(MobilePopupWindow& window) {
    const auto button = make<GUIXButton>("mobile", bind(&window, &MobilePopupWindow::handleClose));
    return window.addScreenGroup()->add(button, {window.getEffectivePopupWidth() / 2 - 60, barMiddle - 4});
}

Rectangle getPage(const MobilePopupWindow& window) {
    const double width = window.getEffectivePopupWidth(), margin = pageMargin(width);
    // A window 1000 wide has margins of 32, so its page begins at -468 and is 936 wide.
    return {margin - width / 2, pageTop, width - 2 * margin, pageBottom - pageTop};
}

double pageMargin(double windowWidth) {
    constexpr double wideScreen = 1200;
    return windowWidth > wideScreen ? 48 : 32;
}

Rectangle addTabBoard(MobilePopupWindow& window) {
    const Rectangle screen = window.getScreenArea();
    addBand(window, "bg_wood_small_ipad", screen.y - overlap, screen.bottom() + overlap);
    const double width = screen.width - 2 * boardMargin;
    // The 6 by which the board starts above `tabFoot` is added to its height again, so its foot
    // stays at `boardBottom`.
    const Rectangle board{-width / 2, tabFoot - 6, width, boardBottom - tabFoot + 6};
    addStretched(*window.addScreenGroup(), "board", board);
    // What is returned is the area inside the edge of the board, not the board itself.
    return {board.x + boardEdge, board.y + boardEdge, width - 2 * boardEdge, board.height - 2 * boardEdge};
}

// Starts from the same margin as the board of `addTabBoard`, and 14 further in.
double tabsLeft(const MobilePopupWindow& window) { return window.getScreenArea().x + boardMargin + 14; }

// The button is made for the title bar and then moved to the height of the tabs; its x stays.
void addTabCloseButton(MobilePopupWindow& window) { addCloseButton(window)->setY(tabMiddle); }

Ref<GUITextField> addTitlePlate(GUIContainer& window, double middle, std::string_view title) {
    window.addImage("window_title_ipad", {0, middle, 1.61, 1.54});
    // The box is 44 high and starts 22 above `middle`, which puts the title on the centre of its
    // plate.
    return window.addText("viniette", {-258, middle - 22, 516, 44}, title, {.vAlign = IText::MIDDLE});
}

void addCloseHint(GUIContainer& window, double top) {
    window.addText("sign_small", {-250, top, 500, 34}, G::cnt->getLockit(closeHintText), {.vAlign = IText::MIDDLE});
}

void addTutorFace(GUIContainer& window, TutorMood mood, const GUIContainer::Place& place) {
    // Indexed by the number of the mood, so the order has to follow `TutorMood`, and a new mood
    // needs a picture here.
    constexpr const char* portraits[] = {"tutor_happy_portrait", "tutor_sad_ipad", "tutor_sad_wheat"};
    const Ref<GUIContainer> face = window.addGroup(place);
    face->addImage("tutor_circle_ipad", {0, 0, 1.28});
    face->addImage(portraits[int(mood)], {-2, 13});
}

// The face stands on the left, and the cloud for the words on the right.
void addTutor(GUIContainer& window, TutorMood mood) {
    addTutorFace(window, mood, {-268, 86});
    window.addImage("comic_cloud_ipad", {150, 85});
}

}  // namespace fern
