/*
 * Builds a decorated border for the four edges of the screen and moves it in and out. The
 * constructor lays out corner shades, clouds and stars, with every border parked outside its home.
 * slideIn() brings them home and starts two cycles, drift() and twinkle(), which start themselves
 * again on completion for as long as isAnimating_ holds. slideOut() clears that flag, so a cycle
 * under way runs to its end and then stops.
 */
#include "hud/modes/MagicFrame.h"

#include <algorithm>
#include <cmath>

#include "core/G.h"
#include "gui/widgets/GUIImage.h"
#include "hud/MobileUIScale.h"
#include "platform/base/Chance.h"
#include "platform/run/Tween.h"

namespace fern {

using platform::Ease;
using platform::Timeline;
using platform::Tween;

namespace {

constexpr double CLOUDS_IN_ANIMATE_TIME = 0.75;
constexpr double CLOUD_ANIMATION_TIME = 2;
constexpr double STAR_ANIMATE_TIME = 0.5;
constexpr int NUMBER_OF_STARS_TO_ANIMATE = 5;
constexpr double OFFSET_IN_TIMELINE = 0.05;
constexpr double hiddenDistance = 200;

constexpr int ringSize = 12;
// Offsets around a cloud's own place, in order round the ring, so that neighbours in the list are
// neighbours on the path.
constexpr Point ring[ringSize] = {{-6, 0}, {-6, 3}, {-3, 6}, {0, 6},  {3, 6},   {6, 3},
                                  {6, 0},  {6, -3}, {3, -6}, {0, -6}, {-3, -6}, {-6, -3}};

// Cuts the fraction off: with a count of 12, a draw of 0.5 gives 6. The results serve as indexes,
// so the count itself must not come out.
int anyBelow(std::size_t count) { return int(Chance::next() * double(count)); }

// From 0 to 1, evenly spread and the same at every start.
double scattered(int index, double step) { return std::fmod((index + 1) * step, 1); }

}  // namespace

// An edge of the screen. Its clouds are spread along it, however long it is.
struct MagicFrame::Side {
    struct Cloud {
        const char* picture;
        int direction = 0;  // of its drift; 0 stands still
    };

