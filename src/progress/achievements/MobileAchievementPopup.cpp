/*
 * Shows the achievement groups as a scrolling list of cards above a footer with a counter. The
 * constructor builds backdrop, list, footer and title bar in that order, then listens for progress
 * to keep the counter current. The cards follow progress by themselves, so the window never
 * rebuilds the list.
 */
#include "progress/achievements/MobileAchievementPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/achievements/AchievementManager.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/lists/ListDrag.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "progress/achievements/AchievementSlot.h"
#include "publisher/GamesServicesManager.h"

namespace fern {

namespace {

constexpr int titleText = 3689;
constexpr int reachedText = 6080;

constexpr double cardPitch = AchievementSlot::height + 14;
constexpr double footerTop = 272;
constexpr std::size_t cardsInView = 3;

}  // namespace

Ref<MobilePopupWindow> MobileAchievementPopup::create(const Value&) { return make<MobileAchievementPopup>(); }

MobileAchievementPopup::MobileAchievementPopup() {
    addBackdrop(*this);
    addList();
    addFooter();
    addTitleBar(*this, {.title = titleText});
    keepCentered();
    // Comes after addFooter, which makes the text field that updateCounter writes to.
    listeners.on(G::achvMgr->progressed, bind(this, &MobileAchievementPopup::updateCounter));
}

// Defined here because the header only declares ListDrag, while destroying drag_ may need the
// whole class.
MobileAchievementPopup::~MobileAchievementPopup() = default;

void MobileAchievementPopup::addList() {
    const Value table = G::cnt->getTable(Tables::ACHIEVEMENT_GROUP);
    std::vector<Value> groups(table.items().begin(), table.items().end());
    // Sorts a copy of the table's rows. Being stable, it leaves groups with equal display_order in
    // table order.
    std::ranges::stable_sort(groups, {}, [](const Value& group) { return group["display_order"].toReal(); });

    const Rectangle page = getPage(*this);
    // A card is drawn around its centre, so the list starts half a card below the top of the page.
    const Ref<GUIScrollView> list = add(make<GUIScrollView>(), {0, page.y + AchievementSlot::height / 2});
    list->initialize({0, cardPitch}, cardsInView);
    list->fadeOutsideView();
    for (const Value& group : groups) list->addScrollableItem(make<AchievementSlot>(group, page.width));
    // Up to three groups fit in the view at once, and then there is nothing to drag.
    if (groups.size() > cardsInView) drag_ = make<ListDrag>(list);
}

void MobileAchievementPopup::addFooter() {
    const Rectangle page = getPage(*this);
    addBand(*this, "upper_bar_ipad", footerTop, getScreenArea().bottom() + 6);
    addImage("cup_icon", {page.x + 48, 328});
    counter_ = addText("sign_large", {page.x + 96, 300, 400, 56}, {}, {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    // The field was made empty; this fills it, and later progress takes the same path.
    updateCounter();
    if (GamesServicesManager::isSupported())
        addButton("ok", "button_mobile_blue_ipad", buttonPlace({page.right() - 304, 295, 304, 66}),
                  "%i{icon_google_games} " + G::cnt->getLockit(titleText),
                  bind(G::achvMgr, &AchievementManager::showNativeAchievements));
}

void MobileAchievementPopup::updateCounter() {
    counter_->setText(std::to_string(G::playerState["done_achievements"].size()) + "/" +
                      std::to_string(G::cnt->getTable(Tables::ACHIEVEMENT).size()) + " " +
                      G::cnt->getLockit(reachedText));
}

}  // namespace fern
