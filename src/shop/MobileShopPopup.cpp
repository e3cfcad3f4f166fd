/*
 * Runs the shop window: it builds the tabs, fills the shelf with the cards of the active one, and
 * remembers where the player left. The static functions answer in which tab and at which position
 * a thing is sold, and openers pass that result to create. Tab changes go through
 * setActiveCategory, which marks the tab and lets showContent make its cards. Positions count
 * shown rows, so getShopPosition and showContent have to filter alike. The last tab and slot are
 * kept per game and outlive the window.
 */
#include "shop/MobileShopPopup.h"

#include "core/analytics/Statistics.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/ObjectUtil.h"
#include "economy/locks/UnlockManager.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/CardShelf.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "media/SoundEffectManager.h"
#include "quests/tutorial/Tutorial.h"
#include "shop/cards/MobileBuildingShopSlot.h"
#include "shop/cards/MobileCropShopSlot.h"
#include "shop/cards/MobileDecorationShopSlot.h"
#include "shop/cards/MobileFruitTreeShopSlot.h"
#include "shop/cards/MobileResourceShopSlot.h"
#include "shop/ShopBuildingType.h"
#include "shop/tabs/MobileShopTab.h"

namespace fern {

namespace {

// The order here is the order of the tabs on screen, and also the order in which locate looks for
// an id.
constexpr struct {
    std::string_view table, icon;
} tabKinds[] = {
    {Tables::SPECIAL_SHOP, "icon_energy_ipad"},
    {Tables::HEROS_SHOP, "icon_hero_ipad"},
    {Tables::RESOURCE_SHOP, "icon_distribution_craft_ipad"},
    {Tables::DISTRIBUTION_SHOP, "icon_distribution_ipad"},
    {Tables::DECORATION_SHOP, "icon_decoration_ipad"},
    {Tables::CROPS_SHOP, "icon_crops_ipad"},
    {Tables::FRUIT_TREE_SHOP, "icon_plant_ipad"},
};

constexpr std::pair<std::string_view, std::string_view> tabsOfTables[] = {
    {Tables::BUILDINGS, Tables::DISTRIBUTION_SHOP},
    {Tables::CROPS, Tables::CROPS_SHOP},
    {Tables::DECORATIONS, Tables::DECORATION_SHOP},
    {Tables::FRUIT_TREE, Tables::FRUIT_TREE_SHOP},
};

// Gives the card classes one common function signature, so that slotClassMap can hold plain
// pointers to their makers.
template<class Card>
Ref<MobileShopSlot> makeCard(std::string_view id) {
    return make<Card>(id);
}

constexpr struct {
    std::string_view name;
    Ref<MobileShopSlot> (*create)(std::string_view id);
} slotClassMap[] = {
    {Tables::HEROS_SHOP, makeCard<MobileBuildingShopSlot>},
    {Tables::DISTRIBUTION_SHOP, makeCard<MobileBuildingShopSlot>},
    {Tables::DECORATION_SHOP, makeCard<MobileDecorationShopSlot>},
    {Tables::CROPS_SHOP, makeCard<MobileCropShopSlot>},
    {Tables::FRUIT_TREE_SHOP, makeCard<MobileFruitTreeShopSlot>},
    {Tables::FRUIT_TREE, makeCard<MobileFruitTreeShopSlot>},
    {Tables::RESOURCE_SHOP, makeCard<MobileResourceShopSlot>},
    {Tables::RESOURCES_MULTI, makeCard<MobileResourceShopSlot>},
    {Tables::ENERGY, makeCard<MobileResourceShopSlot>},
};

// Two tabs sell things of several kinds: there the row says which.
Ref<MobileShopSlot> createCard(std::string_view tab, const Value& row) {
    const bool isMixed = tab == Tables::SPECIAL_SHOP || tab == Tables::RESOURCE_SHOP;
    // The table, or the tab itself, is tried against the whole map before the row's type. A row of
    // the special tab with the energy table thus becomes a resource card, whatever its type says.
    for (const std::string_view name : {isMixed ? row["table"].text() : tab, row["type"].text()})
        for (const auto& kind : slotClassMap)
            if (kind.name == name) return kind.create(row["id"].toText());
    // A row that fits no kind is reported and yields no card, and showContent goes on with the
    // next row.
    G::handleContentError("missing_property", {{"table", tab}, {"id", row["id"]}, {"properties", "type"}});
    return nullptr;
}

bool isShown(const Value& row) {
    return row["shop_position"] != 0 && !G::unlockMgr->checkIfFullyLocked(row["id"].toText());
}

}  // namespace

// --- Where things are sold

MobileShopPopup::Shelf MobileShopPopup::locate(std::string_view preferredTab, std::string_view id) {
    const auto lists = [&](std::string_view tab) { return getShopRow(tab, id).isObject(); };
    std::string_view found;
    for (const auto& kind : tabKinds)
        if ((found.empty() || kind.table == preferredTab) && lists(kind.table)) found = kind.table;
    if (found.empty()) return {std::string(preferredTab), -1};
    return {std::string(found), getShopPosition(found, id)};
}

int MobileShopPopup::getShopPosition(std::string_view tab, std::string_view id) {
    if (id.empty()) return -1;
    const Value rows = G::cnt->getTable(tab);
    int position = -1;
    for (const Value& row : rows.items()) {
        // Adds 1 for a shown row and 0 for a hidden one. With A shown, B hidden and C shown, the
        // positions are 0, 0 and 1. A hidden row at the very front gives -1, the start of the
        // shelf.
        position += isShown(row);
        if (row["id"] == id) return position;
    }
    return -1;
}

std::string MobileShopPopup::getBuildingShopTab(std::string_view id) {
    return std::string(ShopBuildingType::of(G::cnt->getData(Tables::BUILDINGS, id)).tab);
}

std::string MobileShopPopup::getShopTable(std::string_view itemTable, std::string_view id) {
    // Buildings are spread over several tabs, so the building's type decides. Without an id the
    // general entry for buildings in tabsOfTables applies.
    if (itemTable == Tables::BUILDINGS && !id.empty()) return getBuildingShopTab(id);
    for (const auto& [table, tab] : tabsOfTables)
        if (table == itemTable) return std::string(tab);
    return std::string(Tables::SPECIAL_SHOP);
}

Value MobileShopPopup::getShopRow(std::string_view tab, std::string_view id) {
    return ArrayUtil::find(G::cnt->getTable(tab), "id", id);
}

// --- Opening

// The first argument only names the opener.
Ref<MobilePopupWindow> MobileShopPopup::create(const Value& arguments) {
    const std::string_view tab = arguments[1].isNothing() ? LAST_ONE : arguments[1].text();
    const int wanted = arguments[2].toInt(-1);
    const auto shop = make<MobileShopPopup>(tab, wanted, callbackOf<>(arguments[3]));
    // The arrow is left out if the window had to fall back to its first tab, as the position was
    // meant for another one. It is also left out for LAST_ONE, which is no tab's name.
    if (Tutorial::isCompleted() && shop->activeCategory() == tab) shop->pointAt(wanted);
    return shop;
}

MobileShopPopup::MobileShopPopup(std::string_view startingCategory, int itemNr, const Callback<>& windowClosedListener)
    : cardShelf_(make<CardShelf>(*this, CardShelf::DragsFrom::board)) {
    windowClosed.addOnce(windowClosedListener);
    cardShelf_->setScrollable(Tutorial::isCompleted());
    center();
    setupTabs();
    addTabCloseButton(*this);

    // During the tutorial the remembered tab is dropped, so that LAST_ONE leads to the first tab.
    // The tabs must exist by now, because setActiveCategory searches them.
    if (!Tutorial::isCompleted()) lastCategory_.clear();
    setActiveCategory(startingCategory == LAST_ONE ? Shelf{lastCategory_, lastSelectedSlot_}
                                                   : Shelf{std::string(startingCategory), itemNr});
}

MobileShopPopup::~MobileShopPopup() = default;

void MobileShopPopup::setupTabs() {
    constexpr double widestPitch = 150, gap = 5, roomBeside = 163;
    // Divides the room by all seven kinds, even if some get no tab. A screen 1024 wide gives (1024
    // - 163) / 7 = 123 per tab, 118 of it for the tab itself; from 1213 on the pitch stays at 150.
    const double pitch = std::min(widestPitch, (getScreenArea().width - roomBeside) / double(std::size(tabKinds)));
    double x = tabsLeft(*this) + pitch / 2;
    for (const auto& kind : tabKinds) {
        const Value rows = G::cnt->getTable(kind.table);
        // A tab without a single shown row is skipped, and the next one moves up into its place.
        if (std::ranges::none_of(rows.items(), isShown)) continue;
        const auto tab = make<MobileShopTab>(kind.icon, kind.table, pitch - gap);
        tabs_.push_back(tab);
        add(tab, {x, tabMiddle});
        tab->addListener("touchTap", bind(this, [this, category = tab->id()] { onTabTapped(category); }));
        x += pitch;
    }
}

// --- Tabs

void MobileShopPopup::onTabTapped(std::string_view category) {
    switchTab(category);
    G::sndEffectMgr->playEffect("open_window");
}

Ref<MobileShopTab> MobileShopPopup::findTab(std::string_view category) const {
    for (const Ref<MobileShopTab>& tab : tabs_)
        if (tab->id() == category) return tab;
    return nullptr;
}

void MobileShopPopup::switchTab(std::string_view category, std::string_view id) {
    if (category.empty()) return;
    const Shelf shelf = locate(category, id);
    // If the thing is in the open tab, the shelf just scrolls and keeps its cards.
    if (shelf.tab == activeCategory_) return cardShelf_->scrollTo(shelf.position);
    // Has to come before setActiveCategory, which overwrites the name of the old tab.
    if (const auto selected = findTab(activeCategory_)) selected->unselectTab();
    setActiveCategory(shelf);
}

void MobileShopPopup::moveToSlot(std::string_view id) { cardShelf_->scrollTo(getShopPosition(activeCategory_, id)); }

// Whoever was led here for one thing sees which it is.
void MobileShopPopup::pointAt(int position) {
    const CardShelf::Cards& cards = cardShelf_->cards();
    // The range check also sorts out -1, which names no card.
    if (position >= 0 && position < int(cards.size()))
        refCast<MobileShopSlot>(cards[std::size_t(position)])->addArrow();
}

// For a tab that it does not have, the window shows the start of its first.
void MobileShopPopup::setActiveCategory(const Shelf& shelf) {
    if (tabs_.empty()) return;
    const Ref<MobileShopTab> wanted = findTab(shelf.tab);
    const Ref<MobileShopTab> tab = wanted ? wanted : tabs_.front();

    lastCategory_ = activeCategory_ = tab->id();
    tab->selectTab();
    // An empty name keeps its position, an unknown one does not: {"", 5} opens the first tab at 5,
    // while {"x", 5} opens it at 0, since the 5 belonged to another shelf.
    showContent(wanted || shelf.tab.empty() ? shelf.position : 0);
    ActionStatistic("setActiveCategory", {{"name", activeCategory_}, {"window", "MobileShopPopup"}})
        .dispatchStatistic();
}

// The filter and the row order must stay those of getShopPosition, whose results are used as
// places among these cards.
void MobileShopPopup::showContent(int position) {
    CardShelf::Cards cards;
    const Value rows = G::cnt->getTable(activeCategory_);
    for (const Value& row : rows.items()) {
        if (!isShown(row)) continue;
        if (const auto card = createCard(activeCategory_, row)) cards.push_back(card);
    }
    cardShelf_->fill(std::move(cards), position);
}

// --- Closing

void MobileShopPopup::handleClose() {
    // A window that lies beneath another ignores the wish to close. The listeners are told before
    // the base class closes, because remove drops them.
    if (G::popwMgr->currentPopup() != this) return;
    windowClosed.dispatch();
    MobilePopupWindow::handleClose();
}

void MobileShopPopup::remove() {
    if (isRemoved()) return;
    cardShelf_->setScrollable(false);
    // Read before the base class takes the window down; the next opening with LAST_ONE starts at
    // this slot.
    lastSelectedSlot_ = cardShelf_->firstInView();
    windowClosed.removeAll();
    MobilePopupWindow::remove();
}

}  // namespace fern
