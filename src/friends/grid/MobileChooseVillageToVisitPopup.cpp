/*
 * Lays out a list of players as cards on swiped pages and fits the cards to the screen. Once the
 * window is created, the subclass is asked for its players; they are sorted, and then either the
 * subclass's empty layout or the grid is built. The subclass also makes each card, so this code
 * deals with sizes and places and not with what a tap does. Places are measured from the middle of
 * the window.
 */
#include "friends/grid/MobileChooseVillageToVisitPopup.h"

#include <algorithm>

#include "core/G.h"
#include "gui/lists/GUISwipedGridContainer.h"
#include "gui/lists/PaginationDots.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/Speech.h"
#include "social/VisitManager.h"

namespace fern {

namespace {

constexpr int rows = 2;
constexpr int gap = 16;
constexpr int columnPitch = MobileVillageSlot::width + gap, rowPitch = MobileVillageSlot::height + gap;
constexpr double wideScreen = 1250;
constexpr double roomForCards = 578;  // from the title bar down; with dots a little less
constexpr double dotsHeight = 26;
constexpr double roomForNeighbours = 170;

}  // namespace

void MobileChooseVillageToVisitPopup::created() {
    MobilePopupWindow::created();
    Friends::List players = getFriends();
    // A stable sort keeps the order of `getFriends` among players whom the comparator holds equal.
    std::ranges::stable_sort(players, FriendData::levelComparator);
    players.empty() ? setupNoFriendsLayout() : addGrid(players);
    center();
}

void MobileChooseVillageToVisitPopup::addGrid(const Friends::List& players) {
    const int count = int(players.size());
    // Three columns need both a wide screen and more than four players: four still fit on one page
    // of two by two, where the cards can be bigger.
    const int columns = getEffectivePopupWidth() > wideScreen && count > 4 ? 3 : 2;
    // With two columns, two players use one row and three use both.
    const int usedColumns = std::min(columns, count), usedRows = count > columns ? rows : 1;
    const double height = roomForCards - (count > rows * columns ? dotsHeight : 0);
    // The tighter direction decides. A pitch includes the gap after a card, so one gap is taken
    // off at the end: two rows need 2 * 300 - 16 = 584, and 578 of room gives a scale of about
    // 0.99.
    const double scale = std::min((getEffectivePopupWidth() - 4 * gap) / (columns * columnPitch - gap),
                                  height / (rows * rowPitch - gap));
    const double middle = contentTop - 4 + (usedRows == 1 ? scale * rowPitch / 2 : height / 2);
    // Half widths. With four players on a width of 1400 the grid reaches to about 483 of 700,
    // which leaves 217 at each side, enough for the neighbours, who then stand in the middle of
    // that strip, near 591.
    const double edge = getEffectivePopupWidth() / 2, gridEdge = scale * columnPitch * usedColumns / 2;
    if (usedRows == 1)
        addNeighbours(150, 1.3);
    else if (edge - gridEdge > roomForNeighbours)
        addNeighbours((edge + gridEdge) / 2, 0.74);
    // The place is the middle of the first card, hence one pitch less than there are columns and
    // rows: a single card stands at x = 0, two at scale 1 start at -244.
    const auto grid =
        add(make<GUISwipedGridContainer>(rows, columns, columnPitch, rowPitch),
            {-scale * columnPitch * (usedColumns - 1) / 2, middle - scale * rowPitch * (usedRows - 1) / 2, scale});
    for (const Ref<FriendData>& player : players) grid->addSlot(createSlot(player));
    PaginationDots::addBelow(*this, *grid, 358);
}

// They stand where the grid leaves room: below a single row, or on both sides.
void MobileChooseVillageToVisitPopup::addNeighbours(double apart, double scale) {
    addMeadow(*this, 180);
    addImage("invite_suggested", {-apart, 200, scale});
    addImage("invite_network", {apart, 200 + 12 * scale, scale});
}

void MobileChooseVillageToVisitPopup::addTutorPage(std::string_view words) {
    addLandscape(*this, getPage(*this), {.picture = "view_sky"});
    addImage("grass_shadow_ipad", {-270, 300});
    addImage("tutor_quest_happy", {-270, 260, 1.2});
    addSpeech(*this, {-130, -110, 540, 150}, -34, Tail::left);
    addText("ink", {-100, -100, 480, 130}, words, {.vAlign = IText::MIDDLE});
}

void MobileChooseVillageToVisitPopup::handleClose() {
    // The visit manager holds this callback, so it would stay set after the window if it were not
    // cleared here.
    G::visitMgr->friendVisitedCallback = nullptr;
    MobilePopupWindow::handleClose();
}

}  // namespace fern
