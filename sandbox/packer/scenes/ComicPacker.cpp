/*
 * Builds one clip with a single long animation in which six pages follow each other, each a still
 * picture with moving sprites over it. make() calls the pages in story order; each paints its
 * picture, gathers its fills and hands both to show(), which appends the frames, fades and caption
 * labels. The pages share the clip, the frames so far and the running caption number, so adding a
 * caption to one page moves the labels and caption boxes of the pages after it.
 */
#include <algorithm>
#include <cstdio>
#include <map>
#include <random>

#include "sandbox/packer/effects/Motion.h"
#include "sandbox/packer/interface/Widgets.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/scenes/Scenery.h"
#include "sandbox/packer/village/Plants.h"
#include "sandbox/packer/village/VillageClips.h"

// The comic that a new player sees: six pages with thirteen captions, which the game writes at their labels.
namespace fern::packer {
namespace {

// Coordinates count from the middle, with y downwards: the page spans -645 to 645 and -288 to 288.
constexpr double width = 1290, height = 576;
constexpr Rectangle page{-width / 2, -height / 2, width, height};  // around the middle of the screen
// From one caption's start label to the next. A page lasts 78 frames for each caption and 16 more:
// 328 with four captions, 94 with one.
constexpr int captionFrames = 78;
// Both are in frames. The first caption waits until the fade-in, which darkens nine frames, is
// over.
constexpr int captionPause = 6, firstCaption = 10;

// Where the game writes the captions of all pages but the last.
constexpr Rectangle captionBoxes[] = {{-299, 171, 296, 35}, {-315, 176, 390, 32}, {-119, 161, 456, 63},
                                      {-345, 182, 456, 36}, {-345, 168, 456, 63}, {-1, 199, 376, 32},
                                      {-80, 203, 378, 37},  {-80, 176, 377, 32},  {-76, 165, 373, 63},
                                      {-82, 178, 380, 37},  {-29, 198, 344, 35},  {-182, 215, 378, 45}};

// Painted beyond the page because addPage() keeps a margin of 18, which the drifting page needs at
// its edges.
void fillPage(Drawing& drawing, const Colour& from, const Colour& to) {
    drawing.fill(Path::rounded(page.grown(20), 0.1), Paint(Paint::down, from, to));
}

// A stem full of thorns, which winds from one edge of the page to the other.
void drawBramble(Drawing& drawing, double middle, double beginning) {
    // Thorns sit on the stem's points, so this spacing also sets how densely they grow.
    constexpr double pitch = 26;
    std::vector<Point> stem;
    for (double x = page.x - 60; x < page.right() + 60; x += pitch)
        stem.push_back({x, middle + 36 * std::sin(beginning + x / 84) + 10 * std::sin(x / 31)});
    // The first and last points get no thorn; the direction at a point is taken towards the next
    // one.
    for (std::size_t i = 1; i + 1 < stem.size(); ++i) {
        const Point at = stem[i], next = stem[i + 1];
        // The angles are in radians: 1.2 is about 69 degrees away from the stem, to alternate
        // sides.
        const double along = std::atan2(next.y - at.y, next.x - at.x), out = along + (i % 2 ? 1.2 : -1.2);
        Path thorn;
        thorn.moveTo({at.x - 9 * std::cos(along), at.y - 9 * std::sin(along)});
        thorn.lineTo({at.x + 26 * std::cos(out), at.y + 26 * std::sin(out)});
        thorn.lineTo({at.x + 9 * std::cos(along), at.y + 9 * std::sin(along)});
        thorn.close();
        drawing.shape(thorn, Paint(Colour(0xa58ab5)), 2.4);
    }
    // Drawn after the thorns, the stem hides their bases, which lie on its middle line. The
    // second, narrower stroke leaves a dark rim of 2.5 on either side.
    drawing.stroke(Path::smooth(stem, false), Colour(0x3a2748), 15);
    drawing.stroke(Path::smooth(stem, false), Colour(0x6f5284), 10);
}

class Comic {
public:
    explicit Comic(const Scenery& scenery) : scenery_(scenery) { clip_.name = "intro_mw"; }

