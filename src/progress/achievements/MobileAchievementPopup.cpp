#include "progress/achievements/MobileAchievementPopup.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/achievements/AchievementManager.h"
#include "gui/lists/GUIScrollView.h"
#include "gui/lists/ListDrag.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "platform/base/Utf.h"
#include "progress/achievements/AchievementSlot.h"
#include "publisher/GamesServicesManager.h"

namespace fern {

namespace {

constexpr int titleText = 3689;
constexpr int reachedText = 6080;

constexpr double cardPitch = 190;
constexpr std::size_t cardsInView = 3;

}  // namespace

Ref<MobilePopupWindow> MobileAchievementPopup::create(const Value&) { return make<MobileAchievementPopup>(); }

MobileAchievementPopup::MobileAchievementPopup() : MobilePopupWindow({.fullscreen = false}) {
    addStretched(*this, "wood_board_ipad", {-470, -290, 940, 656});
    addList();
    addFooter();
    addTitleBar(*this, {.title = toUpper(G::cnt->getLockit(titleText))});
    center();
    listeners.on(G::achvMgr->progressed, bind(this, &MobileAchievementPopup::updateCounter));
}

MobileAchievementPopup::~MobileAchievementPopup() = default;

void MobileAchievementPopup::addList() {
    const Value table = G::cnt->getTable(Tables::ACHIEVEMENT_GROUP);
    std::vector<Value> groups(table.items().begin(), table.items().end());
    std::ranges::stable_sort(groups, {}, [](const Value& group) { return group["display_order"].toReal(); });

    const Ref<GUIScrollView> list = add(make<GUIScrollView>(), {0, -148, 0.88});
    list->initialize({0, cardPitch}, cardsInView);
    list->fadeOutsideView();
    for (const Value& group : groups) list->addScrollableItem(make<AchievementSlot>(group));
    if (groups.size() > cardsInView) drag_ = make<ListDrag>(list);
}

void MobileAchievementPopup::addFooter() {
    addImage("achievements_footer", {0, 318});
    addImage("cup_icon", {-390, 312, 0.7});
    counter_ = addText("sign_large", {-350, 288, 130, 50}, {}, {.vAlign = IText::MIDDLE});
    addText("tooltip_white", {-214, 292, 240, 46}, G::cnt->getLockit(reachedText),
            {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    updateCounter();
    if (GamesServicesManager::isSupported())
        addButton("ok", "button_mobile_blue_ipad", {285, 314, 0.9, 0.72},
                  "%i{icon_google_games} " + G::cnt->getLockit(titleText),
                  bind(G::achvMgr, &AchievementManager::showNativeAchievements));
}

void MobileAchievementPopup::updateCounter() {
    counter_->setText(std::to_string(G::playerState["done_achievements"].size()) + "/" +
                      std::to_string(G::cnt->getTable(Tables::ACHIEVEMENT).size()));
}

}  // namespace fern
