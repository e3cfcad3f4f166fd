#include "world/input/UserInputManager.h"

#include <algorithm>
#include <cmath>

#include "characters/land/SingleExpansion.h"
#include "core/Config.h"
#include "core/G.h"
#include "core/log/PopupLogger.h"
#include "economy/Player.h"
#include "gui/display/StageUtil.h"
#include "gui/windows/MobilePopupManager.h"
#include "lumencore/Device.h"
#include "lumencore/scene/NodeTouchEvent.h"
#include "media/Layers.h"
#include "platform/run/Application.h"
#include "platform/stage/WheelEvent.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "quests/tutorial/Tutorial.h"
#include "startup/Main.h"
#include "world/camera/Camera.h"
#include "world/GameManager.h"
#include "world/GameState.h"
#include "world/input/TouchUtil.h"
#include "world/map/TransformationUtil.h"
#include "world/path/PathFinder.h"
#include "world/tasks/CommandList.h"
#include "world/tasks/WalkToTileCommand.h"

namespace fern {

using platform::KeyEvent;
using platform::TouchEvent;

namespace {

constexpr double SWIPE_EPSILON = 15;  // pixels that a finger may slip during a tap
constexpr double EDGE_PERCENTAGE_WIDTH = 0.15;
constexpr int MIN_SPEED = 1;  // of the view at the edges, in units of the world a frame
constexpr int MAX_SPEED = 30;

Point pointer() { return {G::stage->mouseX(), G::stage->mouseY()}; }
Point wholePixels(Point from, Point to) { return {std::trunc(to.x - from.x), std::trunc(to.y - from.y)}; }
bool isSwipe(Point way) { return way.x * way.x + way.y * way.y > SWIPE_EPSILON * SWIPE_EPSILON; }

// Negative before the middle of the screen, which lies between `begin` and `end`.
int depthInBand(double place, double begin, double end) {
    return place >= end ? int(place - end) : place <= begin ? int(place - begin) : 0;
}

// Between two villages only windows hear the player.
bool isListening() { return Main::gameStarted && (G::main->standsVillage() || G::popwMgr->showsWindow()); }

// Never 0, also where the way out is straight.
double scrollSpeed(int depth, double band) { return std::trunc(depth / band * (MAX_SPEED - MIN_SPEED) + MIN_SPEED); }

}  // namespace

void UserInputManager::clearTouchPoints() {
    if (G::inputMgr) G::inputMgr->resetTouchPoints();
}

// --- Listening

void UserInputManager::init() {
    oldMousePos_ = pointer();
    G::device->addListener(lumencore::Device::NONE_NODE_TOUCHED, bind(this, &UserInputManager::moveToPoint));
    const int width = G::stage->fullScreenWidth(), height = G::stage->fullScreenHeight();
    edge_ = {std::trunc(width * EDGE_PERCENTAGE_WIDTH), std::trunc(height * EDGE_PERCENTAGE_WIDTH)};
    noMoveRect_ = {edge_.x, edge_.y, width - 2 * edge_.x, height - 2 * edge_.y};
    canAddListeners_ = true;
    addListeners();
}

void UserInputManager::addListeners() {
    if (!canAddListeners_) return;
    platform::Application::instance().addEventListener("keyDown", bind(this, &UserInputManager::handleBackButton));
    G::stage->addEventListener("touchTap", bind(this, &UserInputManager::onTap));
    G::stage->addEventListener("touchMove", bind(this, &UserInputManager::onTouchMove));
    G::stage->addEventListener("touchBegin", bind(this, &UserInputManager::onTouchBegin));
    G::stage->addEventListener("touchEnd", bind(this, &UserInputManager::onTouchEnd));
    G::stage->addEventListener("mouseWheel", bind(this, &UserInputManager::onWheel));
    if (G::cfg->ext["editor"].isTrue())
        G::stage->addEventListener("keyDown", bind(this, &UserInputManager::onDeveloperKey));
}

void UserInputManager::removeListeners() {
    G::stage->removeEventListener("touchTap", bind(this, &UserInputManager::onTap));
    G::stage->removeEventListener("touchMove", bind(this, &UserInputManager::onTouchMove));
    G::stage->removeEventListener("touchBegin", bind(this, &UserInputManager::onTouchBegin));
    G::stage->removeEventListener("touchEnd", bind(this, &UserInputManager::onTouchEnd));
    G::stage->removeEventListener("mouseWheel", bind(this, &UserInputManager::onWheel));
    resetTouchPoints();
}

void UserInputManager::registerForInputAction(const platform::EventListener& listener, int priority) {
    G::stage->addEventListener("touchTap", listener, priority);
}

void UserInputManager::unregisterForInputAction(const platform::EventListener& listener) {
    G::stage->removeEventListener("touchTap", listener);
}

// --- Fingers

void UserInputManager::onTouchBegin(TouchEvent& event) {
    if (PopupLogger::isShown()) return;
    if (!isListening()) return;
    const Point place = pointer();
    followsFinger_ = !G::popwMgr->showsWindow() && !G::layers->guiLayer->getHitNode(place.x, place.y) &&
                     !G::layers->topBarLayer->getHitNode(place.x, place.y);

    touchDown_ = oldMousePos_ = place;
    G::enterFrame.add(bind(this, &UserInputManager::swipe));
    G::stage->addEventListener("mouseUp", bind(this, &UserInputManager::onMouseUpOnMap));
    if (!event.shiftKey) addTouchPoint(event);
    G::device->dispatchInputEvent(event);
}

void UserInputManager::addTouchPoint(const TouchEvent& event) {
    forgetLiftedFingers();
    if (touchPoints_.empty()) TouchUtil::offset.reset();  // a pinch and the wheel touch what is held, and do not tap
    mouseMoved_ = false;
    touchPoints_.push_back({event.touchPointId, {event.stageX, event.stageY}});
    startPinch();
    if (touchPoints_.size() > 1) WorldObject::editModeSwitcher->stopWait();
}

// A finger that was lifted over something else, or left with the application, has no tap to end it.
void UserInputManager::forgetLiftedFingers() {
    if (std::erase_if(touchPoints_, [](const TouchPoint& touch) { return touch.isLifted; }) > 0) {
        isWheel_ &= !touchPoints_.empty();
        startPinch();
    }
    if (touchPoints_.empty()) startedZooming_ = false;
}

// A third finger holds the zoom. When one of the three leaves, it goes on from where it is.
void UserInputManager::startPinch() {
    if (touchPoints_.size() != 2) return;
    zoomStartValue_ = G::camera->currentZoom();
    zoomTouchStartDistance_ = touchDistance();
    startedZooming_ = true;
}

double UserInputManager::touchDistance() const { return distance(touchPoints_[0].point, touchPoints_[1].point); }

void UserInputManager::onTouchMove(TouchEvent& event) {
    for (TouchPoint& touch : touchPoints_)
        if (touch.id == event.touchPointId) touch.point = {event.stageX, event.stageY};
    if (touchPoints_.size() != 2 || !Tutorial::isCompleted() || G::popwMgr->showsWindow()) return;
    mouseMoved_ = true;
    TouchUtil::touchEnded();  // the finger that stays longer drags neither the map nor what it lies on
    if (zoomTouchStartDistance_ <= 0) return;
    const double zoom = zoomStartValue_ * touchDistance() / zoomTouchStartDistance_;
    G::camera->setCurrentZoom(isWheel_ ? G::camera->restingZoom(zoom) : zoom);
}

// Fingers can hold the zoom beyond its limits. The wheel cannot, so there it turns in vain.
void UserInputManager::onWheel(platform::WheelEvent& event) {
    constexpr double step = 0.01;  // the least that shows
    const double zoom = G::camera->currentZoom();
    const double next = G::camera->restingZoom(event.notches > 0 ? zoom + step : zoom - step);
    if (std::abs(next - zoom) < step / 2)
        event.preventDefault();
    else if (touchPoints_.empty())
        isWheel_ = !G::popwMgr->showsWindow();
}

void UserInputManager::onTouchEnd(TouchEvent& event) {
    for (TouchPoint& touch : touchPoints_) touch.isLifted |= touch.id == event.touchPointId;
    G::enterFrame.addOnce(bind(this, &UserInputManager::forgetLiftedFingers));  // the tap comes before
    G::device->dispatchInputEvent(event);
}

void UserInputManager::onMouseUpOnMap() {
    swipe();  // the rest of the way: a quick flick has seen no frame at all
    endTouch();
    G::stage->removeEventListener("mouseUp", bind(this, &UserInputManager::onMouseUpOnMap));
    G::enterFrame.addOnce(bind(this, [this] { deleteClick = false; }));  // the tap comes before
}

// Also when the pointer leaves the stage. Should it come back, its release is still no tap.
void UserInputManager::endTouch() {
    TouchUtil::touchEnded();
    G::enterFrame.remove(bind(this, &UserInputManager::swipe));
    followsFinger_ = hasReportedMove_ = false;
}

void UserInputManager::onTap(TouchEvent& event) {
    const bool isOfPinch = startedZooming_;
    forgetLiftedFingers();
    if (isOfPinch) return;
    if (!isListening() || std::exchange(deleteClick, false)) return;
    if (event.target != G::stage.get()) return;  // something lies over the scene
    ++clicksOnStage_;
    onStageClick.dispatch(event);
    G::device->dispatchInputEvent(event);
}

// --- Moving the view

void UserInputManager::swipe() {
    if (touchPoints_.size() == 2) return;
    const bool isOnItsWay = isSwipe(wholePixels(oldMousePos_, pointer()));
    if (isOnItsWay) deleteClick = true;
    if (TouchUtil::swipeObject()) return;
    if (followsFinger_) return moveWorld();
    mouseMoved_ |= isOnItsWay;  // what began on a button does not end as a tap on the map
}

void UserInputManager::moveWorld() {
    if (startedZooming_ || G::camera->isLocked() || !Tutorial::isCompleted()) return;
    const Point place = pointer();
    const bool isFar = isSwipe({place.x - touchDown_.x, place.y - touchDown_.y});
    if (isFar) deleteClick = true;
    const bool isOffStage =
        place.x < 0 || place.y < 0 || place.x > StageUtil::stageWidth || place.y > StageUtil::stageHeight;
    if (isOffStage && !Camera::inFullscreen) return endTouch();

    const Point way = wholePixels(oldMousePos_, place);
    G::camera->moveCenter(-way.x / G::camera->currentZoom(), -way.y / G::camera->currentZoom());
    oldMousePos_ = {oldMousePos_.x + way.x, oldMousePos_.y + way.y};  // the rest counts on the next frame
    if (!isFar && (std::abs(way.x) <= 1 || std::abs(way.y) <= 1)) return;
    mouseMoved_ = true;
    if (!std::exchange(hasReportedMove_, true))
        G::questReqDispatcher->update(QuestRequirementType::DO_ACTION, "mouse_move");
    WorldObject::editModeSwitcher->stopWait();
}

bool UserInputManager::doEdgeScroll() const {
    return deleteClick && Tutorial::isCompleted() &&
           TransformationUtil::mouseToTileCoords().inRange(0, G::cfg->MAX_COLUMN, 0, G::cfg->MAX_ROW);
}

// The further out, the faster, and away from the middle of the screen.
void UserInputManager::edgeScroll() {
    const Point place = pointer();
    if (noMoveRect_.contains(place.x, place.y)) return;
    const int x = int(place.x - G::stage->fullScreenWidth() / 2.0);
    const int y = int(place.y - G::stage->fullScreenHeight() / 2.0);
    int outX = depthInBand(place.x, noMoveRect_.x, noMoveRect_.right());
    int outY = depthInBand(place.y, noMoveRect_.y, noMoveRect_.bottom());
    if (outX != 0)
        outY = y * outX / x;
    else if (outY != 0)
        outX = x * outY / y;
    G::camera->moveCenter(scrollSpeed(outX, edge_.x), scrollSpeed(outY, edge_.y));
}

// --- Taps on the ground

void UserInputManager::moveToPoint(TouchEvent& tap) {
    if (tap.type != "touchTap" || !(G::stateMgr->isInNormalMode() || G::stateMgr->isInFriendMode())) return;

    const Point place = TransformationUtil::stageToWorld({std::trunc(tap.stageX), std::trunc(tap.stageY)});
    const Ref<Tile> tile = TransformationUtil::getTileUnderPoint(place, false);
    if (tile && !G::stateMgr->isInFriendMode())
        if (const Ref<SingleExpansion> land = TransformationUtil::getExpansionUnderTile(*tile);
            land && !land->isUnlocked())
            return land->performExpansionAction();

    if (!G::player->commandList || !G::player->commandList->isNotBusy()) return;
    if (!tile) return sendHeroTo(TransformationUtil::getTileUnderPoint(place), false);
    if (!tile->collider) return sendHeroTo(tile, true);
    const Ref<lumencore::Node> node = tile->collider->getNode();
    node->dispatch(std::string_view(tap.type),
                   *make<lumencore::NodeTouchEvent>(node, tap.type, tap.stageX, tap.stageY));
}

void UserInputManager::sendHeroTo(const Ref<Tile>& tile, bool showsDust) {
    const Ref<Tile> start = G::player->hero->getTile();
    if (!start || !tile) return;  // the server has sent a larger map, which is not built yet
    if (!PathFinder::findPath(*start, *tile)) return Hero::showUnreachable(tile->transformedCenter);
    if (start == tile) return;
    if (showsDust) tile->playTapAnimation();
    const auto walk = make<WalkToTileCommand>(tile);
    walk->setPath(PathFinder::getPath());
    G::player->commandList->cancelQueue();
    G::player->commandList->add(walk);
}

// --- Keys

void UserInputManager::handleBackButton(KeyEvent& key) {
    if (key.keyCode != KeyEvent::back) return;
    key.preventDefault();
    key.stopImmediatePropagation();
    if (Tutorial::isCompleted() && backSignal.count() > 0)
        backSignal.dispatch();
    else
        G::addCloseAppDialog();
}

void UserInputManager::onDeveloperKey(KeyEvent& key) {
    if (key.keyCode == 113 || key.keyCode == 114) G::gameMgr->setGridVisibility(key.keyCode == 113);
    if (key.keyCode == 'Z') G::camera->setCurrentZoom(G::camera->currentZoom() * 0.9);
    if (key.keyCode == 'X') G::camera->setCurrentZoom(G::camera->currentZoom() * 1.1);
}

}  // namespace fern