    // Works once for each object, since it moves the clip and the animation out at the end.
    Clip make() {
        Drawing black;
        black.fill(Path::rounded({-20, -20, 40, 40}, 0.1), Colour(0x14201a));
        // Only the inner 16 by 16 of the 40 by 40 square is kept, so the picture is solid right up
        // to its border. show() stretches it over the page.
        black_ = clip_.add(std::move(black), {-8, -8, 16, 16});

        animation_.labels[1] = "music_start";
        showVillage();
        // The label goes to the first frame of the storm: after the 328 frames of the village that
        // is number 329.
        animation_.labels[int(animation_.frames.size()) + 1] = "music_2_start";
        showStorm();
        showRuin();
        showLetter();
        showVoyage();
        showArrival();
        clip_.animations["1"] = std::move(animation_);
        return std::move(clip_);
    }

private:
    using Fill = std::function<void(double share, Frame& sprites)>;

    // The cut at 18 lies inside the 20 by which the backgrounds overreach, so no unpainted strip
    // gets into the picture.
    int addPage(Drawing drawing) { return clip_.add(std::move(drawing), page.grown(18)); }

    // Moves another clip's pictures into this one; its frames then show here.
    Fill actor(const std::string& name, const std::string& animation, Point at, double size, bool mirrored = false) {
        Clip figure = scenery_.figure(name);
        // Must be read before the pictures are added: it is the number that the figure's picture 0
        // receives here, and the sprites below are shifted by it.
        const int first = int(clip_.pictures.size());
        for (auto& picture : figure.pictures) clip_.add(std::move(picture));
        auto frames = figure.animations.at(animation).frames;
        // A negative x scale mirrors the figure about its own origin, so it stays standing at
        // `at`.
        const Matrix place{mirrored ? -size : size, 0, 0, size, at.x, at.y};
        // The fill counts its own calls instead of using the share, so the figure steps on by one
        // frame for each frame of the page and starts over at its end. The animation must have at
        // least one frame, or the remainder divides by zero.
        return [=, frames = std::move(frames), beat = std::size_t(0)](double, Frame& sprites) mutable {
            for (auto& sprite : frames[beat++ % frames.size()]) {
                sprites.push_back({first + sprite.picture, sprite.place.then(place), sprite.alpha});
            }
        };
    }

    // A page, with as many captions as it has; it drifts a little and fades in and out.
    void show(int picture, int captions, const std::vector<Fill>& extras) {
        const int frames = captions * captionFrames + 16, start = int(animation_.frames.size());
        // The fills change as they run, as actor() keeps its beat in them, so they are copied from
        // the const list.
        std::vector<Fill> fills = extras;
        for (int i = 0; i < frames; ++i) {
            // The share stays just below 1, even in the last frame. The page grows by up to 3
            // percent and slides up to 8 to the left.
            const double share = double(i) / frames, size = 1 + 0.03 * share;
            Frame sprites = {{picture, placedAt(-8 * share, 0, size)}};
            // Extras go on top of the page in the order of the list and do not take part in its
            // drift.
            for (auto& fill : fills) fill(share, sprites);
            // A caption without a box, the thirteenth, gets no plate, though its labels are still
            // set below.
            if (const int caption = captionAt(i, captions); caption <= int(std::size(captionBoxes)) && caption > 0)
                sprites.push_back({plate(caption), {}});
            // Falls from 1 in the first frame to 0 in the tenth, and rises the same way at the
            // end. With one caption the page has 94 frames: the plate is last seen in frame 81,
            // counted from 0, and the dark returns from 85.
            const double dark = std::max(1 - i / 9.0, 1 - (frames - 1 - i) / 9.0);
            // Dividing by 14 rather than by the picture's 16 makes it overreach the page: about
            // 1474 wide over 1290.
            if (dark > 0) sprites.push_back({black_, {width / 14, 0, 0, height / 14, 0, 0}, dark});
            animation_.frames.push_back(std::move(sprites));
        }
        // Has to follow the frames, since captionAt() counts from caption_, which must still be
        // the page's first caption there. For the first page the labels are txt_start_01 at 10 and
        // txt_end_01 at 82, then txt_start_02 at 88.
        for (int i = 0; i < captions; ++i) {
            const int from = start + firstCaption + i * captionFrames;
            label(from, "txt_start_", caption_);
            label(from + captionFrames - captionPause, "txt_end_", caption_++);
        }
    }

