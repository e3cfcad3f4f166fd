#include "workshop/stash/MobileStashPopup.h"

#include <algorithm>

#include "core/analytics/Statistics.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/ResourceUtil.h"
#include "economy/Stash.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/lists/ListDrag.h"
#include "gui/lists/ScrollBar.h"
#include "gui/widgets/Widgets.h"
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
constexpr int columnPitch = 300;
constexpr double widestPitch = 760;
constexpr int listMargin = 30;

struct Category {
    std::string_view id;
    std::string_view icon;
    bool hasTabWhenEmpty;
    std::string_view shopTable;
};

constexpr Category categories[] = {
    {Tables::STASH_PLANTS, "icon_plant_ipad", true, Tables::CROPS_SHOP},
    {Tables::STASH_POTIONS, "icon_energy_ipad", false, Tables::SPECIAL_SHOP},
    {Tables::STASH_BUILDINGS, "icon_distribution_ipad", false, Tables::DISTRIBUTION_SHOP},
    {Tables::STASH_DECORATIONS, "icon_decoration_ipad", true, Tables::DECORATION_SHOP},
    {Tables::STASH_RESOURCES, "icon_resource_ipad", true, Tables::SPECIAL_SHOP},
};

const Category& categoryOf(std::string_view id) {
    const auto* found = std::ranges::find(categories, id, &Category::id);
    return found == std::end(categories) ? categories[0] : *found;
}

// None for a kind that the stash cannot show.
Ref<MobileStashSlot> makeCard(const Ref<StashedObject>& holding) {
    const std::string& kind = holding->specificType;
    if (holding->basicStashType == Tables::STASH_BUILDINGS) return make<MobileBuildingStashSlot>(holding);
    if (kind == Tables::CROPS) return make<MobileCropStashSlot>(holding);
    if (kind == Tables::RECIPE) return make<MobilePotionStashSlot>(holding);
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
    for (std::size_t i = firstPage.size(); i-- > 0;)
        if (const auto held = std::find(ids.begin(), ids.end(), firstPage[i].text()); held != ids.end())
            std::rotate(ids.begin(), held, held + 1);
    return ids;
}

}  // namespace

// Up to two resource cards, one above the other.
class MobileStashPopup::ColumnResourceSlot : public GUIContainer, public IScrollableItem {
public:
    using Card = Ref<MobileResourceStashSlot>;

    void show() override { setShown(true); }
    void hide() override { setShown(false); }

    const std::vector<Card>& slots() const { return slots_; }
    bool holds(const Card& card) const { return std::ranges::find(slots_, card) != slots_.end(); }

    void addSlot(const Card& card) {
        slots_.push_back(add(card));
        arrange();
    }
    Card removeSlot(Card card) {
        std::erase(slots_, card);
        removeChild(card);
        arrange();
        return card;
    }

private:
    void setShown(bool isShown) {
        isShown_ = isShown;
        arrange();
    }
    void arrange() {
        int middle = -136;
        for (const Card& card : slots_) {
            card->setY(std::exchange(middle, middle + 272));
            isShown_ ? card->init() : card->destroySlot();
        }
    }

    std::vector<Card> slots_;
    bool isShown_ = false;
};

Ref<MobilePopupWindow> MobileStashPopup::create(const Value& arguments) {
    return make<MobileStashPopup>(arguments[0].text(), arguments[1].toText());
}

MobileStashPopup::MobileStashPopup(std::string_view startingCategory, std::string_view startingItem) {
    const std::string_view category = categoryOf(startingCategory).id;
    addList();
    addTabs(category);
    addTabCloseButton(*this);
    emptyPanel_ = addGroup({0, list_->y()});
    center();

    setActiveCategory(tabOf(category), startingItem);
}

MobileStashPopup::~MobileStashPopup() = default;

void MobileStashPopup::addList() {
    const CardShelf shelf = addShelf(*this);
    scrollBar_ = shelf.scrollBar;
    list_ = shelf.cards;
    drag_ = make<ListDrag>(list_);
    drag_->setScrollBar(scrollBar_);
}

void MobileStashPopup::handleClose() {
    if (hasAttention()) MobilePopupWindow::handleClose();
}

// --- Tabs

