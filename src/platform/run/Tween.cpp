/*
 * Moves numeric properties of an object from start to end values over time. A factory looks the
 * properties up and stores them as changes; `begin` fixes the start values and takes the same
 * properties away from older tweens; `show` then writes the values for a given time. One table
 * from objects to their tweens lets tweens of the same object find each other. It holds bare
 * pointers, so a tween leaves it in its destructor at the latest.
 */
#include "platform/run/Tween.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "platform/base/Errors.h"

namespace fern::platform {

namespace {

// Every tween that has not ended, by what it moves.
std::unordered_multimap<const Object*, Tween*>& tweensOf() {
    static auto* table = new std::unordered_multimap<const Object*, Tween*>;
    return *table;
}

template<class Test>
std::vector<Ref<Tween>> listOf(const Object* object, const Test& isWanted) {
    // A copy that holds `Ref`s: callers may kill tweens while they walk it, and a tween that left
    // the table would break a walk over the table itself.
    std::vector<Ref<Tween>> list;
    const auto [first, last] = tweensOf().equal_range(object);
    for (auto entry = first; entry != last; ++entry)
        if (isWanted(*entry->second)) list.emplace_back(entry->second);
    return list;
}

}  // namespace

// A smooth curve through points, walked at constant speed.
class Tween::Path {
public:
    explicit Path(std::vector<Point> points) : points_(std::move(points)) {
        // Beginning, which comes in the middle of a frame, allocates nothing.
        samples_.reserve(points_.size() * samplesOfSegment + 1);
        points_.reserve(points_.size() + 1);
    }

    void beginAt(Point start, Mode mode) {
        if (mode == relative)
            for (Point& point : points_) point = {start.x + point.x, start.y + point.y};
        // The start becomes the first point. Equal neighbours are then dropped, as they would make
        // segments without length. If all points are equal, one sample remains and `at` returns
        // it.
        points_.insert(points_.begin(), start);
        points_.erase(std::unique(points_.begin(), points_.end()), points_.end());
        measure();
    }

    // Turns a share of the length into a place: with samples at distances 0, 10 and 20, a share of
    // 0.75 wants 15, halfway between the last two. Shares are clamped, so an easing that
    // overshoots stops at the path's end.
    Point at(double share) const {
        const double wanted = std::clamp(share, 0.0, 1.0) * samples_.back().distance;
        const auto next = std::ranges::lower_bound(samples_, wanted, {}, &Sample::distance);
        if (next == samples_.begin()) return next->place;
        const auto before = next - 1;
        const double part = (wanted - before->distance) / (next->distance - before->distance);
        return {std::lerp(before->place.x, next->place.x, part), std::lerp(before->place.y, next->place.y, part)};
    }

private:
    struct Sample {
        Point place;
        double distance;
    };
    static constexpr int samplesOfSegment = 32;

    // Each segment bends toward its neighbours.
    Point onCurve(std::size_t segment, double t) const {
        // The curve meets `from` at t = 0 and `to` at t = 1. The first and last segments lack a
        // neighbour and use their own end point instead.
        const Point from = points_[segment], to = points_[segment + 1];
        const Point before = segment > 0 ? points_[segment - 1] : from;
        const Point after = segment + 2 < points_.size() ? points_[segment + 2] : to;
        const auto blend = [t](double a, double b, double c, double d) {
            return b + t / 2 * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
        };
        return {blend(before.x, from.x, to.x, after.x), blend(before.y, from.y, to.y, after.y)};
    }

    void measure() {
        samples_ = {{points_.front(), 0}};
        for (std::size_t segment = 0; segment + 1 < points_.size(); ++segment)
            for (int i = 1; i <= samplesOfSegment; ++i) {
                const Point place = onCurve(segment, double(i) / samplesOfSegment);
                const double length = distance(samples_.back().place, place);
                // Distances must grow strictly, or `at` would divide by zero.
                if (length > 0) samples_.push_back({place, samples_.back().distance + length});
            }
    }