    // The caption that a frame of the page shows, or 0.
    int captionAt(int frame, int captions) const {
        const int passed = frame - firstCaption;
        // Before the first caption `passed` is negative and so is the remainder, which keeps the
        // test for beat > 0 false.
        const int beat = passed % captionFrames;
        // Letters come a frame after their label, and go with it.
        const bool isShown = beat > 0 && beat < captionFrames - captionPause;
        // The comparison with `captions` is needed for the page's last frames, where the beat
        // starts anew although no caption is left. In frame 90 of the first page, passed is 80 and
        // beat 2, so the second caption shows.
        return isShown && passed / captionFrames < captions ? caption_ + passed / captionFrames : 0;
    }

    // A dark plate behind the letters, which stay in its middle. On the narrowest screen it keeps off the edge.
    int plate(int caption) {
        // One picture serves all the frames of a caption; without the map each frame would add
        // another to the clip.
        if (const auto known = plates_.find(caption); known != plates_.end()) return known->second;
        Rectangle area = captionBoxes[caption - 1].grown(9);
        // What sticks out beyond 370 on the right is taken off both sides, which keeps the middle
        // in place. The sixth box ends at 384 with its border, so it loses 14 on the left and 14
        // on the right.
        const double inset = std::max(area.x + area.width - 370, 0.0);
        area.x += inset;
        area.width -= 2 * inset;
        Drawing drawing;
        drawing.fill(Path::rounded(area, 16), Colour(0x2b1d14, 0.66));
        return plates_[caption] = clip_.add(std::move(drawing));
    }

    void label(int frame, const char* text, int caption) {
        char name[24];
        // Two digits with a leading zero, as in txt_start_07.
        std::snprintf(name, sizeof name, "%s%02d", text, caption);
        animation_.labels[frame] = name;
    }

    // drawLand() counts from its upper left corner, so the result is moved to 20 outside the page.
    // A horizon of 230 therefore lies at -78 on the page.
    Drawing land(double horizon) const {
        Drawing around, drawing;
        scenery_.drawLand(around, width + 40, height + 40, horizon);
        drawing.draw(around, placedAt(page.x - 20, page.y - 20));
        return drawing;
    }

    // 1 to 4: the valley as it was.
    void showVillage() {
        Drawing drawing = land(230);
        scenery_.putBuilding(drawing, "windmill", {-330, 20}, 0.62);
        scenery_.putTree(drawing, "wide", Colour(0x5c9f3f), {-210, 52}, 0.8);
        scenery_.putBuilding(drawing, "granary", {160, 20}, 0.6);
        scenery_.putBuilding(drawing, "cottage_red", {330, 52}, 0.72);
        scenery_.putBuilding(drawing, "bakery", {-440, 110}, 0.8);
        scenery_.putTree(drawing, "round", Colour("autumn"), {470, 96}, 0.9);
        scenery_.putProp(drawing, "props/props", "fountain", {20, 90}, 1.1);
        // addPage() and the actors may add their pictures in either order, since each keeps the
        // number that it was given.
        show(addPage(std::move(drawing)), 4,
             {actor("fisher", "walk", {-110, 120}, 1.1, true), actor("gardener", "crop", {190, 130}, 1.1),
              actor("she", "idle2", {-30, 150}, 1.15), actor("chicken", "1", {280, 160}, 1.1)});
    }