void MobileStashPopup::addTabs(std::string_view startingCategory) {
    for (const Category& category : categories)
        if (category.hasTabWhenEmpty || category.id == startingCategory ||
            !G::stash->getStashedObjectsListByType(category.id).empty())
            tabs_.push_back(make<MobileStashTab>(category.icon, category.id));

    double x = tabsLeft(*this) + tabPitch / 2;
    for (const Ref<MobileStashTab>& tab : tabs_) {
        add(tab, {std::exchange(x, x + tabPitch), tabFoot - 38});
        tab->addListener("touchTap", bind(this, &MobileStashPopup::onTabTapped, tab->id()));
    }
}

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
    if (!tab || tab == activeTab_) return;
    activeTab_->unselectTab();
    list_->removeAllChildren(true);
    columns_.clear();
    setActiveCategory(tab, {});
}

void MobileStashPopup::setActiveCategory(const Ref<MobileStashTab>& tab, std::string_view startingItem) {
    activeTab_ = tab;
    tab->selectTab();
    ActionStatistic("setActiveCategory", {{"name", tab->id()}, {"window", "MobileStashPopup"}}).dispatchStatistic();

    const bool showsResources = tab->id() == Tables::STASH_RESOURCES;
    list_->goToChildWithIndex(showsResources ? addResourceCards(startingItem) : addObjectCards(startingItem));
    onListChanged();
    scrollBar_->hide();
}

// --- Filling the list

// One or two kinds fill the page.
int MobileStashPopup::addObjectCards(std::string_view startingItem) {
    const Stash::Holdings& holdings = G::stash->getStashedObjectsListByType(activeCategory());
    const double width = getEffectivePopupWidth() - 2 * listMargin;
    const int pitch = holdings.size() <= 2 ? int(std::min(width / std::max(1.0, double(holdings.size())), widestPitch))
                                           : MobileShopSlot::PITCH;
    setPitch(pitch);
    if (holdings.size() == 1) list_->setX(0);
    int start = -1;
    for (const Ref<StashedObject>& holding : holdings) {
        const Ref<MobileStashSlot> card = makeCard(holding);
        if (!card) continue;
        if (holding->objectId == startingItem) start = list_->getChildrenAmount();
        card->setWidth(pitch - 12);
        card->slotSoldListener = bind(this, &MobileStashPopup::onSlotSold);
        list_->addScrollableItem(card);
    }
    return start;
}

int MobileStashPopup::addResourceCards(std::string_view startingItem) {
    setPitch(columnPitch);
    int start = -1;
    for (const std::string& id : resourcesToShow()) {
        if (columns_.empty() || columns_.back()->slots().size() == 2) {
            columns_.push_back(make<ColumnResourceSlot>());
            list_->addScrollableItem(columns_.back());
        }
        if (id == startingItem) start = int(columns_.size()) - 1;
        columns_.back()->addSlot(make<MobileResourceStashSlot>(id, bind(this, &MobileStashPopup::onResourceSoldOut)));
    }
    return start;
}

void MobileStashPopup::setPitch(int pitch) {
    const double width = getEffectivePopupWidth() - 2 * listMargin;
    list_->initialize({double(pitch), 0}, width / pitch);
    list_->setX((pitch - width) / 2);
}

void MobileStashPopup::onListChanged() {
    const int count = list_->getChildrenAmount();
    scrollBar_->setScale(list_->getVisiblePositions(), count - list_->getVisiblePositions());
    scrollBar_->setPosition(list_->getScrollPosition(), false);
    showEmptyPanel(count == 0);
}

void MobileStashPopup::showEmptyPanel(bool isShown) {
    drag_->setEnabled(!isShown);
    emptyPanel_->setVisible(isShown);
    if (!isShown) return;
    scrollBar_->hide();
    if (emptyPanel_->numChildren() > 0) return;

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

// --- After a sale

void MobileStashPopup::onSlotSold(const Ref<MobileStashSlot>& card) {
    activeTab_->updateCounter();
    if (card->getCount() > 0) return;
    list_->removeScrollableItem(card);
    card->dispose();
    onListChanged();
}

// The cards behind it move up by one.
void MobileStashPopup::onResourceSoldOut(const Ref<MobileResourceStashSlot>& card) {
    auto column = std::ranges::find_if(columns_, [&](const auto& known) { return known->holds(card); });
    if (column == columns_.end()) return;
    (*column)->removeSlot(card);
    for (auto next = column + 1; next != columns_.end(); column = next++)
        (*column)->addSlot((*next)->removeSlot((*next)->slots().front()));

    if (const Ref<ColumnResourceSlot> last = columns_.back(); last->slots().empty()) {
        columns_.pop_back();
        list_->removeScrollableItem(last);
        last->dispose();
    }
    onListChanged();
}

}  // namespace fern
