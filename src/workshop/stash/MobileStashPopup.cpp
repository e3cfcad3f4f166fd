/*
 * Shows the stash as a row of tabs over a single shelf of cards. The constructor settles the
 * category, builds the tabs, activates one and only then subscribes to the stash and the player.
 * Picking a tab and a change in what is held both end in showCards, which rebuilds the shelf for
 * the active tab and records the ids it was built from. Later signals compare those ids with the
 * current ones, so a mere change of counts leaves the cards and the scroll position alone.
 */
#include "workshop/stash/MobileStashPopup.h"

#include <algorithm>

#include "core/analytics/Statistics.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/Player.h"
#include "economy/ResourceUtil.h"
#include "economy/Stash.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/CardShelf.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "media/SoundEffectManager.h"
#include "workshop/stash/MobileBuildingStashSlot.h"
#include "workshop/stash/MobileCropStashSlot.h"
#include "workshop/stash/MobilePotionStashSlot.h"
#include "workshop/stash/MobileResourceStashSlot.h"
#include "workshop/stash/MobileStashTab.h"

namespace fern {

namespace {

constexpr int emptyTitleText = 2026;
constexpr int emptyHintText = 4626;
constexpr int openShopText = 96;

constexpr int tabPitch = 148;

struct Category {
    std::string_view id;
    std::string_view icon;
    bool hasTabWhenEmpty;
    std::string_view shopTable;
};

// The order here is the order of the tabs, and the first entry is also the fallback of categoryOf.
// A category without hasTabWhenEmpty gets a tab only if it holds something or the popup opens on
// it.
constexpr Category categories[] = {
    {Tables::STASH_PLANTS, "icon_plant_ipad", true, Tables::CROPS_SHOP},
    {Tables::STASH_POTIONS, "icon_energy_ipad", false, Tables::SPECIAL_SHOP},
    {Tables::STASH_BUILDINGS, "icon_distribution_ipad", false, Tables::DISTRIBUTION_SHOP},
    {Tables::STASH_DECORATIONS, "icon_decoration_ipad", true, Tables::DECORATION_SHOP},
    {Tables::STASH_RESOURCES, "icon_resource_ipad", true, Tables::SPECIAL_SHOP},
};

// The result refers into the constant table, so a view of its id stays valid after the argument is
// gone.
const Category& categoryOf(std::string_view id) {
    const auto* found = std::ranges::find(categories, id, &Category::id);
    return found == std::end(categories) ? categories[0] : *found;
}

// None for a kind that the stash cannot show.
Ref<MobileStashSlot> makeCard(const Ref<StashedObject>& holding) {
    const std::string& kind = holding->specificType;
    // Asked before the specific kinds, so whatever is stashed as a building gets the building
    // card.
    if (holding->basicStashType == Tables::STASH_BUILDINGS) return make<MobileBuildingStashSlot>(holding);
    if (kind == Tables::CROPS) return make<MobileCropStashSlot>(holding);
    if (kind == Tables::RECIPE) return make<MobilePotionStashSlot>(holding);
    // Menhirs have their content looked up among the decorations, so the table is passed by name
    // instead of the kind.
    if (kind == Tables::DECORATIONS || kind == GameEnum::MENHIR)
        return make<MobileStashSlot>(holding, Tables::DECORATIONS);
    if (kind == Tables::FRUIT_TREE || kind == Tables::GROWABLE) return make<MobileStashSlot>(holding, kind);
    return nullptr;
}

// Those of the first page lead. Wands and happiness have their counters elsewhere.
std::vector<std::string> resourcesToShow() {
    std::vector<std::string> ids = G::rsrcUtil->getPlayersResources();
    std::erase_if(ids, [](const std::string& id) { return id == GameEnum::WAND || id == "happiness"; });
    const Value firstPage = G::cnt->getParameter(Tables::STASH_FIRST_PAGE_RESOURCES);
    // Going backwards and moving each id to the front keeps the order of the parameter. With a b c
    // d held and a first page of c, a, the step for a changes nothing and the step for c gives c a
    // b d. Ids that are not held are skipped.
    for (std::size_t i = firstPage.size(); i-- > 0;)
        if (const auto held = std::find(ids.begin(), ids.end(), firstPage[i].text()); held != ids.end())
            std::rotate(ids.begin(), held, held + 1);
    return ids;
}

// The order counts too: refresh compares whole lists, so the same ids in another order also
// rebuild the shelf.
std::vector<std::string> idsIn(std::string_view category) {
    if (category == Tables::STASH_RESOURCES) return resourcesToShow();
    std::vector<std::string> ids;
    for (const Ref<StashedObject>& holding : G::stash->getStashedObjectsListByType(category))
        ids.push_back(holding->objectId);
    return ids;
}

}  // namespace

Ref<MobilePopupWindow> MobileStashPopup::create(const Value& arguments) {
    return make<MobileStashPopup>(arguments[0].text(), arguments[1].toText());
}

MobileStashPopup::MobileStashPopup(std::string_view startingCategory, std::string_view startingItem)
    : shelf_(make<CardShelf>(*this, CardShelf::DragsFrom::anywhere)) {
    // Resolved before the tabs are made. addTabs gives this category a tab even when it is empty,
    // so tabOf finds one for it below.
    const std::string_view category = categoryOf(startingCategory).id;
    addTabs(category);
    addTabCloseButton(*this);
    // Must exist before setActiveCategory, which ends in updateEmptyPanel and shows or hides this
    // group.
    emptyPanel_ = addGroup({0, CardShelf::middle});
    center();

    setActiveCategory(tabOf(category), startingItem);
    // Subscribed only once a tab is active, because refresh reads the active category.
    listeners.on(G::stash->changed, bind(this, &MobileStashPopup::refresh));
    listeners.on(G::player->statusChanged, bind(this, &MobileStashPopup::refresh));
}

MobileStashPopup::~MobileStashPopup() = default;

void MobileStashPopup::handleClose() {
    if (hasAttention()) MobilePopupWindow::handleClose();
}

// --- Tabs

void MobileStashPopup::addTabs(std::string_view startingCategory) {
    // The set of tabs is settled here, once for the life of the popup; refresh updates their
    // counters only.
    for (const Category& category : categories)
        if (category.hasTabWhenEmpty || category.id == startingCategory ||
            !G::stash->getStashedObjectsListByType(category.id).empty())
            tabs_.push_back(make<MobileStashTab>(category.icon, category.id));

    // The exchange hands out the current x and moves it on by one pitch, so the tabs stand 74,
    // 222, 370 and so on from tabsLeft.
    double x = tabsLeft(*this) + tabPitch / 2;
    for (const Ref<MobileStashTab>& tab : tabs_) {
        add(tab, {std::exchange(x, x + tabPitch), tabMiddle});
        tab->addListener("touchTap", bind(this, &MobileStashPopup::onTabTapped, tab->id()));
    }
}

// Null if the category has no tab, which switchTab relies on to ignore such a request.
Ref<MobileStashTab> MobileStashPopup::tabOf(std::string_view category) const {
    for (const Ref<MobileStashTab>& tab : tabs_)
        if (tab->id() == category) return tab;
    return nullptr;
}

const std::string& MobileStashPopup::activeCategory() const { return activeTab_->id(); }

void MobileStashPopup::onTabTapped(const std::string& category) {
    switchTab(category);
    G::sndEffectMgr->playEffect("open_window");
}

void MobileStashPopup::switchTab(std::string_view category) {
    const Ref<MobileStashTab> tab = tabOf(category);
    // Leaving before unselectTab keeps the current tab selected when the request leads nowhere.
    if (!tab || tab == activeTab_) return;
    activeTab_->unselectTab();
    setActiveCategory(tab, {});
}

// Does not unselect the previous tab; switchTab does that first, and the constructor has none.
// activeTab_ is set before anything else because showCards takes its category from it.
void MobileStashPopup::setActiveCategory(const Ref<MobileStashTab>& tab, std::string_view startingItem) {
    activeTab_ = tab;
    tab->selectTab();
    ActionStatistic("setActiveCategory", {{"name", tab->id()}, {"window", "MobileStashPopup"}}).dispatchStatistic();
    showCards(startingItem);
}

// --- The cards

void MobileStashPopup::showCards(std::string_view startingItem) {
    // Holdings that get no card are recorded as well. Otherwise refresh would see a difference at
    // every signal and rebuild the shelf each time.
    shownIds_ = idsIn(activeCategory());
    CardShelf::Cards cards;
    int start = 0;
    const auto add = [&](std::string_view id, const Ref<IShelfCard>& card) {
        // Read before the push, so it is the index the card is about to get: 2 for the third. An
        // id without a card gives the place where its card would have stood, and without a match
        // the shelf starts at 0.
        if (id == startingItem) start = int(cards.size());
        if (card) cards.push_back(card);
    };
    if (activeCategory() == Tables::STASH_RESOURCES)
        for (const std::string& id : shownIds_) add(id, make<MobileResourceStashSlot>(id));
    else
        for (const Ref<StashedObject>& holding : G::stash->getStashedObjectsListByType(activeCategory()))
            add(holding->objectId, makeCard(holding));
    shelf_->fill(std::move(cards), start);
    updateEmptyPanel();
}

// Work, drops and sales go on changing what is there. The cards keep their own counts.
void MobileStashPopup::refresh() {
    // Done before the early return, since a count can change while the ids stay the same.
    for (const Ref<MobileStashTab>& tab : tabs_) tab->updateCounter();
    if (idsIn(activeCategory()) == shownIds_) return;
    // Taken before showCards, which refills the shelf from its start.
    const int first = shelf_->firstInView();
    showCards({});
    // The shelf may have become shorter: if the view began at card 5 and four cards are left, it
    // goes to 3.
    shelf_->scrollTo(std::min(first, int(shelf_->cards().size()) - 1));
}

void MobileStashPopup::updateEmptyPanel() {
    const bool isEmpty = shelf_->cards().empty();
    shelf_->setScrollable(!isEmpty);
    emptyPanel_->setVisible(isEmpty);
    // The contents are built the first time the shelf is empty and then reused for every category.
    // That works because nothing in them depends on the tab; openShop looks up the shop table when
    // the button is tapped.
    if (!isEmpty || emptyPanel_->numChildren() > 0) return;

    emptyPanel_->addImage("shopping_list_ipad");
    emptyPanel_->addText("heading_small", {-110, -160, 430, 60}, G::cnt->getLockit(emptyTitleText),
                         {.vAlign = IText::MIDDLE});
    emptyPanel_->addText("ink", {-90, -90, 390, 130}, G::cnt->getLockit(emptyHintText), {.vAlign = IText::MIDDLE});
    emptyPanel_->addButton("open_shop", "button_mobile_green_ipad", {105, 105, 1.05}, G::cnt->getLockit(openShopText),
                           bind(this, &MobileStashPopup::openShop));
}

void MobileStashPopup::openShop() {
    G::popwMgr->removeCurrentPopup();
    G::popwMgr->addPopup(PopupEnum::SHOP_POPUP, {"stash_popup", categoryOf(activeCategory()).shopTable});
}

}  // namespace fern
