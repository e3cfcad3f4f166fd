/*
 * Builds a board of cards from one table and turns touches on them into popups or a change of the
 * game's mode. A touch runs through press, then either lift, which chooses, or a move off the
 * card, which lets go without choosing. Counts come from the managers of post and achievements and
 * drive the badges and the shaking. The code that slides the board calls back here, so the entries
 * show up only near the open place and are hidden again once it is shut.
 */
#include "hud/bottom/MobileInventorySlider.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/achievements/AchievementManager.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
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

// What sets one entry apart. The card is measured from the middle of the board, and labelText is
// the number of its text in the content.
struct Look {
    const char* icon;
    int labelText;
    Rectangle card;
    const char* popup;
};

// The post takes the whole width, so that the others pair up.
constexpr double left = -130, right = -5, top = -228, high = 116, pitch = 124, wide = 117;
// Rows stand in the order of Choice, which is the index here, in entries_ and in iconsContainers_;
// a new entry needs the same place in each. Gaps are 8 units both ways: the left column ends at
// -130 + 117 = -13 and the right one begins at -5. The post is -5 + 117 + 130 = 242 wide. EDIT may
// have no popup because choose() returns before it reads one.
constexpr Look looks[] = {
    {"icon_messages", 4047, {left, top, right + wide - left, 84}, PopupEnum::GAME_CENTER_POPUP},
    {"icon_option", 3683, {right, top + 92 + 2 * pitch, wide, high}, PopupEnum::OPTIONS_POPUP},
    {"icon_25", 6054, {left, top + 92, wide, high}, PopupEnum::DAILY_REWARDS_POPUP},
    {"icon_achivement", 3689, {right, top + 92, wide, high}, PopupEnum::ACHIEVEMENT_POPUP},
    {"icon_sex", 6032, {right, top + 92 + pitch, wide, high}, PopupEnum::CHOOSE_AVATAR_POPUP},
    {"icon_edit", 3685, {left, top + 92 + 2 * pitch, wide, high}, nullptr},
    {"icon_hero", 6033, {left, top + 92 + pitch, wide, high}, PopupEnum::HERO_CREW_POPUP},
};
constexpr double badgeX = 29, badgeY = -21;  // from the icon

constexpr int wholeCrewLayout = 1;
constexpr Shaking::Round iconRound = {{{-3, 5}, {3, -5}, {6, 2}, {-6, -2}}};
// Every second step leads back to the origin, so the tab rests between its jerks, while an icon
// goes from offset to offset.
constexpr Shaking::Round tabRound = {{{-3, 5}, {0, 0}, {6, 2}, {0, 0}}};

}  // namespace

// The entries come first: addCounter() hangs badges on them and sliderIn() hides their groups.
// Labels are made empty and get their words from onVillageBuilt() at the end.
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

// The group lies on the middle of the card, so its children count from there: the post, at -130
// and 242 wide, has its middle at x = -9. The icon gets a group of its own because Shaking moves
// it around the origin of its parent and puts it back to 0, 0; without that group it would lose
// its place on the card.
void MobileInventorySlider::addEntry(Choice choice) {
    const Look& look = looks[choice];
    const Rectangle& card = look.card;
    const bool isWide = card.width > wide;
    const auto group = iconsContainers_.emplace_back(addGroup({card.x + card.width / 2, card.y + card.height / 2}));
    Entry& entry = entries_[choice];
    entry.card = addStretched(*group, "card", {-card.width / 2, -card.height / 2, card.width, card.height});
    entry.icon = group->addGroup(isWide ? Place(-58, 0) : Place(0, -16))->addImage(look.icon);
    entry.icon->setMouseEnabled(false);
    entry.card->addListener("touchBegin", bind(this, &MobileInventorySlider::press, choice));
    entry.card->addListener("touchEnd", bind(this, &MobileInventorySlider::lift, choice));
    entry.label = group->addText("ink_small", isWide ? TextBox(-10, -20, 126, 40) : TextBox(-54, 20, 108, 32), {},
                                 {.vAlign = IText::MIDDLE, .multiline = false});
}

