/*
 * Builds small trees of coloured squares and checks what comes out of them: the pixels drawn into
 * a Bitmap, the area DisplayRenderer reports as changed, the object found under a point, and the
 * events heard when objects enter or leave a Stage. square() supplies most of the drawn objects,
 * with the drawing starting at the object's own origin, so expected pixels can be worked out from
 * positions and scales. In the redraw test each step starts from the state the step before it
 * left, so their order matters. The last test registers a clip factory with Symbols and moves the
 * clip on by sending frame events.
 */
#include <gtest/gtest.h>

#include "platform/base/Errors.h"
#include "platform/stage/DisplayRenderer.h"
#include "platform/stage/Picture.h"
#include "platform/stage/Stage.h"
#include "platform/stage/Symbols.h"
#include "platform/stage/TimelineClip.h"

using namespace fern;
using namespace fern::platform;

namespace {

Ref<Sprite> square(double x, double y, double side, std::uint32_t color) {
    const auto sprite = make<Sprite>();
    sprite->graphics.beginFill(color);
    sprite->graphics.drawRect(0, 0, side, side);
    sprite->setPosition(x, y);
    return sprite;
}

// Notes the type of each event it hears, followed by a space, so that a whole sequence can be
// compared as one string.
struct Listener : Object {
    void hear(Event& event) { log += event.type + " "; }
    std::string log;
};

}  // namespace

TEST(DisplayList, DrawsInOrderWithPlaceAndTransparency) {
    const auto root = square(0, 0, 100, 0x000000);
    const auto group = make<Sprite>();
    group->setPosition(50, 10);
    group->setScale(2);
    group->setAlpha(0.5);
    group->addChild(square(0, 0, 10, 0xff0000));
    group->addChild(square(5, 0, 10, 0x00ff00));  // covers half of the red one before the group becomes transparent
    root->addChild(group);
    const auto turned = square(20, 60, 10, 0x0000ff);
    turned->setRotation(-90);
    root->addChild(turned);
    const auto hidden = square(0, 0, 100, 0xffffff);
    hidden->setVisible(false);
    root->addChild(hidden);

    const auto bitmap = make<Bitmap>(100, 100);
    bitmap->draw(*root, {});
    // The group maps (52, 12) to its own point (1, 1), as (52 - 50) / 2 = 1, where only red lies.
    // Half of 0xff over black gives 0x80.
    EXPECT_EQ(0xff800000, bitmap->pixel(52, 12));
    // Here the own point is (7.5, 1), where green covers red. The two are joined first and faded
    // together, so no red shines through; fading each child by itself would leave some.
    EXPECT_EQ(0xff008000, bitmap->pixel(65, 12));
    // A turn by -90 degrees about the object's origin lifts the square above it: it covers y from
    // 50 to 60 instead of 60 to 70, so (25, 65) shows the black root.
    EXPECT_EQ(0xff0000ff, bitmap->pixel(25, 55));
    EXPECT_EQ(0xff000000, bitmap->pixel(25, 65));
    EXPECT_EQ((Rectangle{20, 50, 10, 10}), turned->boundsIn(root.get()));
    // The children reach from 0 to 15 together, doubled by the scale. A width of 60 therefore
    // needs a scale of 60 / 15 = 4.
    EXPECT_EQ(30, group->width());
    group->setWidth(60);
    EXPECT_EQ(4, group->scaleX());
}

TEST(DisplayList, BitmapsKeepStraightAlpha) {
    const auto bitmap = make<Bitmap>(8, 8, 0x80ff0000);
    // The rectangle ends before 2 on both axes, so after clipping only columns and rows 0 and 1
    // are filled. The colour replaces what was there, alpha included, and is not blended.
    bitmap->fill({-5, -5, 7, 7}, 0x40203040);
    EXPECT_EQ(0x40203040, bitmap->pixel(1, 1));
    EXPECT_EQ(0x80ff0000, bitmap->pixel(2, 2));
    // Placed at (6, -2), the 4 by 4 source overlaps only columns 6 and 7 and rows 0 and 1. Reading
    // beyond the edge, as at (8, 1), gives 0 and is no error.
    bitmap->copy(*make<Bitmap>(4, 4, 0xff112233), 6, -2);
    EXPECT_EQ(0xff112233, bitmap->pixel(7, 1));
    EXPECT_EQ(0, bitmap->pixel(8, 1));

    const auto glass = make<Bitmap>(8, 8);
    const auto picture = make<Picture>(make<Bitmap>(8, 8, 0x80ff0000));
    glass->draw(*picture, {});
    EXPECT_EQ(0x80ff0000, glass->pixel(4, 4));
    // The second layer covers half of what still shows through: 0x80 + 0x80 * (1 - 0x80 / 0xff) is
    // about 0xc0. Red stays at 0xff because colours are not multiplied by alpha.
    glass->draw(*picture, {});
    EXPECT_EQ(0xc0ff0000, glass->pixel(4, 4));

    EXPECT_THROW((void)make<Bitmap>(-1, 5), Error);
    // 2^40 pixels are too many, and the product of the sides does not fit into 32 bits.
    EXPECT_THROW((void)make<Bitmap>(1 << 20, 1 << 20), Error);
}

