/*
 * Builds scenery for windows: a stretched picture with clouds, trees and tufts set around a
 * horizon, which lies at a fixed share of the picture's height. addLandscape puts these layers
 * into one group from back to front, so the order of its calls is the drawing order. The trees
 * stand in a Grove, which looks for twenty frames at what is drawn over the landscape and drops
 * the trees that are hidden. The story stage goes the same way without trees.
 */
#include "gui/windows/Landscape.h"

#include <algorithm>

#include "core/G.h"
#include "gui/widgets/ButtonUtil.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

using Kind = lumencore::Renderable::Kind;

namespace {

constexpr const char* trees[] = {"spruce", "oak", "birch", "poplar", "maple", "pine"};
constexpr const char* clouds[] = {"cloud_1_white", "cloud_2_white", "cloud_3_white"};

constexpr double frame = 6;  // around a picture

// The index wraps around, so a caller may add offsets freely: variety 4, third tree, right side
// gives 4 + 2 + 3 = 9, and 9 % 6 = 3 picks "poplar".
template<std::size_t count>
const char* pick(const char* const (&names)[count], int index) {
    return names[std::size_t(index) % count];
}

// A picture counts where it is solid, not at its corners. Words hide nothing.
bool covers(const lumencore::Node& thing, Point place) {
    if (!thing.isVisible()) return false;
    // `place` is in the coordinates of the thing's parent. Undoing position and scale brings it
    // into the thing's own, in which its pictures and its children are measured.
    const Point inside{(place.x - thing.x()) / thing.scaleX(), (place.y - thing.y()) / thing.scaleY()};
    for (int i = 0; i < thing.numRenderables(); ++i) {
        const Ref<lumencore::Renderable>& picture = thing.getRenderable(i);
        if (!picture || (picture->typeId() != Kind::image && picture->typeId() != Kind::clip)) continue;
        const lumencore::Bounds& area = picture->getBounds();
        // The edge that does not count is 5% of the shorter side: 5 units all around for a picture
        // of 200 by 100.
        const double corner = 0.05 * std::min(area.width(), area.height());
        if (Rectangle{area.left, area.top, area.width(), area.height()}.grown(-corner).contains(inside.x, inside.y))
            return true;
    }
    for (int i = 0; i < thing.numChildren(); ++i)
        if (covers(*thing.getChild(i), inside)) return true;
    return false;
}

// The trees of a landscape. None grows out of a thing that the window puts before them: those whose trunk or top it
// hides go as soon as it is there, for pictures take a few frames to load. A house may hide one at its side.
class Grove : public GUIContainer {
public:
    Grove() { G::enterFrame.add(bind(this, &Grove::thinOut)); }

private:
    void thinOut() {
        // In shares of its height: trunk and top.
        constexpr Point solid[] = {{0, 0.2}, {0, -0.38}};
        // Goes through a copy, because disposeChild changes the list of children during the loop.
        for (const Ref<GUIContainer>& tree : std::vector(children())) {
            const double height = tree->localHeight();
            const auto isHidden = [&](Point part) {
                return isBehindSomething({tree->x() + part.x * height, tree->y() + part.y * height});
            };
            if (std::ranges::any_of(solid, isHidden)) disposeChild(tree);
        }
        // The count falls after each pass, so the twentieth is the last. Until then a tree can
        // still go because of a picture that has loaded late.
        if (--framesToWait_ == 0) G::enterFrame.remove(bind(this, &Grove::thinOut));
    }

    // What is drawn after the landscape, here and further up, lies before it.
    bool isBehindSomething(Point place) const {
        // Starts at the grove's parent, so the tufts beside the grove hide no tree. Each step
        // turns `place` into the coordinates of the next container up, where the siblings are
        // measured. The grove's own position is not added: it has to stay unmoved and unscaled in
        // its group.
        for (const GUIContainer* layer = parent(); layer && layer->parent(); layer = layer->parent()) {
            place = {layer->x() + place.x * layer->scaleX(), layer->y() + place.y * layer->scaleY()};
            const auto& things = layer->parent()->children();
            const auto own = std::ranges::find(things, layer, [](const auto& thing) { return thing.get(); });
            if (std::any_of(own + 1, things.end(), [&](const auto& thing) { return covers(*thing->node, place); }))
                return true;
        }
        return false;
    }

