/*
 * Shows a visitor's offer of help as an avatar on the map that opens into a question, and plays
 * the visitor's work after a yes. It is built once the name and picture have arrived. look_ leads
 * from closed through opening to open, then back through closing, or on to answered, after which
 * the question cannot be opened again. move() glides to a tile, where performAssociatedAction()
 * fills a bar. Work that is completed or skipped ends with the idle signal, while stop() clears
 * the glide, the bar and the watch on the player.
 */
#include "social/visits/ActionMarker.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "friends/MobileFriendAvatar.h"
#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/Widgets.h"
#include "lumencore/clips/MetaNodes.h"
#include "media/Clips.h"
#include "media/Layers.h"
#include "platform/run/Tween.h"
#include "social/PartnerManager.h"
#include "world/camera/Camera.h"
#include "world/GameManager.h"
#include "world/GameState.h"
#include "world/map/Tile.h"
#include "world/tasks/WorldObjectActionComponent.h"
#include "world/WorldObject.h"

namespace fern {

using lumencore::Clip;
using platform::Tween;

namespace {

constexpr int acceptText = 308;
constexpr int declineText = 309;
constexpr int questionText = 312;
constexpr int workingText = 3680;

constexpr const char* opening = "1";
constexpr double heightAboveAnchor = 60;
constexpr Point closedAvatarPlace{0, -6};
constexpr Point questionRoom{380, 250};  // to each side, the panels along the edges included
constexpr int barFull = 250, barStep = 5;
constexpr double glideSeconds = 1;

Ref<QueueableComponent> workOn(const Tile& tile) { return tile.collider ? tile.collider->actionComponent : nullptr; }

}  // namespace

ActionMarker::ActionMarker(std::string visitorId, const Ref<Tile>& tile, Signal<>& macroEnded)
    : visitorId_(std::move(visitorId)), anchorTile_(tile) {
    macroEnded.addOnce(bind(this, &ActionMarker::destroy));
    G::partnerMgr->getFriendData(visitorId_)->callWhenNameAndAvatarFilled(bind(this, &ActionMarker::build));
}

ActionMarker::~ActionMarker() = default;

void ActionMarker::build() {
    // The macro may have ended, and destroy() have run, before the name and picture arrived.
    if (container->isDisposed()) return;
    clip_ = Clips::make("fx_tooltip_friends_help");
    clip_->addListener(Clip::ANIMATION_FINISHED, bind(this, &ActionMarker::onAnimationFinished));
    const auto clipNode = make<lumencore::Node>();
    clipNode->addRenderable(clip_);
    clipNode->addListener("touchTap", bind(this, &ActionMarker::open));
    container->node->addChild(clipNode);

    avatar_ = container->add(make<MobileFriendAvatar>(visitorId_, 50, 50));
    avatar_->addListener("touchTap", bind(this, &ActionMarker::open));
    addQuestion();
    // Starts in the resting state, with the question hidden and the avatar in its small place.
    showClosed(Look::closed);

    container->setPosition(anchorPoint().x, anchorPoint().y - heightAboveAnchor);
    G::layers->ingameHudLayer->addChild(container->node);
}

void ActionMarker::addQuestion() {
    question_ = container->addGroup();
    question_->addForeignText("hint_1", {-110, -146, 300, 76}, G::cnt->getLockit(questionText),
                              {.parameters = {G::partnerMgr->getFriendData(visitorId_)->firstName()},
                               .hAlign = IText::LEFT,
                               .vAlign = IText::MIDDLE});
    question_->addButton("decline", "button_mobile_red_ipad", {-98, -22, 0.6, 0.68}, G::cnt->getLockit(declineText),
                         bind(this, &ActionMarker::decline));
    question_->addButton("accept", "button_mobile_green_ipad", {98, -22, 0.6, 0.68}, G::cnt->getLockit(acceptText),
                         bind(this, &ActionMarker::accept));
}

Point ActionMarker::anchorPoint() const {
    const Ref<WorldObject>& object = anchorTile_->collider;
    // A tile without an object still has a centre to stand above. This is worked out anew for each
    // move, since the tile changes.
    return object ? Point{double(object->getGuiX()), double(object->getGuiY())} : anchorTile_->transformedCenter;
}

void ActionMarker::destroy() {
    // Both the end of the macro and a refusal lead here, so a second call must do nothing.
    if (container->isDisposed()) return;
    stop();
    G::enterFrame.remove(bind(this, &ActionMarker::followClip));
    G::stateMgr->changed.remove(bind(this, &ActionMarker::close));
    container->node->detachFromParent();
    container->dispose();
    // The bar lies in a layer of the game and not in the container, and so has to be disposed of
    // separately.
    if (progressBar_) progressBar_->dispose();
    onHidden.dispatch();
}

// --- Opening and closing

// Not in the middle of placing, planting or charming: those modes would take the panel away from this one.
void ActionMarker::open() {
    GameState& mode = *G::stateMgr;
    // A marker that is moving, open or answered ignores the tap, so the animation is not started
    // twice.
    if (look_ != Look::closed || !(mode.isInNormalMode() || mode.state() == GameState::FRIEND_VISIT_MARKERS)) return;
    look_ = Look::opening;
    container->node->detachFromParent();
    G::layers->ingameHudLayer->addChild(container->node);  // above the other markers
    clip_->playAnimation(opening, 0, 1);
    G::enterFrame.add(bind(this, &ActionMarker::followClip));

    mode.switchToNormalMode();  // another visitor's question closes
    mode.activateVisitMarkersMode();
    // Added only after the two switches above, or this marker's own change of mode would close it
    // at once.
    mode.changed.addOnce(bind(this, &ActionMarker::close));
    onRevealed.dispatch();
    bringIntoView();
}

// At the edge of the screen the question would be cut off.
void ActionMarker::bringIntoView() const {
    // With a view 1000 wide, the marker may be up to 500 - 380 = 120 from the centre before the
    // camera moves. In a view narrower than 760 the limit is negative, and the camera always
    // moves.
    const Point place{double(container->x()), double(container->y())}, center = G::camera->getCenterPosition();
    if (std::abs(place.x - center.x) > G::camera->currentWidth() / 2 - questionRoom.x ||
        std::abs(place.y - center.y) > G::camera->currentHeight() / 2 - questionRoom.y)
        G::camera->animateTo(place);
}

void ActionMarker::close() {
    look_ = Look::closing;
    // Plays back from the last frame: 12 frames start at 11. The lower bound keeps a clip without
    // frames from starting at -1.
    clip_->playAnimationBackwards(opening, std::max(clip_->totalFrames() - 1, 0), 1, true);
    G::enterFrame.add(bind(this, &ActionMarker::followClip));
    question_->setVisible(false);
    onHidden.dispatch();
}

void ActionMarker::followClip() {
    // The clip carries a point named "avatar" that moves with the animation; copying it on each
    // frame keeps the picture inside the bubble.
    for (const lumencore::MetaNode& point : metaNodes(*clip_))
        if (point.name == "avatar") avatar_->setPosition(point.x, point.y);
}

void ActionMarker::onAnimationFinished() {
    if (look_ == Look::closing) return showClosed(Look::closed);
    // The end of an animation matters only while opening or closing; in a resting state it must
    // not reveal the question.
    if (look_ != Look::opening) return;
    look_ = Look::open;
    G::enterFrame.remove(bind(this, &ActionMarker::followClip));
    // Once more by hand, as the frame listener is gone and the avatar must match the final frame.
    followClip();
    question_->setVisible(true);
}

void ActionMarker::showClosed(Look look) {
    look_ = look;
    G::enterFrame.remove(bind(this, &ActionMarker::followClip));
    clip_->playAnimation(opening, 0, 0);
    avatar_->setPosition(closedAvatarPlace.x, closedAvatarPlace.y);
    question_->setVisible(false);
}

// --- The player's answer

void ActionMarker::answer() {
    // The marker looks closed, but since its state is answered, open() refuses it.
    showClosed(Look::answered);
    // Leaving the markers mode comes next in both answers, and must not run close() on an answered
    // marker.
    G::stateMgr->changed.remove(bind(this, &ActionMarker::close));
}

void ActionMarker::accept() {
    // The buttons count only when the question is fully open, so a second tap cannot answer again.
    if (look_ != Look::open) return;
    answer();
    accepted.dispatch();
    G::stateMgr->deactivateVisitMarkersMode();
}

void ActionMarker::decline() {
    if (look_ != Look::open) return;
    answer();
    G::stateMgr->deactivateVisitMarkersMode();
    // The marker is gone before declined is sent, so listeners hear onHidden first. An accepted
    // marker stays for the work.
    destroy();
    declined.dispatch();
}

// --- At work

bool ActionMarker::isBusy(const Tile& tile) {
    const Ref<QueueableComponent> work = workOn(tile);
    return work && work->assignedHero;
}

// A hero may have begun here while the marker was on its way.
void ActionMarker::performAssociatedAction() {
    if (isBusy(*anchorTile_)) return skip();
    // The bar is made at the first job and used again for later ones, starting from 0 each time.
    if (!progressBar_)
        progressBar_ = make<GUIProgressBar>("progressbar_work", 162, 24, 0, 0, barFull, G::cnt->getLockit(workingText));
    progressBar_->setValue(0, G::cnt->getLockit(workingText));
    // Adding the height back undoes the marker's raise: with the anchor at 400 the container is at
    // 340, and the bar at 400 again.
    progressBar_->setPosition(container->x(), container->y() + heightAboveAnchor);
    G::gameMgr->addProgressBarToLayer(progressBar_);
    G::enterFrame.add(bind(this, &ActionMarker::fillBar));

    const Ref<QueueableComponent> work = workOn(*anchorTile_);
    watchedWork_ = work;
    // If the player starts work on the same object, the visitor gives way and the job counts as
    // skipped.
    if (work) work->playerActionStarted.addOnce(bind(this, &ActionMarker::skip));
}

void ActionMarker::fillBar() {
    // Steps of 5 fill the 250 in 50 frames; the frame after that completes the job.
    if (progressBar_->value() >= barFull) {
        // Stops before the signals go out, so that a listener of idle may call move() at once
        // without its new glide or bar being cleared here.
        stop();
        completeActionOn(*anchorTile_);
        idle.dispatch();
    }
    // A listener may have destroyed the marker, and the bar with it.
    if (!container->isDisposed()) progressBar_->setValue(progressBar_->value() + barStep);
}

void ActionMarker::completeActionOn(const Tile& tile) {
    actionCompleted.dispatch(tile.coords);
    // A reference of its own keeps the object alive even if the effect removes it from the tile.
    if (const Ref<WorldObject> object = tile.collider) guarded([&] { object->friendHelpEffect(); });
}

void ActionMarker::move(const Ref<Tile>& tile) {
    // The exchange stores the new tile and compares the old one with it. For the same tile there
    // is nothing to glide, and the work starts directly; otherwise anchorPoint() below already
    // gives the new goal.
    if (std::exchange(anchorTile_, tile) == tile) return performAssociatedAction();
    Tween::to(container, glideSeconds, {{"x", anchorPoint().x}, {"y", anchorPoint().y - heightAboveAnchor}},
              {.onComplete = bind(this, &ActionMarker::performAssociatedAction)});
}

void ActionMarker::skip() {
    // As in fillBar(), everything is cleared before idle invites the next move.
    stop();
    idle.dispatch();
}

void ActionMarker::stop() {
    // Uses the work noted at the start and not the tile's present object, since move() may have
    // changed the tile. The reference is weak, so the work may be gone by now.
    if (const auto work = std::exchange(watchedWork_, nullptr).lock())
        work->playerActionStarted.remove(bind(this, &ActionMarker::skip));
    G::gameMgr->removeProgressBarFromLayer(progressBar_);
    G::enterFrame.remove(bind(this, &ActionMarker::fillBar));
    // Without this, a glide cut short would still arrive and begin work there.
    Tween::killOf(container.get());
}

}  // namespace fern
