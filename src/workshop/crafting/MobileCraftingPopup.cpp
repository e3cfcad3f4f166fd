#include "workshop/crafting/MobileCraftingPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/lists/ListDrag.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "workshop/crafting/RecipeSlot.h"

namespace fern {

namespace {

constexpr int columnPitch = 300;
constexpr int rowPitch = 296;
constexpr int firstRow = -82;
constexpr std::size_t cardsPerColumn = 2;

// It has cards only while it is near the view.
class LineSlot : public GUIContainer, public IScrollableItem {
public:
    explicit LineSlot(CraftCallback craft) : craft_(std::move(craft)) {}

    std::vector<Value> recipeIds;

    void show() override {
        for (const Value& id : recipeIds) {
            const int y = firstRow + rowPitch * numChildren();
            add(make<RecipeSlot>(id, craft_), {0, y});
        }
    }
    void hide() override { removeAllChildren(true); }

private:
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
    addBoardFrame(*this, {.title = G::cnt->getLockit(building["name_text_id"]),
                          .picture = "bg_blue_ipad",
                          .skyline = "village_brown",
                          .bar = "upper_bar_2_ipad"});
    addList(G::cnt->getData(Tables::CRAFTING_BUILDING, buildingId)["recipes"]);
    center();

    listeners.on(showed, bind(this, &MobileCraftingPopup::showHeartsHud));
    if (!openAtRecipe.empty())
        listeners.on(animatedIn, bind(this, &MobileCraftingPopup::openRecipe, std::string(openAtRecipe)));
}

MobileCraftingPopup::~MobileCraftingPopup() = default;

void MobileCraftingPopup::addList(const Value& recipeIds) {
    const Rectangle screen = getScreenArea();
    const std::size_t columns = (recipeIds.size() + cardsPerColumn - 1) / cardsPerColumn;
    const double left = std::max(screen.x + 24, -columnPitch * double(columns) / 2);  // a few stand in the middle
    const Ref<GUIScrollView> list = add(make<GUIScrollView>(), {left + columnPitch / 2, 0});
    list->initialize({columnPitch, 0}, int(screen.width / columnPitch));
    drag_ = make<ListDrag>(list);

    for (std::size_t first = 0; first < recipeIds.size(); first += cardsPerColumn) {
        const auto column = make<LineSlot>(craft_);
        for (std::size_t i = first; i < std::min(first + cardsPerColumn, recipeIds.size()); ++i)
            column->recipeIds.push_back(recipeIds[i]);
        list->addScrollableItem(column);
    }
}

void MobileCraftingPopup::openRecipe(const std::string& id) {
    RecipeSlot::openRecipe(G::cnt->getData(Tables::CRAFTING_RECIPE, id), craft_);
}

void MobileCraftingPopup::handleClose() {
    if (hasAttention()) MobilePopupWindow::handleClose();
}

void MobileCraftingPopup::dispose() {
    drag_ = nullptr;
    MobilePopupWindow::dispose();
}

}  // namespace fern