    // 5 and 6: the storm.
    void showStorm() {
        Drawing drawing;
        fillPage(drawing, Colour(0x2b3350), Colour(0x566a86));
        for (auto [x, y, size] : {std::tuple(-330.0, -190.0, 2.6), {60.0, -220.0, 3.0}, {400.0, -170.0, 2.5}}) {
            drawing.fill(Path::ellipse({x, y}, 100 * size, 36 * size), Colour(0x39425f));
            drawing.fill(Path::ellipse({x + 50, y - 26}, 60 * size, 30 * size), Colour(0x465070));
        }
        scenery_.drawHill(drawing, {{-700, 70}, {-300, 30}, {60, 84}, {380, 36}, {700, 80}}, 330, Colour(0x3f6a55));
        scenery_.putBuilding(drawing, "cottage_blue", {210, 96}, 1);
        scenery_.putTree(drawing, "bare", Colour("leaf"), {-190, 112}, 1.5);
        scenery_.putTree(drawing, "conifer", Colour(0x3a6f5a), {-420, 100}, 1.4);
        // A wash over all that is painted so far; the rain and the flashes are sprites and stay
        // bright.
        drawing.fill(Path::rounded(page.grown(20), 0.1), Colour(0x1d2748, 0.42));

        Drawing drop, flash;
        drop.stroke(Path::line({{0, 0}, {-9, 30}}), Colour(0xcfe3f5, 0.7), 2.4);
        flash.fill(Path::rounded({-20, -20, 40, 40}, 0.1), Colour(0xf2f6ff));
        const int rain = clip_.add(std::move(drop)), light = clip_.add(std::move(flash), {-8, -8, 16, 16});
        show(addPage(std::move(drawing)), 2, {[=](double share, Frame& sprites) {
                 // Seeded anew in every frame, so each drop draws the same two numbers again and
                 // only the share moves it. A generator kept between frames would make the drops
                 // jump about.
                 std::mt19937 random(3);
                 std::uniform_real_distribution<double> chance(0, 1);
                 for (int i = 0; i < 90; ++i) {
                     // Each drop falls 14 times in the page's 172 frames, about 12 frames a fall;
                     // the random start spreads them over the height.
                     const double fall = std::fmod(chance(random) + share * 14, 1.0);
                     // Drops drift 190 to the left as they fall, so they start up to 200 beyond
                     // the right edge to keep that corner wet. Over a fall of 616 this is nearly
                     // the slant of the streak itself, 9 to 30.
                     const double x = page.x + (width + 200) * chance(random) - 190 * fall;
                     sprites.push_back({rain, placedAt(x, page.y - 30 + (height + 40) * fall)});
                 }
                 // Five flashes a page, each fading within three frames at most: the first has
                 // alpha 0.7, then about 0.38 and 0.06. The limit of 0.06 ends it before the alpha
                 // would turn negative.
                 const double beat = std::fmod(share * 5, 1.0);
                 if (beat < 0.06) sprites.push_back({light, {width / 14, 0, 0, height / 14, 0, 0}, 0.7 - beat * 11});
             }});
    }

    // 7 and 8: ferns and trees take the village back, then thorns and fog.
    void showRuin() {
        Drawing drawing = land(210);
        scenery_.putBuilding(drawing, "cottage_red", {-90, 60}, 1, false);
        scenery_.putBuilding(drawing, "cottage_blue", {300, 40}, 0.9, false);
        // The green veil dulls the land and houses, while the trees and fronds painted after it
        // keep their full colour.
        drawing.fill(Path::rounded(page.grown(20), 0.1), Colour(0x6f8a5a, 0.36));
        for (auto [x, y, size] :
             {std::tuple(-330.0, 70.0, 1.6), {110.0, 96.0, 1.3}, {460.0, 90.0, 1.7}, {-210.0, 130.0, 1.2}}) {
            scenery_.putTree(drawing, x > 0 ? "wide" : "willow", Colour(0x5c9f3f), {x, y}, size);
        }
        for (int i = 0; i < 15; ++i) {
            const double x = page.x + 40 + i * 78;
            // The feet lie below the page's lower edge at 288, so only the upper parts of the
            // fronds are seen.
            drawFrond(drawing, {x, 310.0 + 12 * (i % 2)}, 150 + 46 * (i % 3), i % 2 ? 13 : -13, 36);
        }
        // The squirrel comes after the hedge in the list and so stays in front of it.
        show(addPage(std::move(drawing)), 2, {closingIn(), actor("squirrel", "hop", {20, 150}, 1.8)});
    }

