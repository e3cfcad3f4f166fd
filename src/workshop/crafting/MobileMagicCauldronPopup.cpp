/*
 * Shows the cauldron's potions as swiped pages beside a picture of the cauldron. The recipes are
 * sorted once at construction, and their index is shared by the pages, the row of buttons, the
 * marker and the floating picture. setupPages builds the grid and the row, and runs again when
 * unlocks change while a locked page exists. The grid's layoutUpdated signal leads to drawPotion,
 * which follows the current page, while enterFrame drives the bobbing of the picture.
 */
#include "workshop/crafting/MobileMagicCauldronPopup.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "buildings/production/Couldron.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/locks/UnlockManager.h"
#include "gui/lists/GUISwipedGridContainer.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "shop/shortages/ResourceParts.h"
#include "workshop/crafting/LockedRecipeSlot.h"
#include "workshop/crafting/MobileRecipeSlot.h"
#include "world/camera/Camera.h"

namespace fern {

namespace {

constexpr int titleText = 290;

constexpr double viewWidth = 400, gap = 15;
constexpr double potionPitch = 72;
constexpr int pagePitch = 1300;
constexpr int swipeThreshold = 100;
constexpr int potionHeight = -78;
constexpr int bobRange = 14;
constexpr int bobFrames = 200;

// Looks up each recipe id listed by the cauldron's building, so G::cauldron must be set. The sort
// is stable: recipes with equal positions keep the order of the building's list.
std::vector<Value> potionsInOrder() {
    const Value cauldron = G::cnt->getData(Tables::CRAFTING_BUILDING, G::cauldron->getOwner()->id);
    std::vector<Value> recipes;
    for (const Value& id : cauldron["recipes"].items()) recipes.push_back(G::cnt->getData(Tables::CRAFTING_RECIPE, id));
    std::ranges::stable_sort(recipes, {}, [](const Value& recipe) { return recipe["position"].toReal(); });
    return recipes;
}

// A recipe with an empty lock counts as open without Couldron being asked.
bool isLocked(const Value& recipe) {
    return recipe["lock"].size() > 0 && !Couldron::isRecipeAvailable(recipe["id"].text());
}

std::string pictureOf(const Value& recipe) { return "quests/" + recipe["img"].toText() + ".png"; }

}  // namespace

Ref<MobilePopupWindow> MobileMagicCauldronPopup::create(const Value& arguments) {
    return make<MobileMagicCauldronPopup>(callbackOf<std::string>(arguments[0]), arguments[1].text());
}

MobileMagicCauldronPopup::MobileMagicCauldronPopup(CraftCallback craft, std::string_view selectedRecipe)
    : craft_(std::move(craft)), recipes_(potionsInOrder()) {
    const auto selected =
        std::ranges::find_if(recipes_, [&](const Value& recipe) { return recipe["id"].text() == selectedRecipe; });

    const Rectangle page = getPage(*this);
    addBackdrop(*this);
    // The page gets what the cauldron's 400 and the gap of 15 leave over. An area 1200 wide gives
    // pages of 785, centred 392.5 from its right edge.
    pageWidth_ = page.width - viewWidth - gap;
    pages_ = addGroup({page.right() - pageWidth_ / 2, 0});
    addCauldron(page.x);
    addTitleBar(*this, {.title = titleText});
    // addCauldron has to come before this, because drawPotion paints onto potion_. A selected id
    // that no recipe has leads to the first page.
    setupPages(selected == recipes_.end() ? 0 : int(selected - recipes_.begin()));
    center();

    listeners.on(G::enterFrame, bind(this, &MobileMagicCauldronPopup::movePotion));
    listeners.on(G::unlockMgr->unlocksChanged, bind(this, &MobileMagicCauldronPopup::resetPopUp));
}

MobileMagicCauldronPopup::~MobileMagicCauldronPopup() = default;

// The pages slide beneath it.
void MobileMagicCauldronPopup::addCauldron(double left) {
    const Rectangle screen = getScreenArea().grown(2);
    const double middle = left + viewWidth / 2;
    addStretched(*this, "window_bg_ipad", {screen.x, screen.y, left + viewWidth + gap / 2 - screen.x, screen.height});
    addImage("cauldron_place", {middle, 68});
    addImage("magicCauldron_smoke_ipad", {middle, 50});
    addImage("magicCauldron_cauldron_ipad", {middle, 196, 1.15});
    potion_ = add(make<GUIImage>(), {middle, potionHeight + bobRange, 1.35});
}

// --- Pages

// The old ones go last, so that their sheets stay loaded.
void MobileMagicCauldronPopup::setupPages(int firstPage) {
    // This copy is taken before the new grid joins the group, so the last loop disposes just the
    // previous grid and row. On the first call it is empty.
    const std::vector<Ref<GUIContainer>> old = pages_->children();
    grid_ = pages_->add(make<GUISwipedGridContainer>(1, 1, 0, 0, pagePitch, swipeThreshold));
    hasLockedPage_ = false;
    for (const Value& recipe : recipes_) {
        if (isLocked(recipe)) {
            grid_->addSlot(make<LockedRecipeSlot>(recipe, pageWidth_));
            hasLockedPage_ = true;
        } else {
            grid_->addSlot(make<MobileRecipeSlot>(recipe, pageWidth_, craft_));
        }
    }
    grid_->gotoPage(firstPage);
    // Subscribed after gotoPage, so that the jump cannot reach drawPotion while marker_ is still
    // unset or belongs to the old row. The direct call to drawPotion below places the new marker.
    grid_->layoutUpdated.add(bind(this, &MobileMagicCauldronPopup::drawPotion));
    addPotionButtons();
    drawPotion();
    for (const Ref<GUIContainer>& widget : old) pages_->disposeChild(widget);
}

// Its potion turns to a page. The locked ones wear a padlock.
void MobileMagicCauldronPopup::addPotionButtons() {
    constexpr double side = 62;
    const double way = potionPitch * (double(recipes_.size()) - 1);  // from the first to the last
    // Shrinks a row that is too long and never enlarges a short one. Twelve potions span 792 plus
    // 62, which is 854; on a page 785 wide the room is 800, so the scale is about 0.94.
    const double scale = std::min(1.0, (pageWidth_ + gap) / (way + side));
    const Ref<GUIContainer> row = pages_->addGroup({-way / 2 * scale, 328, scale});
    for (std::size_t i = 0; i < recipes_.size(); ++i)
        addStretched(*row, "inset", {potionPitch * double(i) - side / 2, -side / 2, side, side});
    // Added between the two loops, so the marker lies over all the plain frames but under the
    // potion pictures and padlocks.
    marker_ = row->addGroup();
    addStretched(*marker_, "card_gold", {-side / 2, -side / 2, side, side});
    for (int i = 0; i < int(recipes_.size()); ++i) {
        const Value& recipe = recipes_[std::size_t(i)];
        const auto potion = ResourceParts::addPicture(*row, pictureOf(recipe), {potionPitch * i, 0}, 46);
        potion->extendHitmask(8);
        potion->addListener("touchTap", bind(grid_, &GUIGridContainer::gotoPage, i));
        // The padlock overlaps its potion, so it takes no mouse input and leaves the tap to the
        // picture beneath.
        if (isLocked(recipe)) row->addImage("padlock1_ipad", {potionPitch * i + 18, 16, 0.18})->setMouseEnabled(false);
    }
}

// With no locked page there is nothing left to open, and the rebuild is skipped. Otherwise all
// pages are made anew and the player stays at the same index.
void MobileMagicCauldronPopup::resetPopUp() {
    if (!hasLockedPage_) return;
    setupPages(grid_->currentPage());
}

// --- The potion

void MobileMagicCauldronPopup::drawPotion() {
    if (recipes_.empty()) return;
    // The marker is placed before the early return, since after a rebuild the page is the same but
    // the marker is new and stands at 0. The picture survives a rebuild and needs drawing just
    // when the page differs; drawnPage_ starts at -1, so the first call draws.
    marker_->setX(potionPitch * grid_->currentPage());
    if (grid_->currentPage() == drawnPage_) return;
    drawnPage_ = grid_->currentPage();
    GUIAssets::drawImage(*potion_, pictureOf(recipes_[std::size_t(drawnPage_)]), true);
}

void MobileMagicCauldronPopup::movePotion() {
    // Frame 0 gives y -64, frame 100 gives -92, and the counter wraps after 199, where the cosine
    // joins up without a jump.
    potion_->setY(potionHeight + bobRange * std::cos(2 * std::numbers::pi * bobFrame_ / bobFrames));
    bobFrame_ = (bobFrame_ + 1) % bobFrames;
}

// --- Closing

void MobileMagicCauldronPopup::handleClose() {
    if (hasAttention()) MobilePopupWindow::handleClose();
}

// The guard makes a repeated call do nothing, so the camera is sent off once. It returns to the
// cauldron's indicator if G::cauldron is still set by then.
void MobileMagicCauldronPopup::remove() {
    if (isRemoved()) return;
    MobilePopupWindow::remove();
    if (G::cauldron) G::camera->animateTo(G::cauldron->getOwner()->hudIndicator->getPosition());
}

}  // namespace fern
