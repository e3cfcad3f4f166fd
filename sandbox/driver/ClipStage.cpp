/*
 * Shows the animations of one clip side by side, each playing in its own cell of a grid that fills
 * the screen. The clip's file supplies their names and the bounds they share; from these follow
 * the grid, then one scale for all, then a place for each.
 */
#include "sandbox/driver/ClipStage.h"

#include <algorithm>

#include "lumencore/clips/Clip.h"
#include "lumencore/clips/ClipDataManager.h"
#include "lumencore/material/MaterialManager.h"
#include "platform/io/Files.h"
#include "platform/io/Formats.h"
#include "sandbox/driver/RendererScene.h"

namespace fern::sandbox {

using namespace lumencore;

namespace {

// As many columns as let that many pictures be largest.
int columnsFor(int count, double width, double height, double screenWidth, double screenHeight) {
    // Three pictures of 100 by 100 on a screen of 800 by 400 get scales of 1.33, 2 and 2.67 in
    // one, two and three columns, so three wins. On a tie the fewer columns stay, and a count of 0
    // gives 1.
    int best = 1;
    double largest = 0;
    for (int columns = 1; columns <= count; ++columns) {
        const int rows = (count + columns - 1) / columns;
        const double scale = std::min(screenWidth / (width * columns), screenHeight / (height * rows));
        if (scale > largest) largest = scale, best = columns;
    }
    return best;
}

class ClipStage : public RendererScene {
public:
    ClipStage(std::string clip, Playground& playground) : RendererScene(playground), clip_(std::move(clip)) {}

protected:
    void build() override {
        const Value file = readAmf3(platform::Files::package().read("our_assets/clips/" + clip_ + ".amf"));
        const Value &animations = file["animations"], &bounds = file["bounds"];
        // The bounds are stored as left, top, right and bottom.
        const Rectangle area{bounds[0].toReal(), bounds[1].toReal(), bounds[2].toReal() - bounds[0].toReal(),
                             bounds[3].toReal() - bounds[1].toReal()};
        const int count = int(animations.size());
        const double width = device_->screenWidth(), height = device_->screenHeight();
        const int columns = columnsFor(count, area.width, area.height, width, height);
        const double across = width / columns, down = height / ((count + columns - 1) / columns);
        // A tenth of the cell stays free, and small clips are at most doubled.
        const double scale = std::min({2.0, 0.9 * across / area.width, 0.9 * down / area.height});

        int place = 0;
        for (const auto& [name, animation] : animations.members()) {
            const Ref<Clip> clip =
                make<Clip>(device_->clipDataMgr->getClipData(clip_), device_->materialMgr->materialBasicDefault);
            clip->playAnimation(std::string(name));
            // The clip's origin need not be its middle, so the scaled centre is taken off. In a
            // cell 100 wide, with a centre at 20 and a scale of 2, x is 50 - 40 = 10.
            const double x = (place % columns + 0.5) * across - area.center().x * scale;
            const double y = (place / columns + 0.5) * down - area.center().y * scale;
            show(clip, x, y, device_->rootNode)->setScale(scale);
            ++place;
        }
    }

private:
    const std::string clip_;
};

}  // namespace

Ref<Object> openClipStage(const std::string& clip, Playground& playground) { return make<ClipStage>(clip, playground); }

}  // namespace fern::sandbox
