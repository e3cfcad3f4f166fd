/*
 * Gives a display object its place, look, bounds, events, pointer search and drawing. Setters act
 * only on a real difference and then call changed, which marks the object and its ancestors. A
 * matrix leads from an object's own space to its parent's, and chaining them upwards gives stage
 * coordinates. Drawing goes down the tree through drawPart and drawContents, with a detour over a
 * Cairo group for transparency and over a separate picture for filters.
 */
#include "platform/stage/DisplayObject.h"

#include <algorithm>
#include <cairo.h>
#include <cmath>

#include "platform/base/Property.h"
#include "platform/stage/Canvas.h"
#include "platform/stage/Container.h"
#include "platform/stage/Stage.h"

namespace fern::platform {

Stage* DisplayObject::stage() const {
    const DisplayObject* root = this;
    while (root->parent_) root = root->parent_;
    // Null when the topmost object is no Stage, so a detached branch has none.
    return const_cast<Stage*>(dynamic_cast<const Stage*>(root));
}

// --- Place and look

void DisplayObject::setX(double x) { setPosition(x, y_); }
void DisplayObject::setY(double y) { setPosition(x_, y); }
void DisplayObject::setPosition(double x, double y) {
    if (x == x_ && y == y_) return;
    x_ = x;
    y_ = y;
    changed();
}

void DisplayObject::setScaleX(double scale) {
    if (std::exchange(scaleX_, scale) != scale) changed();
}
void DisplayObject::setScaleY(double scale) {
    if (std::exchange(scaleY_, scale) != scale) changed();
}
void DisplayObject::setScale(double scale) {
    setScaleX(scale);
    setScaleY(scale);
}
void DisplayObject::setRotation(double degrees) {
    if (std::exchange(rotation_, degrees) != degrees) changed();
}
void DisplayObject::setAlpha(double alpha) {
    if (std::exchange(alpha_, alpha) != alpha) changed();
}
void DisplayObject::setVisible(bool visible) {
    if (std::exchange(visible_, visible) != visible) changed();
}
void DisplayObject::setFilters(std::vector<Filter> filters) {
    // Clamped before the comparison, so asking again for a blur beyond the maximum changes
    // nothing.
    for (Filter& filter : filters) {
        filter.blurX = std::clamp(filter.blurX, 0.0, Filter::maxBlur);
        filter.blurY = std::clamp(filter.blurY, 0.0, Filter::maxBlur);
    }
    if (filters == filters_) return;
    filters_ = std::move(filters);
    changed();
}

// Measured in the parent's space, after scale and rotation: 100 x 50 turned by 90 degrees is 50
// wide.
double DisplayObject::width() const { return matrix().apply(bounds()).width; }
double DisplayObject::height() const { return matrix().apply(bounds()).height; }
void DisplayObject::setWidth(double width) {
    // Starts from the unscaled width: 100 for an object 50 wide gives a scale of 2, whatever it
    // was before. An empty object keeps its scale, as there is nothing to divide by.
    if (const double own = bounds().width; own > 0) setScaleX(width / own);
}
void DisplayObject::setHeight(double height) {
    if (const double own = bounds().height; own > 0) setScaleY(height / own);
}

const Property* DisplayObject::property(std::string_view name) const {
    using Self = DisplayObject;
    static constexpr Property table[] = {
        fern::property<&Self::x, &Self::setX>("x"),
        fern::property<&Self::y, &Self::setY>("y"),
        fern::property<&Self::alpha, &Self::setAlpha>("alpha"),
        fern::property<&Self::scaleX, &Self::setScaleX>("scaleX"),
        fern::property<&Self::scaleY, &Self::setScaleY>("scaleY"),
        fern::property<&Self::rotation, &Self::setRotation>("rotation"),
        fern::property<&Self::width, &Self::setWidth>("width"),
        fern::property<&Self::height, &Self::setHeight>("height"),
    };
    return findProperty(table, name, EventTarget::property(name));
}

// --- Coordinates

Matrix DisplayObject::matrix() const { return Matrix::placed(x_, y_, scaleX_, scaleY_, rotation_); }

Matrix DisplayObject::stageMatrix() const {
    // The own matrix comes first, then each parent's outwards. An object at x = 10 in a parent at
    // x = 100 with scale 2 has its origin at 100 + 2 * 10 = 120.
    Matrix result = matrix();
    for (const DisplayObject* parent = parent_; parent; parent = parent->parent_)
        result = result.then(parent->matrix());
    return result;
}

Point DisplayObject::localToStage(Point point) const { return stageMatrix().apply(point); }
Point DisplayObject::stageToLocal(Point point) const { return stageMatrix().inverted().apply(point); }

// Counts hidden children too and leaves filters out, unlike paintedBounds.
Rectangle DisplayObject::bounds() const {
    Rectangle result = ownBounds();
    for (const auto& child : children()) result = result.united(child->matrix().apply(child->bounds()));
    return result;
}

Rectangle DisplayObject::boundsIn(const DisplayObject* space) const {
    // Without a space the result is in stage coordinates. The matrices are joined before the
    // rectangle is applied, as boxing it twice could make it larger than needed.
    const Matrix toStage = stageMatrix();
    return (space ? toStage.then(space->stageMatrix().inverted()) : toStage).apply(bounds());
}

// --- Family

void DisplayObject::removeFromParent() {
    if (parent_) parent_->removeChild(this);
}

EventTarget* DisplayObject::eventParent() const { return parent_; }

void DisplayObject::sendStageEvent(bool added) {
    const Ref<DisplayObject> self = this;  // a listener may drop it
    dispatchEvent(added ? "addedToStage" : "removedFromStage");
    // A copy, since listeners may add or remove children during the loop.
    const std::vector<Ref<DisplayObject>> below(children().begin(), children().end());
    // Passes over a child that was moved away, and stops telling of a state that a listener has
    // undone meanwhile.
    for (const auto& child : below)
        if (child->parent_ == this && bool(stage()) == added) child->sendStageEvent(added);
}

// --- Pointers

bool DisplayObject::covers(Point point) const {
    if (ownCovers(point)) return true;
    for (const auto& child : children()) {
        // The point is in this object's space and has to be taken into the child's. A child scaled
        // to 0 has no way back and covers nothing.
        const Matrix place = child->matrix();
        if (child->visible_ && place.isInvertible() && child->covers(place.inverted().apply(point))) return true;
    }
    return false;
}

// Answers for everything below it; Container overrides this to find the child itself.
DisplayObject* DisplayObject::hit(Point point) { return mouseEnabled && covers(point) ? this : nullptr; }

// --- Drawing

void DisplayObject::changed() {
    changed_ = true;
    // Stops at the first marked ancestor, because those above were marked with it. So whoever
    // clears changedBelow_ must not leave it set below an ancestor where it is cleared.
    for (DisplayObject* parent = parent_; parent && !parent->changedBelow_; parent = parent->parent_)
        parent->changedBelow_ = true;
}

Rectangle DisplayObject::paintedBounds() const {
    Rectangle result = ownBounds();
    for (const auto& child : children())
        if (child->isShown()) result = result.united(child->matrix().apply(child->paintedBounds()));
    // The reach is in the object's own units, so it is added before a parent applies the matrix.
    return result.grown(filterReach(filters_));
}

// Leaves out the object's own matrix, which the caller applies, as drawContents does for children.
void DisplayObject::draw(cairo_t* canvas) const { drawPart(canvas, nullptr); }

void DisplayObject::drawPart(cairo_t* canvas, const Rectangle* part) const {
    // Fading the finished group as a whole keeps overlapping children from showing through each
    // other.
    const bool asGroup = alpha_ < 1;
    if (asGroup) cairo_push_group(canvas);
    // With filters the part is ignored, since a blur can carry in pixels of children that lie
    // outside it.
    if (filters_.empty())
        drawContents(canvas, part);
    else
        drawFiltered(canvas);
    if (!asGroup) return;
    cairo_pop_group_to_source(canvas);
    cairo_paint_with_alpha(canvas, alpha_);
}

void DisplayObject::drawContents(cairo_t* canvas, const Rectangle* part) const {
    // Keeps what paint changes in the context away from the children.
    cairo_save(canvas);
    paint(canvas);
    cairo_restore(canvas);
    for (const auto& child : children()) {
        // When a part is given, drawnArea_ has to be up to date and in the same coordinates, or a
        // child would be missing.
        if (!child->isShown() || (part && !child->drawnArea_.intersects(*part))) continue;
        cairo_save(canvas);
        Canvas::transform(canvas, child->matrix());
        child->drawPart(canvas, part);
        cairo_restore(canvas);
    }
}

void DisplayObject::drawFiltered(cairo_t* canvas) const {
    // Pixels outside the canvas reach into it as far as the filters do.
    const Matrix toPixels = Canvas::matrixOf(canvas);
    const Rectangle needed = Canvas::drawable(canvas).grown(filterReach(filters_));
    // Only pixels that the object paints and that can reach the visible area, so a huge object
    // costs no more than what is seen of it.
    const PixelArea area =
        PixelArea::around(toPixels.apply(paintedBounds())).common(PixelArea::around(toPixels.apply(needed)));
    if (area.isEmpty()) return;

    Canvas picture(area.width, area.height);
    picture.transform(toPixels.then({1, 0, 0, 1, double(-area.x), double(-area.y)}));
    drawContents(picture.context(), nullptr);
    // The picture is in device pixels but the filters are in the object's units, hence the scale.
    applyFilters(picture, filters_, toPixels.scale());

    // The picture already contains the matrix, which would otherwise apply twice. It isn't put
    // back here, so callers save and restore the context around it.
    cairo_identity_matrix(canvas);
    cairo_set_source_surface(canvas, picture.surface().get(), area.x, area.y);
    cairo_paint(canvas);
}

}  // namespace fern::platform
