#include "hud/bottom/MobileInventorySlider.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/achievements/AchievementManager.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/bottom/Shaking.h"
#include "hud/modes/GUIAnimateUtil.h"
#include "platform/run/Tween.h"
#include "platform/stage/Stage.h"
#include "social/Facebook.h"
#include "world/GameState.h"
#include "world/map/MapBuilder.h"
#include "world/tasks/QueueManager.h"

namespace fern {

using platform::Tween;

namespace {

struct Look {
    const char* icon;
    int labelText;
    Point place;
    const char* popup;
    int touchMargin = 20;
};

constexpr Look looks[] = {
    {"icon_messages", 4047, {-61, -162}, PopupEnum::GAME_CENTER_POPUP},
    {"icon_option", 3683, {61, -162}, PopupEnum::OPTIONS_POPUP},
    {"icon_25", 6054, {-61, -62}, PopupEnum::DAILY_REWARDS_POPUP},
    {"icon_achivement", 3689, {61, -62}, PopupEnum::ACHIEVEMENT_POPUP},
    {"icon_sex", 6032, {-61, 39}, PopupEnum::CHOOSE_AVATAR_POPUP},
    {"icon_edit", 3685, {61, 39}, nullptr, 10},
    {"icon_hero", 6033, {-61, 141}, PopupEnum::HERO_CREW_POPUP},
};

constexpr int wholeCrewLayout = 1;
constexpr Shaking::Round iconRound = {{{-3, 5}, {3, -5}, {6, 2}, {-6, -2}}};
constexpr Shaking::Round tabRound = {{{-3, 5}, {0, 0}, {6, 2}, {0, 0}}};

}  // namespace

MobileInventorySlider::MobileInventorySlider() : HudElement("side_menu") {
    holder_ = addGroup();
    tab = holder_->addImage("menu_tab", {-181, -2});
    holder_->addImage("menu_paper_board");
    tabIcon_ = holder_->addImage("icon_menu_tab", {-184, -2});
    tabIcon_->setMouseEnabled(false);
    tabShaking_ = make<Shaking>(holder_, tabRound);
    for (int choice = 0; choice < CHOICES; ++choice) addEntry(Choice(choice));
    addCounter(MESSAGES);
    addCounter(ACHIEVEMENTS);
    sliderIn();

    G::facebook->addContextListener(Facebook::INBOX_UPDATED, bind(this, [this] { updateRequestsCount(); }));
    G::stage->addEventListener("mouseMove", bind(this, &MobileInventorySlider::onMouseMove));
    G::mapBuilder->villageInited.add(bind(this, &MobileInventorySlider::onVillageBuilt));
    updateRequestsCount();
    onVillageBuilt();
}

MobileInventorySlider::~MobileInventorySlider() = default;

void MobileInventorySlider::addEntry(Choice choice) {
    const Look& look = looks[choice];
    const auto group = iconsContainers_.emplace_back(addGroup(look.place));
    Entry& entry = entries_[choice];
    entry.icon = group->addImage(look.icon);
    entry.icon->extendHitmask(look.touchMargin);
    entry.icon->addListener("touchBegin", bind(this, &MobileInventorySlider::press, choice));
    entry.icon->addListener("touchEnd", bind(this, &MobileInventorySlider::lift, choice));
    entry.label = group->addText("thick_info", {-57, 24, 114, 32}, {}, {.vAlign = IText::MIDDLE, .multiline = false});
}

void MobileInventorySlider::addCounter(Choice choice) {
    Entry& entry = entries_[choice];
    entry.badge = iconsContainers_[choice]->addGroup({29, -21});
    entry.badge->addImage("count_notify")->addListener("touchTap", bind(this, &MobileInventorySlider::choose, choice));
    entry.number = entry.badge->addText("notify_no", {-16, -16, 33, 33}, {}, {.vAlign = IText::MIDDLE});
    entry.shaking = make<Shaking>(entry.icon, iconRound);
}

void MobileInventorySlider::onVillageBuilt() {
    for (std::size_t i = 0; i < entries_.size(); ++i) entries_[i].label->setText(G::cnt->getLockit(looks[i].labelText));
    updateAchievementsCount(false);
}

std::optional<Rectangle> MobileInventorySlider::getBounds() const { return tab->getBounds(); }

// --- Counting and shaking

void MobileInventorySlider::updateRequestsCount(bool shake) {
    const int count = G::facebook->getGameCenterDataLength();
    showCount(MESSAGES, count);
    if (count <= 0) {
        calmIcons();
        disableShaking();
    } else if (shake) {
        enableShaking(MESSAGES);
    }
}

void MobileInventorySlider::updateAchievementsCount(bool shake) {
    showCount(ACHIEVEMENTS, G::achvMgr->getAmountOfRewards());
    if (shake) enableShaking(ACHIEVEMENTS);
}

void MobileInventorySlider::showCount(Choice choice, int count) {
    entries_[choice].number->setText(std::to_string(count));
    entries_[choice].badge->setVisible(count > 0);
}

void MobileInventorySlider::enableShaking(Choice choice) {
    calmIcons();
    entries_[choice].shaking->start();
    tabShaking_->start();
}

void MobileInventorySlider::calmIcons() {
    for (const Entry& entry : entries_)
        if (entry.shaking) entry.shaking->stopAfterRound();
}

void MobileInventorySlider::disableShaking() { tabShaking_->stop(); }

// --- Sliding

void MobileInventorySlider::sliderUpdate(double openX) {
    if (iconsVisible_ || x() >= openX + 50) return;
    iconsVisible_ = true;
    GUIAnimateUtil::showObjectsUp(iconsContainers_);
}

void MobileInventorySlider::sliderOut() { tabIcon_->setScaleX(1); }

void MobileInventorySlider::sliderIn() {
    tabIcon_->setScaleX(-1);
    iconsVisible_ = false;
    for (const Ref<GUIContainer>& group : iconsContainers_) {
        Tween::killOf(group.get());
        group->setVisible(false);
    }
}

// --- Choosing

void MobileInventorySlider::press(Choice choice) {
    release();
    pressed_ = choice;
    if (iconsContainers_[choice]->alpha() < 1) return;
    Tween::killOf(entries_[choice].icon.get());
    Tween::to(entries_[choice].icon, 0.12, {{"scaleX", 0.77}, {"scaleY", 0.5}});
}

void MobileInventorySlider::onMouseMove() {
    if (pressed_ && !entries_[*pressed_].icon->node->getHitNode(G::stage->mouseX(), G::stage->mouseY())) release();
}

void MobileInventorySlider::lift(Choice choice) {
    if (pressed_ == choice) choose(choice);
    release();
}

// The icon wobbles back into shape.
void MobileInventorySlider::release() {
    const auto choice = std::exchange(pressed_, std::nullopt);
    if (!choice || iconsContainers_[*choice]->alpha() < 1) return;
    constexpr double steps[][3] = {{0.2, 1.1, 1.2}, {0.12, 1.05, 1.35}, {0.12, 0.85, 0.75}, {0.04, 1, 1}};
    const auto wobble = platform::Timeline::create();
    for (const auto& [seconds, across, down] : steps)
        wobble->append(Tween::to(entries_[*choice].icon, seconds, {{"scaleX", across}, {"scaleY", down}}));
}

void MobileInventorySlider::choose(Choice choice) {
    if (choice == EDIT) {
        G::stateMgr->activateMoveMode();
        return;
    }
    if (choice == MESSAGES || choice == ACHIEVEMENTS) calmIcons();
    if (choice == ACHIEVEMENTS) disableShaking();
    if (choice == AVATAR) G::queueMgr->cancelQueue();
    std::vector<Value> arguments;
    if (choice == HEROES) arguments.emplace_back(wholeCrewLayout);
    G::popwMgr->addPopup(looks[choice].popup, std::move(arguments));
}

}  // namespace fern