    // From the second caption on, a hedge grows up in front and clouds draw in from both sides.
    Fill closingIn() {
        Drawing hedge, cloud;
        for (int row = 0; row < 4; ++row)
            for (int i = 0; i < 21; ++i)
                scenery_.putProp(hedge, "props/props", "bush",
                                 {page.x + 10 + 66.0 * i - 33 * (row % 2), 100.0 + 54 * row + 8 * (i % 2)}, 2.3);
        for (int i = 0; i < 3; ++i) drawBramble(hedge, 122 + 62.0 * i, 2.1 * i);
        scenery_.drawCloud(cloud, {0, 0}, 2.6);
        const int thorns = clip_.add(std::move(hedge)), fog = clip_.add(std::move(cloud));
        return [=](double share, Frame& sprites) {
            // `come` runs from 0 to 1 between the shares 0.5 and 0.75, and the square makes the
            // arrival slow down. At 0.625 `away` is 0.25: the hedge is still 65 too low and the
            // clouds 125 too far out.
            const double come = std::clamp((share - 0.5) / 0.25, 0.0, 1.0), away = (1 - come) * (1 - come);
            if (come == 0) return;
            for (int i = 0; i < 6; ++i) {
                // Even numbers come from the left and odd ones from the right, in three pairs that
                // end 250, 340 and 430 from the middle.
                const double side = i % 2 ? 1 : -1, x = side * (250 + 90 * (i / 2) + 500 * away);
                sprites.push_back({fog, placedAt(x, -150 + 75 * (i / 2), 1), 0.85});
            }
            sprites.push_back({thorns, placedAt(0, 260 * away, 1)});
        };
    }

    // 9 and 10: the kettle of Granny Bramble, and her letter.
    void showLetter() {
        Drawing drawing;
        fillPage(drawing, Colour(0xf3d9a0), Colour(0xd99a5c));
        drawing.fill(Path::rounded({page.x - 20, 120, width + 40, 200}, 0.1), Colour(0xa8744a));
        drawing.fill(Path::rounded({page.x - 20, 112, width + 40, 12}, 0.1), Colour(0x8b5a34));
        drawing.fill(Path::ellipse({-210, 20}, 400, 330), Paint::glowing(Colour(0xfffbe0, 0.8)));
        scenery_.putProp(drawing, "comic/kitchen", "hearth", {-210, 158}, 1.1);
        const int letter = clip_.add(drawLetter());
        const Fill writing = [=](double share, Frame& sprites) {
            // The letter appears with the second half of the page and is fully there after about
            // ten frames.
            const double come = std::clamp((share - 0.5) / 0.06, 0.0, 1.0);
            if (come > 0) sprites.push_back({letter, Matrix::placed(234, -66, 0.7, 0.7, -4), come});
        };
        show(addPage(std::move(drawing)), 2,
             {actor("../comic/granny", "stance", {10, 160}, 2.2, true), actor("squirrel", "hop", {330, 156}, 1.6),
              writing});
    }

    static Drawing drawLetter() {
        Drawing letter;
        letter.shadow(Path::rounded({-200, -128, 400, 250}, 10), 10, 0.3);
        letter.shape(Path::rounded({-200, -136, 400, 250}, 8), Paint(Paint::down, Colour(0xfffaf0), Colour(0xf2dcae)),
                     3.4);
        for (int i = 0; i < 6; ++i) {
            // The lines end at 158, 136 or 114 in turn; the last stops at 10, clear of the seal.
            const double y = -92 + i * 28, end = i == 5 ? 10 : 158 - 22 * (i % 3);
            Path line;
            line.moveTo({-160, y});
            // The remainder, from -2 to 2, makes the writing uneven but the same in every run.
            for (double x = -160; x < end; x += 20) line.bendTo({x + 5, y - 9}, {x + 20, y + (int(x) % 3)});
            letter.stroke(line, Colour(0x6b4226, 0.75), 3);
        }
        letter.shape(Path::ellipse({140, 76}, 27, 26), Paint::round(Colour(0xc8372d)), 3);
        drawFrond(letter, {140, 92}, 34, 8, 9);
        return letter;
    }

