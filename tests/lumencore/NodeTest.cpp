/*
 * Checks the scene tree: derived positions, ownership of children and renderables, sorting, and
 * the way touches find their node. Setters change a node's own values at once, but derived values,
 * the order of sorted children and the hit areas are brought up to date by a frame, so the tests
 * step the scene in between. Touch tests use plain boxes of 10 x 10 pixels, whose images need no
 * material to be hit.
 */
#include <gtest/gtest.h>

#include "lumencore/material/MaterialManager.h"
#include "lumencore/scene/Image.h"
#include "lumencore/scene/NodeTouchEvent.h"
#include "platform/run/Tween.h"
#include "tests/lumencore/TestScene.h"

using namespace fern;
using namespace fern::lumencore;

namespace {

struct NodeTest : ::testing::Test {
    // A touchable box of 10 x 10 pixels without a texture.
    Ref<Node> box(int x, int y, const Ref<Node>& parent) {
        const Ref<Image> image = make<Image>(nullptr);
        image->setShapeRect(0, 0, 10, 10);
        const Ref<Node> node = make<Node>();
        node->addRenderable(image);
        node->setPosition(x, y);
        parent->addChild(node);
        return node;
    }

    TestScene scene;
    const Ref<Node> root = scene.device->rootNode;
};

}  // namespace

TEST_F(NodeTest, StandsOnWholePixels) {
    const Ref<Node> parent = make<Node>(), child = make<Node>();
    root->addChild(parent);
    parent->addChild(child);
    parent->setPosition(100.9, -3.9);
    parent->setScale(0.5);
    parent->setAlpha(0.5);
    child->setScaleX(-2);
    child->setAlpha(0.5);
    // The parent is cut to 100 first, then the child is added and the sum cut: 100 + 7 * 0.5 is
    // 103.5, so 103, and 100 - 3.5 is 96.5, so 96. With 100.9 the first would be 104. A huge x
    // acts as 1e9, which keeps the result within an int.
    const struct {
        double x;
        int derivedX;
    } cases[] = {{7, 103}, {-7, 96}, {7.9, 103}, {1e300, 500'000'100}};
    for (const auto& c : cases) {
        child->setX(c.x);
        scene.step();
        EXPECT_EQ(c.derivedX, child->derivedX());
    }
    EXPECT_EQ(-3, child->derivedY());
    // Scales and opacities multiply down the tree: 0.5 * -2 and 0.5 * 0.5.
    EXPECT_EQ(-1, child->derivedScaleX());
    EXPECT_EQ(0.25, child->derivedAlpha());
}

TEST_F(NodeTest, BelongsToOneParent) {
    const Ref<Node> a = make<Node>(), b = make<Node>(), child = make<Node>();
    a->addChild(child);
    a->addChild(b);
    // Adding a child its parent already has leaves it in its place.
    a->addChild(child);
    EXPECT_EQ(child, a->getChild(0));
    // An index past the end means the last place.
    a->addChildAt(child, 9);
    EXPECT_EQ(child, a->getChild(1));
    // The child handed in is looked up in the very list that is being reordered.
    a->addChildAt(a->getChild(1), 0);
    EXPECT_EQ(child, a->getChild(0));
    // A child has to leave its parent before another takes it, and a node cannot go below its own
    // child. Both refusals leave the tree as it was.
    EXPECT_THROW(b->addChild(child), Error);
    EXPECT_THROW(b->addChild(a), Error);
    EXPECT_EQ(2, a->numChildren());

    child->detachFromParent();
    b->addChild(child);
    EXPECT_EQ(b.get(), child->parent());
    b->removeChildren();
    EXPECT_EQ(nullptr, child->parent());
}

TEST_F(NodeTest, KeepsRenderablesInSlots) {
    const Ref<Image> image = make<Image>(nullptr);
    const Ref<Node> node = make<Node>();
    // Slot 0 stays empty, counts as a renderable and has to be survived by the frame below.
    node->addRenderableAt(image, 1);
    EXPECT_EQ(2, node->numRenderables());
    EXPECT_FALSE(node->getRenderable(0));
    EXPECT_THROW(node->addRenderable(image), Error);
    root->addChild(node);
    scene.step();
    node->removeRenderable(image);
    // Slot 1 was the last and goes away; the empty slot 0 remains.
    EXPECT_EQ(1, node->numRenderables());
    EXPECT_EQ(nullptr, image->node());
}