    Point home;
    Point outwards;
    // Negative when the home lies beyond the edge, as on the right: home is 26 units outside, so
    // -26 leads back to it.
    double toEdge;    // from its home, in its own units
    double from, to;  // along the edge, in pixels
    int stars;
    std::vector<Cloud> clouds;
};

MagicFrame::MagicFrame(Point screen, double scale) {
    setMouseEnabled(false);
    addVignette(screen, scale);

    // The upper border hangs from the top panel, not from the screen. Its toEdge adds 10 units to
    // the way from home to the panel's lower edge, so the line it is measured from lies a little
    // above that edge.
    const double top = G::uiScale->getTopPanelHeight(), topHome = 53 * scale + 80 * G::uiScale->topPanelScale;
    // clang-format off
    const Side sides[] = {
        {{17 * scale, 249 * scale}, {-1, 0}, 17, top, screen.y, 16,
         {{"cloud_tr"}, {"cloud_1", -1}, {"blue_2"}, {"cloud_2", 1}, {"cloud_tr"}}},
        {{screen.x + 26 * scale, 387 * scale}, {1, 0}, -26, top, screen.y, 21,
         {{"blue_2"}, {"cloud_1", -1}, {"cloud_tr"}, {"cloud_3", 1}, {"blue_2"}}},
        {{screen.x / 2 - 17 * scale, topHome}, {0, -1}, (topHome - top) / scale + 10, 0, screen.x, 29,
         {{"cloud_3", -1}, {"cloud_3", 1}, {"cloud_tr"}, {"cloud_3", -1}, {"cloud_tr"}, {"cloud_3", 1}, {"cloud_3", -1}}},
        {{screen.x / 2 - 11 * scale, screen.y - 8 * scale}, {0, 1}, 8, 0, screen.x, 31,
         {{"blue_1"}, {"cloud_2", 1}, {"cloud_tr"}, {"cloud_3", -1}, {"blue_2"}, {"cloud_2", -1}, {"blue_1"}, {"cloud_2", 1}}},
    };
    // clang-format on
    for (const Side& side : sides) addBorder(side, scale);
}

MagicFrame::~MagicFrame() = default;

void MagicFrame::addVignette(Point screen, double scale) {
    // One picture serves all four corners: a negative scale mirrors it, so that it always reaches
    // from its corner towards the middle.
    const double top = 60 * G::uiScale->topPanelScale, size = 2.34 * scale;
    vignette_ = addGroup();
    vignette_->setAlpha(0);
    for (const bool isRight : {false, true})
        for (const bool isLow : {false, true})
            vignette_->addImage("magic_wand_viniette", {isRight ? screen.x : 0, isLow ? screen.y : top,
                                                        isRight ? -size : size, isLow ? -size : size});
}

void MagicFrame::addBorder(const Side& side, double scale) {
    const Point out = side.outwards;
    // Home moved 200 units straight outwards, where the border waits and where slideOut() returns
    // it.
    const Point hidden{side.home.x + out.x * hiddenDistance * scale, side.home.y + out.y * hiddenDistance * scale};
    const auto border = addGroup({hidden.x, hidden.y, scale});
    borders_.push_back({border, side.home, hidden});

    const bool isUpright = out.x != 0;
    // Turns a share of the edge and a depth into a place inside the border. The group is scaled,
    // so pixels along the edge are divided by the scale, while depths are in its units already. On
    // the left edge, depth 4 gives (17 - 4) * -1 = -13, which is 4 units inside the screen from a
    // home at 17.
    const auto at = [&](double share, double inwards) {
        const double along = (std::lerp(side.from, side.to, share) - (isUpright ? side.home.y : side.home.x)) / scale;
        const double across = (side.toEdge - inwards) * (out.x + out.y);
        return isUpright ? Point{across, along} : Point{along, across};
    };
    // Gives 90 on the left, -90 on the right, 180 at the top and 0 at the bottom.
    const double turn = isUpright ? -90 * out.x : 90 * (1 - out.y);  // their humps point inwards
    const int count = int(side.clouds.size());
    for (int i = 0; i < count; ++i) {
        const Side::Cloud& cloud = side.clouds[std::size_t(i)];
        // Each cloud sits in the middle of an equal part: five of them stand at 0.1, 0.3, 0.5, 0.7
        // and 0.9 of the edge, at depths of 4 and 14 in turn.
        const Point place = at((i + 0.5) / count, 4 + i % 2 * 10);
        const auto image =
            border->addImage(std::string("magic_wand_border_") + cloud.picture, {place.x, place.y, 1, 1, turn});
        if (cloud.direction != 0) clouds_.push_back({image, cloud.direction});
    }
    for (int i = 0; i < side.stars; ++i) {
        // Every star stays within its own part of the edge, so none of the edge is left bare.
        // Different steps keep place, depth and size from rising together.
        const Point place = at((i + scattered(i, 0.41)) / side.stars, 18 + 90 * scattered(i, 0.618));
        // Squaring favours small stars: a spread value of 0.5 gives 0.55, not the 0.84 halfway
        // between the limits.
        const double size = 0.26 + 1.16 * std::pow(scattered(i, 0.755), 2);
        stars_.push_back(border->addImage("star_magic_wand", {place.x, place.y, size, size, i * 23.0}));
    }
}

void MagicFrame::slideIn() {
    for (const Border& border : borders_)
        Tween::to(border.clouds, CLOUDS_IN_ANIMATE_TIME, {{"x", border.home.x}, {"y", border.home.y}},
                  {.ease = Ease::backOutSoft});
    Tween::to(vignette_, CLOUDS_IN_ANIMATE_TIME, {{"alpha", 1}});
    // Must come before the cycles start, since both return at once without it.
    isAnimating_ = true;
    // A frame called back while leaving may still have its cycles running; they carry on by
    // themselves, and a second one would move the same pictures.
    if (!twinkle_ || !twinkle_->isRunning()) twinkle();
    if (!drift_ || !drift_->isRunning()) drift();
}

void MagicFrame::slideOut(const Callback<>& onComplete) {
    for (const Border& border : borders_)
        Tween::to(border.clouds, CLOUDS_IN_ANIMATE_TIME, {{"x", border.hidden.x}, {"y", border.hidden.y}});
    // The shades fade for as long as the borders travel, so the callback comes when both are done.
    Tween::to(vignette_, CLOUDS_IN_ANIMATE_TIME, {{"alpha", 0}}, {.onComplete = onComplete});
    isAnimating_ = false;
}

void MagicFrame::drift() {
    if (isAnimating_) drift_ ? drift_->restart() : planDrift();
}

// Each cloud keeps its little round for good.
void MagicFrame::planDrift() {
    drift_ = Timeline::create({.onComplete = bind(this, &MagicFrame::drift)});
    for (const auto& [image, direction] : clouds_) {
        // The added ringSize keeps the indexes from going below zero when the drift runs
        // backwards: the lowest is 12 - 4 = 8. From 12 with direction -1 the round visits ring[0],
        // ring[10] and ring[8].
        const int first = anyBelow(ringSize) + ringSize, step = 2 * direction;
        const std::vector<Point> round = {
            ring[first % ringSize], ring[(first + step) % ringSize], ring[(first + 2 * step) % ringSize], {}};
        // The points are relative to the cloud's place and the last one is zero, so each round
        // ends where the next begins.
        drift_->insert(Tween::along(image, CLOUD_ANIMATION_TIME, round, {.ease = Ease::linear}, Tween::relative), 0);
    }
}

void MagicFrame::twinkle() {
    if (!isAnimating_) return;
    twinkle_ = Timeline::create({.onComplete = bind(this, &MagicFrame::twinkle)});
    std::vector<int> picked;
    for (int i = 0; i < NUMBER_OF_STARS_TO_ANIMATE; ++i) {
        const int pick = anyBelow(stars_.size());
        // A star drawn twice is skipped, so a cycle may have fewer than five.
        if (std::ranges::count(picked, pick) > 0) continue;
        picked.push_back(pick);

        const Ref<GUIImage>& star = stars_[std::size_t(pick)];
        // A blink lasts 1 second, so each star starts a bit after the one before, by a growing
        // gap. With five different stars the starts are 0, 0.05, 0.15, 0.3 and 0.5.
        const double start = std::max(0.0, twinkle_->duration() - 1 + OFFSET_IN_TIMELINE * i);
        twinkle_->insert(Tween::to(star, STAR_ANIMATE_TIME, {{"scale", 0.1}}), start);
        // The star's present scale is read while the cycle is planned, before the first tween
        // shrinks it.
        twinkle_->insert(Tween::to(star, STAR_ANIMATE_TIME, {{"scale", star->scaleX()}}), start + STAR_ANIMATE_TIME);
    }
}

}  // namespace fern
