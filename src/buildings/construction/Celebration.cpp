/*
 * Plays a burst of confetti over a node once windows are out of the way. The path is start, then
 * delay, at once or when the popups have gone, then play after the clip has loaded, and end.
 * Meanwhile inPlay_ holds a reference to each celebration, and every entry point first or last
 * clears out those whose parent has left the scene.
 */
#include "buildings/construction/Celebration.h"

#include "core/G.h"
#include "core/PerGame.h"
#include "gui/windows/MobilePopupManager.h"
#include "media/Clips.h"
#include "media/SoundEffectManager.h"
#include "platform/run/Tween.h"

namespace fern {

using lumencore::Clip;
using lumencore::Node;

namespace {
constexpr double delaySeconds = 0.35;
}

std::vector<Ref<Celebration>>& Celebration::inPlay_ = perGame<std::vector<Ref<Celebration>>>();

Celebration::Celebration(const Ref<Node>& parent, int x, int y, std::string_view sound)
    : parent_(parent), sound_(sound), clip_(Clips::make("fx_confetti")) {
    node_->setPosition(x, y);
    node_->touchEnabled = false;
    node_->addRenderable(clip_);
}

void Celebration::start(const Ref<Node>& parent, int x, int y, std::string_view sound) {
    dropOrphans();
    const auto celebration = make<Celebration>(parent, x, y, sound);
    inPlay_.push_back(celebration);
    // With no window open the short delay begins now; otherwise it begins on the next signal that
    // no popups remain.
    if (!G::popwMgr->showsWindow()) return celebration->delay();
    G::popwMgr->noMorePopups.addOnce(bind(celebration, &Celebration::delay));
}

Ref<Clip> Celebration::getClip() {
    dropOrphans();
    if (inPlay_.size() > 1) throw Error("It should be used only in tutorial!");
    return inPlay_.empty() ? nullptr : inPlay_[0]->clip_;
}

void Celebration::cancelDelayed() {
    std::erase_if(inPlay_, [](const Ref<Celebration>& celebration) { return celebration->isDelayed_; });
    dropOrphans();
}

void Celebration::dropOrphans() {
    std::erase_if(inPlay_, [](const Ref<Celebration>& celebration) {
        const Node* parent = celebration->parent_.peek();
        // A parent that still exists but hangs on nothing counts as gone too.
        return !parent || !parent->parent();
    });
}

void Celebration::delay() {
    isDelayed_ = true;
    platform::Tween::delayedCall(delaySeconds, bind(this, [this] {
                                     isDelayed_ = false;
                                     clip_->callAfterLoad(bind(this, &Celebration::play));
                                 }));
}

void Celebration::play() {
    // The reference is weak, so the parent may have died during the wait; then only the
    // bookkeeping is undone.
    const Ref<Node> parent = parent_.lock();
    if (!parent) return end();
    if (!sound_.empty()) G::sndEffectMgr->playEffect(sound_);
    parent->addChild(node_);
    clip_->playAnimation("1", 0, 1);
    clip_->addSingleTimeListener(Clip::ANIMATION_FINISHED, bind(this, &Celebration::end));
}

void Celebration::end() {
    node_->detachFromParent();
    // This may release the last reference, so nothing of the object is used after it.
    std::erase(inPlay_, this);
}

}  // namespace fern