// Needs the entry from addEntry(). The icon itself stands at 0, 0, so its place is read from its
// parent: for the post -58, 0, which puts the badge at -29, -21. The badge hangs on the card's
// group and stays still while the icon shakes. A tap on it chooses at once, without press() and
// lift().
void MobileInventorySlider::addCounter(Choice choice) {
    Entry& entry = entries_[choice];
    const Point icon{double(entry.icon->parent()->x()), double(entry.icon->parent()->y())};
    entry.badge = iconsContainers_[choice]->addGroup({icon.x + badgeX, icon.y + badgeY});
    entry.badge->addImage("count_notify")->addListener("touchTap", bind(this, &MobileInventorySlider::choose, choice));
    entry.number = entry.badge->addText("notify_no", {-16, -16, 33, 33}, {}, {.vAlign = IText::MIDDLE});
    entry.shaking = make<Shaking>(entry.icon, iconRound);
}

// Runs for each village that is built, since the texts are read from the content again. The
// achievements are counted without shaking, as nothing new has come in.
void MobileInventorySlider::onVillageBuilt() {
    for (std::size_t i = 0; i < entries_.size(); ++i) entries_[i].label->setText(G::cnt->getLockit(looks[i].labelText));
    updateAchievementsCount(false);
}

std::optional<Rectangle> MobileInventorySlider::getBounds() const { return tab->getBounds(); }

// --- Counting and shaking

void MobileInventorySlider::updateRequestsCount(bool shake) {
    // With no post left, the icons finish their round and the tab stops at once. A positive count
    // with shake off changes the number alone and leaves a running shake as it is.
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

// Calming all icons first leaves a single one that shakes on. If it is the same icon, start()
// takes back the stop that was just set, and its round runs on without a jump.
void MobileInventorySlider::enableShaking(Choice choice) {
    calmIcons();
    entries_[choice].shaking->start();
    tabShaking_->start();
}

// Entries without a counter have no Shaking, hence the test for null.
void MobileInventorySlider::calmIcons() {
    for (const Entry& entry : entries_)
        if (entry.shaking) entry.shaking->stopAfterRound();
}

void MobileInventorySlider::disableShaking() { tabShaking_->stop(); }

// --- Sliding

void MobileInventorySlider::sliderUpdate(double openX) {
    // The menu opens towards smaller x, so this waits until less than 50 units are left. The flag
    // lets the entries appear once for each opening, however many updates follow; sliderIn()
    // resets it.
    if (iconsVisible_ || x() >= openX + 50) return;
    iconsVisible_ = true;
    GUIAnimateUtil::showObjectsUp(iconsContainers_);
}

void MobileInventorySlider::sliderOut() { tabIcon_->setScaleX(1); }

// Also sets the first state, from the constructor. Running tweens are killed before the groups are
// hidden, or they would go on changing hidden entries.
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
    // A card that is still held springs back first, as pressed_ has room for one.
    release();
    pressed_ = choice;
    // An entry that is still fading in is not squashed, but it is already marked as pressed, so
    // lifting the finger chooses it all the same.
    if (iconsContainers_[choice]->alpha() < 1) return;
    Tween::killOf(entries_[choice].icon.get());
    Tween::to(entries_[choice].icon, 0.12, {{"scaleX", 0.77}, {"scaleY", 0.5}});
}

void MobileInventorySlider::onMouseMove() {
    // Once the finger leaves the card, pressed_ is empty and the later lift() chooses nothing,
    // even if the finger has come back.
    if (pressed_ && !entries_[*pressed_].card->node->getHitNode(G::stage->mouseX(), G::stage->mouseY())) release();
}

void MobileInventorySlider::lift(Choice choice) {
    if (pressed_ == choice) choose(choice);
    release();
}

// The icon wobbles back into shape.
void MobileInventorySlider::release() {
    // Emptied before anything else, so a second call finds nothing to do. The four steps run one
    // after another for 0.48 seconds and end at scale 1, which undoes the squash of press().
    const auto choice = std::exchange(pressed_, std::nullopt);
    if (!choice || iconsContainers_[*choice]->alpha() < 1) return;
    constexpr double steps[][3] = {{0.2, 1.1, 1.2}, {0.12, 1.05, 1.35}, {0.12, 0.85, 0.75}, {0.04, 1, 1}};
    const auto wobble = platform::Timeline::create();
    for (const auto& [seconds, across, down] : steps)
        wobble->append(Tween::to(entries_[*choice].icon, seconds, {{"scaleX", across}, {"scaleY", down}}));
}

// EDIT changes the mode and must leave before the popup is looked up, as its row has none. The
// avatar's popup opens only after the workers' queue is cancelled, and the heroes' popup alone
// gets an argument.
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