    int framesToWait_ = 20;
};

// The further out they stand, the nearer they are.
void addTrees(GUIContainer& group, const Rectangle& area, double horizon, const Landscape& landscape) {
    // One tree for each 220 units of width, but at least one, and then no more than treesAside: a
    // width of 976 allows 4, of which the default leaves 3. With treesAside at 0 there are none.
    const int count = std::min(std::max(int(area.width / 220), 1), landscape.treesAside);
    // A tree takes 32% of the area's height. 112 is twice the half height in addThing, so an area
    // 350 high gives 350 * 0.32 / 112 = 1.
    const double size = std::clamp(area.height * 0.32 / 112, 0.5, 1.25);
    const Ref<Grove> grove = group.add(make<Grove>());
    for (const int side : {-1, 1}) {
        if (landscape.trees == Trees::none || (side > 0 && landscape.trees == Trees::left)) continue;
        // Runs from the innermost tree to the outermost, which is drawn last and so lies before
        // the others. At size 1 the outermost stands 68 from the edge with its foot 26 below the
        // horizon; the third stands 260 from it, at scale 0.74 and only 12 below.
        for (int i = count - 1; i >= 0; --i) {
            const double scale = size * (1 - 0.13 * i), inwards = frame + (62 + 96 * i) * size;
            const double x = side < 0 ? area.x + inwards : area.right() - inwards;
            const double foot = horizon + (26 - 7 * i) * size;
            // The 3 gives the right side the other half of the list: with variety 0, spruce, oak
            // and birch stand at the left, poplar, maple and pine at the right.
            addThing(*grove, pick(trees, landscape.variety + i + (side < 0 ? 0 : 3)), {x, foot}, scale);
        }
    }
}

void addClouds(GUIContainer& group, const Rectangle& area, double horizon, const Landscape& landscape, double aside) {
    const int variety = landscape.variety;
    const double sky = horizon - area.y;
    const double scale = std::clamp(std::min(area.width / 620, sky / 160), 0.4, 0.9);
    // Even with `aside` at 0 the cloud's place stays inside the frame: at scale 0.5 it is at least
    // 6 + 43 = 49 from the edge.
    const double inwards = std::max(area.width * aside, frame + 86 * scale);
    group.addImage(pick(clouds, variety), {area.x + inwards, area.y + sky * 0.3, scale});
    if (landscape.trees != Trees::left)
        group.addImage(pick(clouds, variety + 1), {area.right() - inwards, area.y + sky * 0.42, scale * 0.8});
}

void addFlowers(GUIContainer& group, const Rectangle& area, double horizon) {
    constexpr double halfWidth = 75, halfHeight = 24;
    // Leaves half a tuft at the bottom, so that a patch of size 1 would still end inside the area
    // at a depth of 1.
    const double depth = area.bottom() - horizon - halfHeight;
    // In turns, mirrored and of other sizes, so that no two neighbours look alike.
    constexpr struct {
        double depth, aside;
        Point scale;
    } patches[] = {{0.8, 0, {1, 1}},
                   {0.5, 34, {-0.8, 0.8}},
                   {0.9, -22, {-1.1, 1.1}},
                   {0.38, 12, {0.7, 0.7}},
                   {0.68, -30, {-0.9, 0.9}}};
    int next = 0;
    // An area 976 wide gets four tufts, from 90, 300, 510 and 720; one of 170 or less gets none.
    for (double x = 90; x < area.width - 80; x += 210) {
        const auto& patch = patches[std::size_t(next++) % std::size(patches)];
        // Takes scale.y, since scale.x is negative for the mirrored patches.
        const double inwards = frame + halfWidth * patch.scale.y;
        // std::clamp needs a lower bound that is not above the upper one; std::max sees to that in
        // a narrow area.
        const double place = std::clamp(x + patch.aside, inwards, std::max(inwards, area.width - inwards));
        group.addImage("tufts", {area.x + place, horizon + depth * patch.depth, patch.scale.x, patch.scale.y});
    }
}

}  // namespace

Rectangle getValley(const MobilePopupWindow& window) {
    constexpr double top = contentTop - 30;
    const Rectangle screen = window.getScreenArea().grown(2);
    return {screen.x, top, screen.width, screen.bottom() - top};
}

void addMeadow(MobilePopupWindow& window, double top) {
    addBand(window, "grass_big", top, window.getScreenArea().bottom() + 2);
}

// `foot` is where the thing touches the ground, and the picture is placed half its height above: a
// foot at y 100 with scale 0.5 puts it at 72.
void addThing(GUIContainer& parent, std::string_view thumbnail, Point foot, double scale) {
    constexpr double halfHeight = 56;
    parent.add(GUIAssets::getImage(thumbnail, "thumbnails/"), {foot.x, foot.y - halfHeight * scale, scale});
}

// Trees, clouds and tufts all hang on this line, so the share has to fit the picture. A name that
// is not listed gets 0.425: an area from -250 with a height of 600 has its horizon at 5.
double horizonOf(const Rectangle& area, std::string_view picture) {
    return area.y + area.height * (picture == "page_stage" ? 0.68 : picture == "view_sky" ? 0.64 : 0.425);
}

// Only the three names compared below get clouds; trees and tufts come with whatever picture is
// given.
Ref<GUIContainer> addLandscape(GUIContainer& parent, const Rectangle& area, const Landscape& landscape) {
    const double horizon = horizonOf(area, landscape.picture);
    const Ref<GUIContainer> group = parent.addGroup();
    addStretched(*group, landscape.picture, area);
    // They leave the middle to the words of a page, and to a face.
    if (landscape.picture == "view_day")
        addClouds(*group, area, horizon, landscape, landscape.clearSky ? 0 : 0.26);
    else if (landscape.picture == "page_day" || landscape.picture == "view_sky")
        addClouds(*group, area, horizon, landscape, 0.1);
    addTrees(*group, area, horizon, landscape);
    addFlowers(*group, area, horizon);
    return group;
}

void addStoryStage(MobilePopupWindow& window) {
    const Rectangle screen = window.getScreenArea().grown(2);
    const double horizon = horizonOf(screen, "page_stage");
    const Ref<GUIContainer> stage = window.addScreenGroup();
    ButtonUtil::takeQuickTaps(*stage);
    addStretched(*stage, "page_stage", screen);
    // No trees are added here. Trees::left only keeps addClouds from drawing the second cloud, at
    // the right.
    addClouds(*stage, screen, horizon, {.trees = Trees::left}, 0.1);
    addFlowers(*stage, screen, horizon);
}

}  // namespace fern