    // 11 and 12: over the lake.
    void showVoyage() {
        Drawing drawing;
        fillPage(drawing, Colour(0x8fd0ee), Colour(0xffe9b8));
        drawing.fill(Path::ellipse({250, -30}, 330, 330), Paint::glowing(Colour(0xfff6c0)));
        scenery_.drawCloud(drawing, {-330, -180}, 1.2);
        scenery_.drawCloud(drawing, {120, -210}, 0.9);
        scenery_.drawHill(drawing, {{-700, 0}, {-420, -36}, {-160, 4}, {120, -26}, {400, -6}, {700, -40}}, 60,
                          Colour(0x86bd9a));
        drawing.fill(Path::rounded({page.x - 20, 24, width + 40, 320}, 0.1),
                     Paint(Paint::down, Colour(0x8fd4ea), Colour(0x4f9fc8)));
        // A fixed seed keeps the glints the same in every run. Lower on the page they are longer
        // and thicker, as the nearer water.
        std::mt19937 random(6);
        std::uniform_real_distribution<double> chance(0, 1);
        for (int i = 0; i < 60; ++i) {
            const double near = chance(random), x = page.x + width * chance(random), y = 34 + 250 * near,
                         wide = 10 + 30 * near;
            drawing.stroke(Path::line({{x, y}, {x + wide, y}}), Colour(0xffffff, 0.5), 2 + near);
        }
        Drawing ship;
        scenery_.putFigure(ship, "he", "stance", 0, {-26, -8}, 0.9, true);
        scenery_.putFigure(ship, "she", "stance", 0, {50, 2}, 0.9, true);
        Drawing hull;
        scenery_.putProp(hull, "props/things", "ship", {0, 0}, 1);
        // The two travellers are laid over the ship and become one picture with it, so that they
        // rock together.
        hull.draw(ship, {});
        const int sailing = clip_.add(std::move(hull));
        show(addPage(std::move(drawing)), 2, {[=](double share, Frame& sprites) {
                 // The added 1 sets the tilt out of step with the rise and fall. The ship travels
                 // from x -300 to almost 120 in the course of the page.
                 const Matrix rocking = Matrix::placed(-300 + 420 * share, 130 + 6 * std::sin(share * turn * 3), 1.7,
                                                       1.7, 2.5 * std::sin(share * turn * 3 + 1));
                 sprites.push_back({sailing, rocking});
             }});
    }

    // 13: they are there.
    void showArrival() {
        Drawing drawing = land(220);
        scenery_.putBuilding(drawing, "cottage_red", {370, 50}, 0.95);
        scenery_.putTree(drawing, "wide", Colour(0x5c9f3f), {-420, 60}, 1.3);
        scenery_.putTree(drawing, "conifer", Colour("pine"), {-320, 30}, 1.1);
        scenery_.putProp(drawing, "props/props", "signpost", {-270, 130}, 1.4);
        for (double side : {-1.0, 1.0}) {
            for (int i = 0; i < 3; ++i) {
                // The fronds lean towards the middle; those further in are shorter and bend more.
                drawFrond(drawing, {side * (590 - i * 54), 312}, 250 - 40 * i, -side * (8 + 6 * i), 44);
            }
        }
        show(addPage(std::move(drawing)), 1,
             {actor("he", "idle2", {-90, 226}, 1.9, true), actor("she", "idle2", {70, 230}, 1.9),
              actor("dog", "stance", {190, 236}, 1.6)});
    }

    // Only a reference, so the scenery must outlive the comic.
    const Scenery& scenery_;
    Clip clip_;
    Animation animation_;
    int black_ = 0;
    int caption_ = 1;
    std::map<int, int> plates_;  // by caption
};

}  // namespace

void planComic(Plan& plan) {
    const auto sources = villageSources(plan);
    if (sources.empty()) return;
    plan.add("comic", sources, [folder = plan.folder()](Output& output) {
        std::vector<Clip> clips;
        // The temporary Scenery lives until the end of this statement, which is long enough for
        // make().
        clips.push_back(Comic(Scenery(folder)).make());
        packClips(output, {"comic", "our_intro", Texels::blocks, 1.05, 4096}, clips);
    });
}

}  // namespace fern::packer
