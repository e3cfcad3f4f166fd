/*
 * Keeps one picture of the display list and redraws only the parts that changed. `update` walks
 * the tree with `visit`, which works out where objects now stand and collects the outdated
 * rectangles; `redraw` then clears and paints each of those. The picture, its stage and the
 * outdated rectangles live in `screen`, which all calls share. The walk also resets the change
 * flags, so a change has to be marked in the same walk that finds it.
 */
#include "platform/stage/DisplayRenderer.h"

#include <algorithm>
#include <cairo.h>
#include <optional>
#include <vector>

#include "platform/stage/Canvas.h"
#include "platform/stage/Stage.h"

namespace fern::platform {

namespace {

struct Screen {
    WeakRef<Stage> stage;
    std::optional<Canvas> canvas;
    std::vector<PixelArea> outdated;  // apart from one another
} screen;

// Neighbours become one area, so that nothing is drawn twice.
void markOutdated(const Rectangle& part) {
    const Stage& stage = *screen.stage.peek();
    PixelArea area = PixelArea::around(part).common({0, 0, stage.stageWidth(), stage.stageHeight()});
    if (area.isEmpty()) return;
    const auto touches = [&](const PixelArea& other) { return !area.common(other).isEmpty(); };
    // The united area can touch others that the smaller one did not, so the search starts again
    // until it finds none.
    for (auto other = std::ranges::find_if(screen.outdated, touches); other != screen.outdated.end();
         other = std::ranges::find_if(screen.outdated, touches)) {
        area = area.united(*other);
        screen.outdated.erase(other);
    }
    screen.outdated.push_back(area);
}

}  // namespace

// Finds what changed on an object and below it. `marked`: a parent did, and has marked the area of all it holds.
void DisplayRenderer::visit(DisplayObject& object, const Matrix& parentPlace, bool marked) {
    if (!marked && !object.changed_ && !object.changedBelow_) return;

    // A filter spreads a child's change over its surroundings, so a filtered object counts as
    // redrawn even when only something below it changed.
    const bool redrawn = object.changed_ || !object.filters_.empty();
    const Rectangle before = std::exchange(object.drawnArea_, {});
    if (object.isShown()) {
        const Matrix place = object.matrix().then(parentPlace);
        Rectangle area = place.apply(object.ownBounds());
        for (const auto& child : object.children()) {
            // A child with nothing new returns at once and keeps its `drawnArea_`, which the next
            // line still needs.
            visit(*child, place, marked || redrawn);
            area = area.united(child->drawnArea_);
        }
        object.drawnArea_ = area.grown(filterReach(object.filters_) * place.scale());
    }
    if (!marked) {
        markOutdated(object.vacated_);
        if (redrawn) {
            markOutdated(before);
            markOutdated(object.drawnArea_);
        }
    }
    object.vacated_ = {};
    object.changed_ = object.changedBelow_ = false;
}

PixelArea DisplayRenderer::update(Stage& stage) {
    if (screen.stage != &stage) {
        screen.stage = &stage;
        screen.canvas.reset();
        visit(stage, {}, true);
        markOutdated({0, 0, double(stage.stageWidth()), double(stage.stageHeight())});
    } else {
        visit(stage, {}, false);
    }

    // Taken out before the early return, so that a blank stage leaves no areas behind for the next
    // call.
    const std::vector<PixelArea> outdated = std::exchange(screen.outdated, {});
    if (!screen.canvas) {
        if (isBlank()) return {};
        screen.canvas = Canvas::sparse(stage.stageWidth(), stage.stageHeight());
    }
    PixelArea changed;
    for (const PixelArea& area : outdated) {
        redraw(stage, area);
        changed = changed.united(area);
    }
    return changed;
}

void DisplayRenderer::redraw(const Stage& stage, const PixelArea& area) {
    cairo_t* canvas = screen.canvas->context();
    const Rectangle part{double(area.x), double(area.y), double(area.width), double(area.height)};
    cairo_save(canvas);
    cairo_rectangle(canvas, part.x, part.y, part.width, part.height);
    cairo_clip(canvas);
    // Clearing inside the clip removes the old pixels; painting straight over them would blend
    // with what stood there before.
    cairo_set_operator(canvas, CAIRO_OPERATOR_CLEAR);
    cairo_paint(canvas);
    cairo_set_operator(canvas, CAIRO_OPERATOR_OVER);
    stage.drawPart(canvas, &part);
    cairo_restore(canvas);
}

bool DisplayRenderer::isBlank() {
    const Stage* stage = screen.stage.peek();
    return !stage || stage->drawnArea_.isEmpty();
}

void DisplayRenderer::releaseBlank() {
    if (isBlank()) screen.canvas.reset();
}

std::span<const std::uint32_t> DisplayRenderer::pixels() {
    return screen.canvas ? screen.canvas->pixels() : std::span<std::uint32_t>();
}

}  // namespace fern::platform
