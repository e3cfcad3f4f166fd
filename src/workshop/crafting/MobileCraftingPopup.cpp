/*
 * Shows the recipes of one workshop as cards in a scrolling list beside the workshop's picture.
 * The constructor reads the building, addList() fits the card size to the page and groups the ids
 * into columns, and addWorkshop() gets the room left over. craft_ is handed on to the columns,
 * their cards and openRecipe().
 */
#include "workshop/crafting/MobileCraftingPopup.h"

#include <algorithm>
#include <cmath>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/lists/ListDrag.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/Landscape.h"
#include "gui/windows/MobilePopupManager.h"
#include "shop/MapPicture.h"
#include "workshop/crafting/RecipeSlot.h"

namespace fern {

namespace {

constexpr double gap = 15;
constexpr std::size_t cardsPerColumn = 2;
constexpr double viewWidth = 386, viewBesideColumns = 326;
// Columns that would come out narrower than 470 are not squeezed in; the list scrolls instead.
constexpr double widestCard = 620, narrowestCard = 470;
constexpr double peep = 60;  // of the next column, so that it is found

// It has cards only while it is near the view.
class LineSlot : public GUIContainer, public IScrollableItem {
public:
    LineSlot(Point cardSize, CraftCallback craft) : cardSize_(cardSize), craft_(std::move(craft)) {}

    std::vector<Value> recipeIds;

    void show() override {
        // numChildren() grows with each add, which puts the cards one below the other: at a height
        // of 290 their centres lie at 145 and 450. A second show() without hide() between would go
        // on below these.
        for (const Value& id : recipeIds)
            add(make<RecipeSlot>(id, cardSize_, craft_), {0, cardSize_.y / 2 + (cardSize_.y + gap) * numChildren()});
    }
    void hide() override { removeAllChildren(true); }

private:
    const Point cardSize_;
    const CraftCallback craft_;
};

}  // namespace

Ref<MobilePopupWindow> MobileCraftingPopup::create(const Value& arguments) {
    return make<MobileCraftingPopup>(arguments[0].text(), callbackOf<std::string>(arguments[1]), arguments[2].text());
}

MobileCraftingPopup::MobileCraftingPopup(std::string_view buildingId, CraftCallback craft,
                                         std::string_view openAtRecipe)
    : craft_(std::move(craft)) {
    const Value building = G::cnt->getData(Tables::BUILDINGS, buildingId);
    addBackdrop(*this);
    addList(G::cnt->getData(Tables::CRAFTING_BUILDING, buildingId)["recipes"], building);
    addTitleBar(*this, {.title = G::cnt->getLockit(building["name_text_id"])});
    center();

    listeners.on(showed, bind(this, &MobileCraftingPopup::showHeartsHud));
    // Waits until the window has come in. The id is copied because the view may not last that
    // long.
    if (!openAtRecipe.empty())
        listeners.on(animatedIn, bind(this, &MobileCraftingPopup::openRecipe, std::string(openAtRecipe)));
}

MobileCraftingPopup::~MobileCraftingPopup() = default;

// The columns scroll beneath the picture of the workshop.
void MobileCraftingPopup::addList(const Value& recipeIds, const Value& building) {
    const Rectangle page = getPage(*this);
    const bool isLong = recipeIds.size() > cardsPerColumn;
    const double rows = double(std::clamp<std::size_t>(recipeIds.size(), 1, cardsPerColumn));
    const double columns = std::ceil(double(recipeIds.size()) / cardsPerColumn);
    const double view = isLong ? viewBesideColumns : viewWidth, room = page.width - view - gap;
    // On a page 1000 wide five recipes need three columns: room is 1000 - 326 - 15 = 659 and whole
    // about 210, too narrow, so the card takes 659 - 60 = 599. On a page 1400 wide four recipes
    // need two columns; whole is 522 and both fit. An empty list still counts as one row and one
    // column, which keeps the divisors from zero.
    const double whole = (room + gap) / std::max(columns, 1.0) - gap;  // the card's width when all columns are in view
    const Point card{std::min(whole < narrowestCard ? room - peep : whole, widestCard),
                     (page.height - gap * (rows - 1)) / rows};
    // A single column sits at the right edge, so what the limit of 620 cuts off goes to the
    // picture.
    const double left = isLong ? page.x + view + gap : page.right() - card.x;

    const Ref<GUIScrollView> list = add(make<GUIScrollView>(), {left + card.x / 2, page.y});
    list->initialize({card.x + gap, 0}, 1);
    drag_ = make<ListDrag>(list);
    for (std::size_t first = 0; first < recipeIds.size(); first += cardsPerColumn) {
        const auto column = make<LineSlot>(card, craft_);
        for (std::size_t i = first; i < std::min(first + cardsPerColumn, recipeIds.size()); ++i)
            column->recipeIds.push_back(recipeIds[i]);
        list->addScrollableItem(column);
    }
    // Added after the list, hence drawn over it.
    addWorkshop({page.x, page.y, left - gap - page.x, page.height}, building);
}

void MobileCraftingPopup::addWorkshop(const Rectangle& area, const Value& building) {
    const Rectangle screen = getScreenArea().grown(2);
    addStretched(*this, "window_bg_ipad", {screen.x, screen.y, area.right() + gap / 2 - screen.x, screen.height});
    addLandscape(*this, area, {.variety = 2});
    add(make<MapPicture>(Tables::BUILDINGS, building,
                         Rectangle{area.x + 14, area.y + 175, area.width - 28, area.height - 200}, true));
}

void MobileCraftingPopup::openRecipe(const std::string& id) {
    RecipeSlot::openRecipe(G::cnt->getData(Tables::CRAFTING_RECIPE, id), craft_);
}

// A close that comes while the window lacks attention is dropped, not put off.
void MobileCraftingPopup::handleClose() {
    if (hasAttention()) MobilePopupWindow::handleClose();
}

void MobileCraftingPopup::dispose() {
    // Let go first, since it was made for the list that goes with the window.
    drag_ = nullptr;
    MobilePopupWindow::dispose();
}

}  // namespace fern