TEST(DisplayList, RedrawsOnlyWhatChanged) {
    const auto stage = make<Stage>(200, 100);
    const auto update = [&] { return DisplayRenderer::update(*stage); };
    // A stage without children has nothing to draw, so not even a pixel buffer exists yet.
    EXPECT_EQ(PixelArea(), update());
    EXPECT_TRUE(DisplayRenderer::isBlank());
    EXPECT_TRUE(DisplayRenderer::pixels().empty());

    const auto bitmap = make<Bitmap>(10, 10, 0xff00ff00);
    const auto picture = make<Picture>(bitmap);
    const auto group = make<Sprite>();
    group->addChild(picture);
    const auto other = square(150, 50, 10, 0xffffff);

    // Each area joins where the changed things were with where they are now. Moving the picture
    // from (0, 0) to (20, 30) gives {0, 0, 30, 40}; doubling the group then puts it at (40, 60)
    // with side 20, and the union with {20, 30, 10, 10} is {20, 30, 40, 50}. Steps that change
    // nothing visible, such as moving a hidden picture, give an empty area.
    const std::pair<std::function<void()>, PixelArea> steps[] = {
        {[&] { stage->addChild(group), stage->addChild(other); }, {0, 0, 160, 60}},
        {[] {}, {}},
        {[&] { picture->setPosition(20, 30); }, {0, 0, 30, 40}},
        {[&] { picture->setPosition(20, 30); }, {}},
        {[&] {
             // Only one pixel changes, yet the whole picture counts as changed.
             bitmap->fill({0, 0, 1, 1}, 0);
         },
         {20, 30, 10, 10}},
        {[&] { group->setScale(2); }, {20, 30, 40, 50}},
        {[&] { group->setVisible(false); }, {40, 60, 20, 20}},
        {[&] { picture->setPosition(0, 0); }, {}},
        {[&] { group->setVisible(true); }, {0, 0, 20, 20}},
        {[&] { group->removeChildren(); }, {0, 0, 20, 20}},
        {[&] { other->removeFromParent(); }, {150, 50, 10, 10}},
    };
    for (const auto& [change, area] : steps) {
        change();
        EXPECT_EQ(area, update()) << &change - &steps[0].first;
    }
    // The buffer outlives the last object but must hold only zeros, or traces of removed objects
    // would stay. releaseBlank() then gives it up, and the next update that draws something has to
    // bring it back.
    EXPECT_TRUE(DisplayRenderer::isBlank());
    for (const std::uint32_t pixel : DisplayRenderer::pixels()) ASSERT_EQ(0, pixel);

    DisplayRenderer::releaseBlank();
    EXPECT_TRUE(DisplayRenderer::pixels().empty());
    stage->addChild(other);
    EXPECT_EQ((PixelArea{150, 50, 10, 10}), update());
    // Pixels lie row by row, so (155, 55) is at 55 * 200 + 155 on this stage of width 200.
    EXPECT_EQ(0xffffffff, DisplayRenderer::pixels()[55 * 200 + 155]);
}

TEST(DisplayList, FindsWhatPointersTouch) {
    const auto stage = make<Stage>(200, 200);
    const auto below = square(0, 0, 100, 0);
    const auto group = make<Sprite>();
    const auto child = square(50, 50, 100, 0);
    group->addChild(child);
    stage->addChild(below);
    stage->addChild(group);
    const auto hit = [&](double x, double y) { return stage->hit({x, y}); };

    EXPECT_EQ(below.get(), hit(20, 20));
    EXPECT_EQ(child.get(), hit(60, 60));
    EXPECT_EQ(nullptr, hit(20, 120));
    // With its children out of play the group answers for them, at the points they cover. Once
    // mouseEnabled is off too, the point falls through to the square below.
    group->mouseChildren = false;
    EXPECT_EQ(group.get(), hit(60, 60));
    group->mouseEnabled = false;
    EXPECT_EQ(below.get(), hit(60, 60));
    group->mouseChildren = group->mouseEnabled = true;
    child->setAlpha(0);  // still catches taps
    EXPECT_EQ(child.get(), hit(60, 60));
    // A scale of 0 leaves no area to touch, unlike an alpha of 0.
    child->setScale(0);
    EXPECT_EQ(below.get(), hit(60, 60));

    const auto area = square(150, 0, 20, 0);
    area->setVisible(false);
    below->addChild(area);
    // A hit area takes the place of the object's own drawing: (20, 20) no longer counts, while
    // (160, 10) does although the area is invisible. The answer is the owner, not the area.
    below->hitArea = area;
    EXPECT_EQ(nullptr, hit(20, 20));
    EXPECT_EQ(below.get(), hit(160, 10));
}

