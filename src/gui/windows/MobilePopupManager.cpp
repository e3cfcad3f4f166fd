/*
 * Creates windows by name and decides which of them shows. A window goes from createPopup by way
 * of enqueue to showPopup, or waits in queuedPopups_ while another is open or the layer is locked.
 * When a shown window has gone, its `removed` signal leads to onPopupRemoved, which makes the
 * topmost window left the current one or, with none left and no lock, lets showNext open the next.
 * A notice overrides this: while notice_ is set, other windows are put back into the queue and the
 * closing methods of the manager hold still.
 */
#include "gui/windows/MobilePopupManager.h"

#include "core/analytics/Statistics.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "gui/display/Drawing.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/GUIImage.h"
#include "gui/windows/PopupKind.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "link/ClientToServer.h"
#include "media/Layers.h"
#include "platform/stage/DoubleTap.h"
#include "platform/stage/Sprite.h"
#include "platform/stage/Stage.h"
#include "progress/happiness/MobileHappinessLevelUpPopup.h"
#include "shop/MobileShopPopup.h"

namespace fern {

namespace {

constexpr std::size_t mostArguments = 6;

// The blocker is a tiny square of one color, stretched over the stage: a stage 960 wide scales it
// by 240.
constexpr int blockerSide = 4;
constexpr std::uint32_t blockerColor = 0x261400;
constexpr double blockerAlpha = 0.7;

const PopupKind* findKind(std::string_view name) {
    for (const auto* room : popupsByRoom)
        for (const PopupKind& kind : *room)
            if (kind.name == name) return &kind;
    return nullptr;
}

// Starts with the widget itself, so a window is its own window. Null means that the widget is in
// none.
const MobilePopupWindow* windowOf(const GUIContainer& widget) {
    for (const GUIContainer* outer = &widget; outer; outer = outer->parent())
        if (const auto* window = dynamic_cast<const MobilePopupWindow*>(outer)) return window;
    return nullptr;
}

Ref<platform::Sprite> makeBlockerSquare() {
    const auto square = make<platform::Sprite>();
    Drawing::drawRectangle(square->graphics, blockerSide, blockerSide, blockerColor, 0, 0, blockerAlpha);
    return square;
}

template<class Square>
void stretchOverStage(Square& square) {
    square.setScaleX(double(G::stage->stageWidth()) / blockerSide);
    square.setScaleY(double(G::stage->stageHeight()) / blockerSide);
}

}  // namespace

MobilePopupManager::MobilePopupManager() : blocker_(make<GUIImage>()), blockerSprite_(makeBlockerSquare()) {
    G::layers->popupLayer->addChild(node);
    // While the current window rests, which lasts until its `wake`, taps that ask for the ground
    // are refused.
    node->addListener(platform::GroundQuestion::TYPE, bind(this, [this](platform::GroundQuestion& tap) {
                          if (currentPopup_ && currentPopup_->isResting()) tap.refuseTap();
                      }));
    paintBlocker();
    G::c2s->gameWillReload.add(bind(this, &MobilePopupManager::hideBlocker));
}

MobilePopupManager::~MobilePopupManager() = default;

// --- Opening

MobilePopupManager::Window MobilePopupManager::createPopup(std::string_view name, std::vector<Value> arguments) {
    const PopupKind* kind = findKind(name);
    if (!kind) {
        G::handleContentError("missing_popup", {{"name", name}});
        return nullptr;
    }
    if (arguments.size() > mostArguments) throw Error("Not supported number of parameters!");

    const Window popup = kind->create(Value::list(std::move(arguments)));
    if (!popup) return nullptr;
    // Comes before showing, because the opening tween grows the window from a tiny scale to the
    // one it has by then.
    popup->setScale(popup->getPopupScale());
    // This name is the key for removePopup, for the queue, for the news check in leaveVillage and
    // for building a notice again.
    popup->windowTypeName = name;
    return popup;
}

// The statistic goes out when the window is asked for, even if it then has to wait. addPopupOnTop
// sends none.
MobilePopupManager::Window MobilePopupManager::addPopup(std::string_view name, std::vector<Value> arguments) {
    const Window popup = createPopup(name, std::move(arguments));
    if (!popup) return nullptr;
    WindowShowStatistic(name, popup->getAdditionalStatsData()).dispatchStatistic();
    enqueue(popup);
    return popup;
}

void MobilePopupManager::enqueue(const Window& popup) {
    // Children include the blocker and windows that still slide out, so a new window waits until
    // those have gone, too.
    if (numChildren() > 0 || locked_ || currentPopup_)
        queuedPopups_.push_back(popup);
    else
        showPopup(popup);
}

MobilePopupManager::Window MobilePopupManager::addPopupOnTop(std::string_view name, std::vector<Value> arguments) {
    const Window popup = createPopup(name, std::move(arguments));
    showPopup(popup);
    return popup;
}

// While locked, addPopup would leave the answer in the queue, so it goes on top instead.
MobilePopupManager::Window MobilePopupManager::addAnswer(std::string_view name, std::vector<Value> arguments) {
    return locked_ ? addPopupOnTop(name, std::move(arguments)) : addPopup(name, std::move(arguments));
}

void MobilePopupManager::addNotice(std::string_view name) {
    // Clears first, which also lifts the lock and an older notice. Windows sent away here may
    // still be sliding out, and then the new notice lands in the queue; showNext prefers notice_
    // to whatever else waits there.
    clear();
    notice_ = addPopup(name);
}

void MobilePopupManager::removeCurrentPopupAndShowNew(std::string_view name, std::vector<Value> arguments) {
    removeCurrentPopup();
    addPopupOnTop(name, std::move(arguments));
}

// Also serves for a window that waits or is already shown: it leaves the queue and its old place
// among the children, and comes back as the topmost. Empty references and windows already closing
// are ignored.
void MobilePopupManager::showPopup(const Window& popup) {
    if (!popup || popup->isRemoved()) return;
    const Window shown = popup;  // the caller's reference may lie in the queue
    std::erase(queuedPopups_, shown);
    if (notice_ && shown != notice_) return queuedPopups_.push_back(shown);
    removeChild(shown);
    // Added before the window, so that it dims what was there and not the window itself.
    if (shown->showBlocker()) showBlocker();
    currentPopup_ = shown;
    addChild(shown);
    shown->removed.addOnce(bind(this, &MobilePopupManager::onPopupRemoved));
    shown->showed.dispatch();
    G::gui->bottomPanel->hideBothSliders();
}

// The blocker goes first: beside it, a window that a listener adds would wait for ever.
void MobilePopupManager::showNext() {
    std::erase_if(queuedPopups_, [](const Window& popup) { return popup->isRemoved(); });
    hideBlocker();
    // A notice that was closed all the same is built anew from its name, and so comes back until
    // `clear`.
    if (notice_) return showPopup(notice_->isRemoved() ? notice_ = createPopup(notice_->windowTypeName) : notice_);
    if (!queuedPopups_.empty()) return showPopup(queuedPopups_.front());
    noMorePopups.dispatch();
}

// --- Closing

// The lock holds back what waits. What is open on the screen has to stay current, or nobody could close it.
void MobilePopupManager::onPopupRemoved() {
    currentPopup_ = nullptr;
    std::vector<Window> shown = shownPopups();
    // While locked, a window that is sliding out must not become current. If none but such windows
    // are left, only the blocker goes, and the queue stays as it is until setLocked(false).
    if (locked_) std::erase_if(shown, [](const Window& popup) { return popup->isRemoved(); });
    if (shown.empty()) return locked_ ? hideBlocker() : showNext();
    currentPopup_ = shown.front();
    showBlocker(-1);
}

void MobilePopupManager::removeCurrentPopup() {
    if (notice_) return;
    // Holds a reference of its own, since listeners that run during `remove` may change
    // currentPopup_.
    if (const Window popup = currentPopup_) popup->remove();
}

void MobilePopupManager::removePopup(std::string_view name) {
    removePopupFromQueue(name);
    for (const Window& popup : shownPopups())
        if (popup->windowTypeName == name) popup->remove();
}

// Looks at the queue first and then at the news for home, and stops at the first match, so a
// second window of that name goes on waiting.
bool MobilePopupManager::removePopupFromQueue(std::string_view name) {
    const auto isMeant = [&](const Window& popup) { return popup->windowTypeName == name; };
    for (std::deque<Window>* waiting : {&queuedPopups_, &newsForHome_}) {
        const auto found = std::ranges::find_if(*waiting, isMeant);
        if (found == waiting->end()) continue;
        const Window dropped = *found;  // dies when the queue is whole again
        waiting->erase(found);
        return true;
    }
    return false;
}

void MobilePopupManager::removeAllVisiblePopups() {
    if (notice_) return;
    hideBlocker();
    // Walks over a copy, and leaves the current window for last. As removePopup goes by name, it
    // also drops the first waiting window of each name it closes.
    for (const Window& popup : shownPopups())
        if (popup != currentPopup_) removePopup(popup->windowTypeName);
    removeCurrentPopup();
}

void MobilePopupManager::removePopupAndLockLayer() {
    // Locks first, so that the end of the closing windows does not bring up the next from the
    // queue.
    setLocked(true);
    removeAllVisiblePopups();
}

void MobilePopupManager::clearPopupQueue() {
    // The queue is emptied before the loop, so a window that a listener adds meanwhile does not
    // disturb it. Listeners to `removed` are dropped and hear nothing of these windows; those to
    // `closing` still do.
    for (const Window& popup : std::exchange(queuedPopups_, {})) {
        hideBlocker();
        popup->removed.removeAll();
        popup->remove();
    }
}

void MobilePopupManager::clear() {
    // Has to come first: with a notice set, removeAllVisiblePopups would return without closing
    // anything.
    notice_ = nullptr;
    MobilePopupWindow::showWorldAgain();
    // News go into the queue so that clearPopupQueue takes them along.
    std::ranges::move(std::exchange(newsForHome_, {}), std::back_inserter(queuedPopups_));
    clearPopupQueue();
    removeAllVisiblePopups();
    currentPopup_ = nullptr;
    // Set directly, because setLocked(false) without a current window would call showNext.
    locked_ = false;
}

// --- Journeys

void MobilePopupManager::leaveVillage() {
    // Relies on windowTypeName being a name that findKind knows. What is not news is destroyed at
    // once, without sliding out.
    for (const Window& popup : std::exchange(queuedPopups_, {}))
        if (findKind(popup->windowTypeName)->isNews)
            newsForHome_.push_back(popup);
        else
            popup->destroy();
}

void MobilePopupManager::comeHome() {
    // The first may open right away; the others then find it on the layer and wait in their old
    // order.
    for (const Window& popup : std::exchange(newsForHome_, {})) enqueue(popup);
}

// --- How things stand

void MobilePopupManager::setLocked(bool locked) {
    // A notice cannot be locked out: with one set, the result is always unlocked. Without a
    // current window, unlocking opens the next, or fires noMorePopups if none waits.
    locked_ = locked && !notice_;
    if (!locked_ && !currentPopup_) showNext();
}

// Counts down from the last child, which is drawn on top. The cast leaves out the blocker; windows
// that slide out are included.
std::vector<MobilePopupManager::Window> MobilePopupManager::shownPopups() const {
    std::vector<Window> popups;
    for (int i = numChildren(); i-- > 0;)
        if (const auto popup = refCast<MobilePopupWindow>(getChildAt(i))) popups.push_back(popup);
    return popups;
}

bool MobilePopupManager::isEmpty() const { return queuedPopups_.empty() && shownPopups().empty(); }

std::string MobilePopupManager::getCurrentPopupType() const {
    return currentPopup_ ? currentPopup_->windowTypeName : "";
}

Value MobilePopupManager::getPopupAdditionalStatsData() const {
    return currentPopup_ ? currentPopup_->getAdditionalStatsData() : Value();
}

bool MobilePopupManager::hearsBackKey(const GUIContainer& widget) const {
    const MobilePopupWindow* window = windowOf(widget);
    return window ? window->hasAttention() : shownPopups().empty();
}

template<class T>
Ref<T> MobilePopupManager::findShown() const {
    for (const Window& popup : shownPopups())
        if (const auto found = refCast<T>(popup); found && !popup->isRemoved()) return found;
    return nullptr;
}

bool MobilePopupManager::updateHappinessLvlUpPopup(int amount) {
    const auto popup = findShown<MobileHappinessLevelUpPopup>();
    if (popup) popup->updateBonusCount(amount);
    return bool(popup);
}

bool MobilePopupManager::switchShopTab(std::string_view tabName, std::string_view id) {
    const auto shop = findShown<MobileShopPopup>();
    if (shop) shop->switchTab(tabName, id);
    return bool(shop);
}

// --- The blocker

void MobilePopupManager::showBlocker(int offset) {
    hideBlocker();
    if (offset >= 0) return addChild(blocker_);
    addChildAt(blocker_, std::max(0, numChildren() + offset));
}

void MobilePopupManager::hideBlocker() { removeChild(blocker_); }

void MobilePopupManager::addBlockerToStage() {
    // Stretched on each call, so that it fits the stage as it is now.
    stretchOverStage(*blockerSprite_);
    G::stage->addChild(blockerSprite_);
}

void MobilePopupManager::removeBlockerFromStage() { blockerSprite_->removeFromParent(); }

void MobilePopupManager::paintBlocker() {
    // Alpha goes into the top byte: 0.7 * 255 + 0.5 = 179, or 0xB3, which makes the fill
    // 0xB3261400.
    constexpr std::uint32_t fill = std::uint32_t(blockerAlpha * 255 + 0.5) << 24 | blockerColor;
    GUIAssets::setImageBitmapData("blocker", *blocker_, make<platform::Bitmap>(blockerSide, blockerSide, fill));
    stretchOverStage(*blocker_);
}

void MobilePopupManager::restoreAfterContextLoss() {
    paintBlocker();
    Logger::warn("Recreating PopupManager.");
}

}  // namespace fern