TEST_F(NodeTest, SortsWhatMoved) {
    root->setSortingEnabled(true);
    // Sorted by y, then by x. b and d stand on the same spot and keep the order in which they were
    // added, which gives c, b, d, a.
    const Ref<Node> a = box(5, 20, root), b = box(4, 20, root), c = box(0, 10, root), d = box(4, 20, root);
    const auto order = [&] {
        // Sorting happens during the frame, so the order is read after it.
        scene.step();
        std::string names;
        for (int i = 0; i < 4; ++i)
            for (const auto& [node, name] : {std::pair(a, 'a'), {b, 'b'}, {c, 'c'}, {d, 'd'}})
                if (root->getChild(i) == node) names += name;
        return names;
    };
    EXPECT_EQ("cbda", order());
    c->setY(30);
    EXPECT_EQ("bdac", order());
    root->setX(3);
    EXPECT_EQ("bdac", order());
}

TEST_F(NodeTest, TakesTouchesFromTheTop) {
    // On the screen these start at 0, 5 and 7, as inside adds its 2 to the 5 of its parent. All
    // three cover (8, 8).
    const Ref<Node> below = box(0, 0, root), above = box(5, 5, root), inside = box(2, 2, above);
    EXPECT_EQ(nullptr, root->getHitNode(2, 2)) << "before the first frame";
    scene.step();
    EXPECT_EQ(below.get(), root->getHitNode(2, 2));
    EXPECT_EQ(above.get(), root->getHitNode(6, 6));
    EXPECT_EQ(inside.get(), root->getHitNode(8, 8));
    above->setVisible(false);
    // No frame has passed since, and touches go by what the last frame showed.
    EXPECT_EQ(inside.get(), root->getHitNode(8, 8));
    above->touchEnabled = false;
    // touchEnabled works at once and shuts out the children too.
    EXPECT_EQ(below.get(), root->getHitNode(8, 8));
}

TEST_F(NodeTest, AFingerBelongsToWhereItCameDown) {
    const Ref<Node> left = box(0, 0, root), right = box(30, 0, root);
    scene.step();
    std::string log;
    for (const char* type : {"touchBegin", "touchMove", "touchEnd", "touchTap"}) {
        // type is copied into the listener because the loop variable is gone when the event comes.
        left->addListener(type, unowned([&, type] { log += std::string("left ") + type + "\n"; }));
        right->addListener(type, unowned([&, type](platform::TouchEvent& event) {
                               const auto* tap = dynamic_cast<NodeTouchEvent*>(&event);
                               log += std::string("right ") + type + (tap && tap->target == right ? " itself\n" : "\n");
                           }));
    }
    scene.device->addListener(Device::NONE_NODE_TOUCHED,
                              unowned([&](platform::TouchEvent& event) { log += "none " + event.type + "\n"; }));
    // The rows build on each other. Finger 1 goes down on the left box, so its move and end at 35
    // go there too, although the right box is under it. The tap follows the end and goes to
    // whatever lies at its position. Once finger 2 has ended, a second end belongs to nobody, even
    // above the right box.
    const struct {
        const char* type;
        int finger;
        double x;
        const char* heard;
    } cases[] = {
        {"touchBegin", 1, 5, "left touchBegin\n"},      {"touchBegin", 2, 35, "right touchBegin\n"},
        {"touchMove", 1, 35, "left touchMove\n"},       {"touchEnd", 1, 35, "left touchEnd\n"},
        {"touchTap", 1, 35, "right touchTap itself\n"}, {"touchEnd", 2, 60, "right touchEnd\n"},
        {"touchEnd", 2, 35, "none touchEnd\n"},         {"touchBegin", 1, 20, "none touchBegin\n"},
        {"touchTap", 1, 20, "none touchTap\n"},         {"gestureZoom", 1, 5, ""},
    };
    for (const auto& c : cases) {
        log.clear();
        scene.device->dispatchInputEvent(*make<platform::TouchEvent>(c.type, c.finger, c.x, 5));
        EXPECT_EQ(c.heard, log) << c.type << " at " << c.x;
    }
}

TEST_F(NodeTest, IsReachedByTweens) {
    const Ref<Node> node = box(0, 0, root);
    platform::Tween::to(node, 0.2, {{"x", 40}, {"scale", 2}, {"alpha", 0.5}});
    // Ten frames last about a third of a second, longer than the tween, so the end values are
    // exact.
    scene.step(10);
    EXPECT_EQ(40, node->x());
    EXPECT_EQ(2, node->scaleY());
    EXPECT_EQ(0.5, node->alpha());
}