TEST(DisplayList, ChildrenMoveBetweenParents) {
    const auto stage = make<Stage>(10, 10);
    const auto first = make<Sprite>(), second = make<Sprite>(), child = make<Sprite>(), grandchild = make<Sprite>();
    const auto listener = make<Listener>();
    // The grandchild is never moved itself, so what it hears shows that the events go to
    // descendants of the moved object.
    for (const char* type : {"addedToStage", "removedFromStage"})
        grandchild->addEventListener(type, bind(listener, &Listener::hear));
    child->addChild(grandchild);
    first->addChild(child);
    EXPECT_EQ("", listener->log);
    stage->addChild(first);
    stage->addChild(second);
    stage->addChild(first);  // to the top, which nobody hears
    EXPECT_EQ(1, stage->indexOf(first.get()));
    // Moving between two parents on the stage counts as leaving and entering, which adds one event
    // of each type.
    second->addChild(child);
    EXPECT_EQ(0, first->childCount());
    second->removeFromParent();
    EXPECT_EQ("addedToStage removedFromStage addedToStage removedFromStage ", listener->log);
    EXPECT_EQ(nullptr, grandchild->stage());
    // The second sprite already holds child, and child holds grandchild, so this would close a
    // loop. The refusal must leave the tree as it was.
    EXPECT_THROW(grandchild->addChild(second), Error);
    EXPECT_EQ(second.get(), child->parent());
}

TEST(DisplayList, FiltersDrawAroundTheObject) {
    const auto draw = [](const Filter& filter) {
        const auto object = square(0, 0, 20, 0xffffff);
        object->setFilters({filter});
        const auto bitmap = make<Bitmap>(60, 60);
        // The shift by 20 leaves room for the filter on the left and above; the square covers 20
        // to 40 on both axes.
        bitmap->draw(*object, {1, 0, 0, 1, 20, 20});
        return bitmap;
    };
    const auto outline = draw({.color = 0xff0000, .blurX = 1.5, .blurY = 1.5, .strength = 16, .passes = 3});
    EXPECT_EQ(0xffffffff, outline->pixel(20, 30));
    EXPECT_EQ(0xffff0000, outline->pixel(19, 30));  // full at once, and gone soon
    EXPECT_EQ(0, outline->pixel(16, 30));

    const auto shadow =
        draw({.kind = Filter::Kind::dropShadow, .color = 0, .alpha = 0.5, .blurX = 2, .blurY = 2, .distance = 10});
    // The shadow falls to the lower right. (43, 43) lies outside the square but inside the shadow,
    // and (22, 43) is below the square but left of the shadow.
    EXPECT_EQ(0x80000000, shadow->pixel(43, 43));
    EXPECT_EQ(0, shadow->pixel(22, 43));

    const auto blur = draw({.kind = Filter::Kind::blur, .blurX = 9, .blurY = 1});
    EXPECT_EQ(0xff, blur->pixel(30, 30) >> 24);
    // Half of the blur window hangs over the left edge, hence about half the alpha. A blurY of 1
    // does not spread upwards, so row 19 stays empty.
    EXPECT_NEAR(0x80, int(blur->pixel(20, 30) >> 24), 0x10);
    EXPECT_EQ(0, blur->pixel(30, 19));
}

TEST(TimelineClip, PlaysFramesAndKeepsOtherChildren) {
    const auto a = square(0, 0, 1, 0), b = square(0, 0, 1, 0), extra = square(0, 0, 1, 0);
    a->name = "a";
    Symbols::add("test_clip", [&] {
        // The middle frame has no label of its own and reports "in" from the frame before.
        // Neighbouring frames share the same objects instead of copies.
        return make<TimelineClip>(std::vector<TimelineClip::Frame>{{"in", {a}}, {"", {a, b}}, {"out", {b}}});
    });
    EXPECT_FALSE(Symbols::create<TimelineClip>("nothing"));
    const auto clip = Symbols::create<TimelineClip>("test_clip");
    clip->addChild(extra);

    std::string frames;
    for (int i = 0; i < 4; ++i) {
        // Each entry is frame number, label and child count. The count includes extra, which the
        // clip must keep while it swaps its own children; after frame 3 it starts again at 1.
        frames +=
            std::to_string(clip->currentFrame()) + clip->currentLabel() + std::to_string(clip->childCount()) + " ";
        EventTarget::sendFrameEvent();
    }
    EXPECT_EQ("1in2 2in3 3out2 1in2 ", frames);
    clip->gotoAndStop("out");
    EventTarget::sendFrameEvent();
    EXPECT_EQ(3, clip->currentFrame());
    EXPECT_EQ(extra, clip->childAt(1));
    // Frame 3 does not show a, so it is no child now, but the clip still knows it as a member.
    EXPECT_FALSE(clip->childNamed("a"));
    EXPECT_EQ(a, clip->memberNamed("a"));
}