    std::vector<Point> points_;
    std::vector<Sample> samples_;
};

// --- Making them

Tween::Tween(Ref<Object> object, double seconds, Options options)
    : Animation(std::move(options)), object_(std::move(object)), seconds_(std::max(seconds, 0.0)) {}

Tween::~Tween() { enlist(false); }

Ref<Tween> Tween::to(const Ref<Object>& object, double seconds, const Targets& targets, Options options) {
    // Comes first, so that an unknown name throws before there is a tween. Start values are not
    // read until `begin`.
    std::vector<Change> changes = find(*object, targets);
    const auto tween = make<Tween>(object, seconds, std::move(options));
    tween->changes_ = std::move(changes);
    return tween;
}

Ref<Tween> Tween::from(const Ref<Object>& object, double seconds, const Targets& targets, Options options) {
    const auto tween = to(object, seconds, targets, std::move(options));
    for (Change& change : tween->changes_) {
        change.end = change.property->get(*object);
        // With `x` at 100, a relative -20 starts at 80 and returns to 100.
        change.start = change.mode == relative ? change.end + change.value : change.value;
        change.property->set(*object, change.start);
    }
    // Keeps `begin` from reading the values just written as if they were the object's own.
    tween->knowsStart_ = true;
    return tween;
}

Ref<Tween> Tween::along(const Ref<Object>& object, double seconds, std::vector<Point> points, Options options,
                        Mode mode) {
    if (points.empty()) throw Error("A path needs a point.");
    const auto tween =
        to(object, seconds, {{"x", points.back().x, mode}, {"y", points.back().y, mode}}, std::move(options));
    // `x` is change 0 and `y` is change 1; `readStartValues` and `show` count on that order.
    tween->path_ = std::make_unique<Path>(std::move(points));
    return tween;
}

Ref<Tween> Tween::empty(double seconds, Options options) { return make<Tween>(nullptr, seconds, std::move(options)); }

Ref<Tween> Tween::delayedCall(double seconds, Callback<> callback, const Ref<Object>& object) {
    // A tween without length or changes, so only its delay and its completion matter. With an
    // object it is listed like other tweens, which is how `killOf` finds it.
    return make<Tween>(object, 0, Options{.delay = seconds, .onComplete = std::move(callback)});
}

std::vector<Tween::Change> Tween::find(const Object& object, const Targets& targets) {
    std::vector<Change> changes;
    for (const Target& target : targets) {
        const Property* property = object.property(target.name);
        if (!property)
            throw Error("No tween can move the property \"" + std::string(target.name) + "\" of this object.");
        // Keeps the property, not the name, so the caller's string need not outlive the call.
        changes.push_back({property, target.mode, target.value});
    }
    return changes;
}

// --- Moving

void Tween::begin() {
    // Start values are read once at most; a later `begin` moves between the same values again.
    if (!std::exchange(knowsStart_, true)) readStartValues();
    takeOverProperties();
}

void Tween::readStartValues() {
    for (Change& change : changes_) {
        change.start = change.property->get(*object_);
        change.end = change.mode == relative ? change.start + change.value : change.value;
    }
    if (path_) path_->beginAt({changes_[0].start, changes_[1].start}, changes_[0].mode);
}

void Tween::show(double seconds) {
    // The end value is written as it stands, without easing or rounding. A tween of no length is
    // at its end from 0 on, so the division below is not reached.
    const bool atEnd = seconds >= seconds_;
    const double share = atEnd ? 1 : options_.ease(seconds / seconds_);
    const Point place = path_ && !atEnd ? path_->at(share) : Point{};
    for (std::size_t i = 0; i < changes_.size(); ++i) {
        const Change& change = changes_[i];
        if (change.taken) continue;
        double value = change.end;
        // From 100 to 200, halfway through with `quadOut`, the share is 0.75 and the value 175. A
        // share above 1 goes past the end value.
        if (!atEnd) value = path_ ? (i == 0 ? place.x : place.y) : std::lerp(change.start, change.end, share);
        change.property->set(*object_, value);
    }
}

void Tween::showStart() {
    for (Change& change : changes_) {
        // Claims back what newer tweens took, so the start value is written to those properties
        // too.
        change.taken = false;
        change.property->set(*object_, change.start);
    }
}

// --- Tweens of the same object

void Tween::enlist(bool listed) {
    // Listing twice or unlisting twice does nothing, so the search below finds its entry whenever
    // it is reached.
    if (!object_ || isListed_ == listed) return;
    isListed_ = listed;
    if (listed) {
        tweensOf().emplace(object_.get(), this);
        return;
    }
    const auto [first, last] = tweensOf().equal_range(object_.get());
    tweensOf().erase(std::find_if(first, last, [this](const auto& entry) { return entry.second == this; }));
}

void Tween::takeOverProperties() {
    const auto isRival = [this](const Tween& other) {
        // A tween still in its delay is no rival yet; it takes the properties over itself when it
        // begins.
        return &other != this && other.hasBegun_ && other.isRunning() &&
               std::ranges::find_first_of(changes_, other.changes_, {}, &Change::property, &Change::property) !=
                   changes_.end();
    };
    for (const Ref<Tween>& other : listOf(object_.get(), isRival))
        for (const Change& change : changes_) other->giveUp(change.property);
}

// A tween that has nothing left to move is over.
void Tween::giveUp(const Property* property) {
    bool gaveUp = false;
    for (Change& change : changes_)
        if (change.property == property && !change.taken) gaveUp = change.taken = true;
    // If a tween moves `x` and `y` and loses `x`, it goes on with `y`; once `y` is taken as well,
    // it is killed.
    if (gaveUp && std::ranges::all_of(changes_, &Change::taken)) kill();
}

void Tween::killOf(const Object* object) {
    if (!object) return;
    for (const Ref<Tween>& tween : listOf(object, [](const Tween&) { return true; })) tween->kill();
}

bool Tween::isRunningOn(const Object* object) {
    const auto [first, last] = tweensOf().equal_range(object);
    return std::any_of(first, last, [](const auto& entry) {
        const Tween& tween = *entry.second;
        // Delayed calls and other tweens without changes do not count.
        return !tween.changes_.empty() && tween.isRunning() && tween.time_ >= tween.options_.delay;
    });
}

}  // namespace fern::platform
