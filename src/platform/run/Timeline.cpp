/*
 * Plays child animations by turning its own time into theirs: a child gets the timeline's time
 * minus its place. Children stay sorted by place, which the walks rely on. The timeline holds them
 * through `Ref`s, and they point back with a bare `parent_`.
 */
#include <algorithm>

#include "platform/run/Tween.h"

namespace fern::platform {

Ref<Timeline> Timeline::create(Options options) { return make<Timeline>(std::move(options)); }

Timeline::~Timeline() {
    // A child may outlive the timeline through another `Ref`, and must not keep a dead parent.
    for (const Child& child : children_) child.animation->parent_ = nullptr;
}

void Timeline::append(const Ref<Animation>& animation, double gap) { insert(animation, end_ + gap); }

void Timeline::insert(const Ref<Animation>& animation, double at) {
    at = std::max(at, 0.0);
    animation->pause();
    animation->parent_ = this;
    // A child placed at 2 stands 2 seconds before its start.
    animation->time_ = -at;
    // Children with equal times keep the order in which they were inserted.
    const auto place = std::ranges::upper_bound(children_, at, {}, &Child::at);
    children_.insert(place, {animation, at});
    end_ = std::max(end_, at + animation->totalDuration());
}

// A callback may stop or extend this timeline while it is walked.
void Timeline::show(double seconds) {
    const Ref<Timeline> keep = this;
    const int steered = steered_;
    const bool isForward = seconds >= std::exchange(shown_, seconds);
    for (std::size_t i = 0; i < children_.size() && steered == steered_; ++i) {
        const auto [animation, at] = children_[isForward ? i : children_.size() - 1 - i];
        if (isForward && at > seconds) return;
        animation->moveTo(seconds - at);
    }
}

void Timeline::showStart() {
    shown_ = 0;
    // Last to first, so that where two children move the same property, the start value of the
    // earlier one is written last and stays.
    for (auto child = children_.rbegin(); child != children_.rend(); ++child) {
        child->animation->returnToStart();
        child->animation->time_ = -child->at;
    }
}

void Timeline::enlist(bool listed) {
    for (const Child& child : children_) child.animation->enlist(listed);
}

bool Timeline::movesSomething() const {
    return std::ranges::any_of(children_, [](const Child& child) { return child.animation->movesSomething(); });
}

void Timeline::endIfNothingMoves() {
    if (!movesSomething()) kill();
}

}  // namespace fern::platform
