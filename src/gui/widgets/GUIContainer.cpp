/*
 * Forms the base of the widget tree: each widget pairs a scene node with a list of child widgets,
 * and may draw one region of a texture. Adding and removing children changes the nodes and the
 * list together, and each child points back to its parent. A widget registers as a user of its
 * texture and must leave it when it changes texture, is disposed of or is destroyed. All living
 * widgets are also in a global registry, through which their textures can be reloaded.
 */
#include "gui/widgets/GUIContainer.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/G.h"
#include "gui/pictures/GUITexture.h"
#include "gui/widgets/Widgets.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "lumencore/scene/Image.h"
#include "platform/base/Property.h"

namespace fern {

namespace {

// Never destroyed, since widgets may be the last things to go.
std::list<GUIContainer*>& registry() {
    static auto* widgets = new std::list<GUIContainer*>;
    return *widgets;
}

// Unlike a union, this counts boxes without a size.
Rectangle grownTo(const Rectangle& box, const Rectangle& other) {
    // An empty box at the origin grown to {-5, 2, 10, 4} gives {-5, 0, 10, 6}, so the origin stays
    // inside.
    const double left = std::min(box.x, other.x), top = std::min(box.y, other.y);
    return {left, top, std::max(box.right(), other.right()) - left, std::max(box.bottom(), other.bottom()) - top};
}

void fill(IText& field, std::string_view text, const TextOptions& options) {
    field.setMultiline(options.multiline);
    field.setHAlign(options.hAlign);
    field.setVAlign(options.vAlign);
    field.setText(text, options.parameters);
}

}  // namespace

// Keeps its own list position, which stays valid while other widgets come and go, so the
// destructor can erase it without a search.
GUIContainer::GUIContainer() : registration_(registry().insert(registry().end(), this)) {}

GUIContainer::~GUIContainer() {
    registry().erase(registration_);
    leaveTexture();
    // Children may outlive their parent when others hold them, and must not point to a dead one.
    for (const Ref<GUIContainer>& child : children_) child->parent_ = nullptr;
}

// Returns a snapshot of counted references, so the widgets in it stay alive and the registry may
// change while a caller walks through it.
std::vector<Ref<GUIContainer>> GUIContainer::all() { return {registry().begin(), registry().end()}; }

// --- Placing

void GUIContainer::attach(const Ref<GUIContainer>& child, const Place& place) {
    GUIUtil::addTo(*this, child, place.x, place.y, place.scaleX, place.scaleY, place.rotation);
}

Ref<GUIContainer> GUIContainer::addGroup(const Place& place) { return add(make<GUIContainer>(), place); }

Ref<GUIImage> GUIContainer::addImage(std::string_view name, const Place& place) {
    return add(GUIAssets::getAsset(name), place);
}

Ref<GUITextField> GUIContainer::addText(std::string_view style, const TextBox& box, std::string_view text,
                                        const TextOptions& options) {
    const auto field = make<GUITextField>(style, box.width, box.height);
    fill(*field, text, options);
    return add(field, {box.x, box.y});
}

Ref<IText> GUIContainer::addForeignText(std::string_view style, const TextBox& box, std::string_view text,
                                        const TextOptions& options) {
    const Ref<IText> field = IText::create(style, box.width, box.height, text, options.parameters);
    fill(*field, text, options);
    return add(field, {box.x, box.y});
}

Ref<GUIButton> GUIContainer::addButton(std::string_view id, std::string_view picture, const Place& place,
                                       std::string_view label, const Callback<>& handler,
                                       const ButtonOptions& options) {
    return add(make<GUIButton>(id, picture, label, handler, options), place);
}

// --- Children

void GUIContainer::addChild(const Ref<GUIContainer>& child) {
    node->addChild(child->node);
    // For a child that is here already, only the node is added again; its place in `children_`
    // stays as it was.
    if (child->parent_ != this) adopt(child, children_.size());
}

void GUIContainer::addChildAt(const Ref<GUIContainer>& child, int index) {
    node->addChildAt(child->node, index);
    adopt(child, std::size_t(index));
}

void GUIContainer::adopt(const Ref<GUIContainer>& child, std::size_t index) {
    const Ref<GUIContainer> adopted = child;  // the caller may have named it by a list of children
    if (adopted->parent_) std::erase(adopted->parent_->children_, adopted);
    // The index is limited after the child has left its old parent, which may be this one. Of
    // three children, the first moved to index 3 finds only two left and goes to the end. The
    // limit also covers a node with more children than the list, as when a progress ring hangs its
    // label there.
    children_.insert(children_.begin() + std::ptrdiff_t(std::min(index, children_.size())), adopted);
    adopted->parent_ = this;
}

void GUIContainer::removeChild(const Ref<GUIContainer>& child) {
    if (!child || child->parent_ != this) return;
    // The argument may be an element of `children_` itself, which the next line erases, so a
    // reference of its own keeps the child alive.
    const Ref<GUIContainer> removed = child;
    std::erase(children_, removed);
    removed->parent_ = nullptr;
    node->removeChild(removed->node);
}

void GUIContainer::disposeChild(const Ref<GUIContainer>& child) {
    // Held here for the same reason: the child must survive its removal to be disposed of.
    const Ref<GUIContainer> leaving = child;
    removeChild(leaving);
    if (leaving) leaving->dispose();
}

void GUIContainer::removeAllChildren(bool destroy) {
    // Walks over a copy, since disposing of a child may change the list. Without `destroy` the
    // children are only let go, and can be used elsewhere.
    if (destroy)
        for (const Ref<GUIContainer>& child : std::vector(children_)) child->dispose();
    for (const Ref<GUIContainer>& child : std::exchange(children_, {})) child->parent_ = nullptr;
    node->removeChildren();
}

// --- Place and look

void GUIContainer::setScale(double scale) {
    setScaleX(scale);
    setScaleY(scale);
}

void GUIContainer::setRotation(double degrees) {
    // Turns only the widget's own image, by reshaping it; the node and the children keep their
    // direction.
    if (std::exchange(rotation_, degrees) != degrees) updateImage();
}

void GUIContainer::setImageMaterial(const Ref<lumencore::Material>& material) {
    material_ = material;
    // No material means the default one. The choice is remembered, so it also applies to an image
    // created later.
    if (image_) image_->material = material ? material : G::device->materialMgr->materialBasicAlphaDefault;
}

void GUIContainer::setVisible(bool visible) {
    node->setVisible(visible);
    // Touches need both visibility and the mouse setting. A widget with its mouse switched off
    // stays deaf after being hidden and shown again.
    node->touchEnabled = visible && mouseEnabled_;
}

void GUIContainer::setMouseEnabled(bool enabled) {
    mouseEnabled_ = enabled;
    node->touchEnabled = enabled && visible();
}

const Property* GUIContainer::property(std::string_view name) const {
    // The entry "scale" reads the horizontal scale but sets both. Names not listed here are looked
    // up in the base class.
    static constexpr Property table[] = {
        fern::property<&GUIContainer::x, &GUIContainer::setX>("x"),
        fern::property<&GUIContainer::y, &GUIContainer::setY>("y"),
        fern::property<&GUIContainer::scaleX, &GUIContainer::setScaleX>("scaleX"),
        fern::property<&GUIContainer::scaleY, &GUIContainer::setScaleY>("scaleY"),
        fern::property<&GUIContainer::scaleX, &GUIContainer::setScale>("scale"),
        fern::property<&GUIContainer::alpha, &GUIContainer::setAlpha>("alpha"),
        fern::property<&GUIContainer::rotation, &GUIContainer::setRotation>("rotation"),
    };
    return findProperty(table, name, Object::property(name));
}

// --- Measures

std::optional<Rectangle> GUIContainer::localBounds() const {
    // Starts as an empty box at the origin, so even a widget without children has bounds. A
    // child's box already includes the child's own scale; it is moved by the child's position, and
    // this widget's scale comes last. At scale 2, a child at (10, 0) with a box of 20 by 10 gives
    // 60 by 20.
    Rectangle bounds;
    for (const Ref<GUIContainer>& child : children_)
        if (const auto box = child->localBounds())
            bounds = grownTo(bounds, {child->x() + box->x, child->y() + box->y, box->width, box->height});
    return Matrix{.a = node->scaleX(), .d = node->scaleY()}.apply(bounds);
}

std::optional<Rectangle> GUIContainer::getBounds() const {
    // Unlike `localBounds`, this starts from the derived position and joins the children's boxes
    // as they are, with no shift or scale on the way up.
    Rectangle bounds{double(derivedX()), double(derivedY()), 0, 0};
    for (const Ref<GUIContainer>& child : children_)
        if (const auto box = child->getBounds()) bounds = grownTo(bounds, *box);
    return bounds;
}

// --- Life

void GUIContainer::addListener(lumencore::EventType type, const lumencore::Listener& listener) {
    node->addListener(type, listener);
}

void GUIContainer::removeListener(lumencore::EventType type, const lumencore::Listener& listener) {
    node->removeListener(type, listener);
}

void GUIContainer::dispose() {
    imageCreated.removeAll();
    leaveTexture();
    // From here on `setTexture` shows nothing more, so a picture that arrives late does no harm.
    // The widget stays in the registry until it is destroyed, and a reload skips it by this flag.
    disposed_ = true;
    removeAllChildren(true);
}

// --- Textures

void GUIContainer::setTexture(const Ref<GUITexture>& texture, const Rectangle& uv, double scale) {
    textureScale_ = scale;
    uv_ = uv;
    // Given the same texture again, the widget stays its user and only the image is made anew.
    if (texture != texture_) leaveTexture();
    node->removeRenderable(image_);
    if (disposed_ || !texture->isValid()) return;

    texture_ = texture;
    texture->addUser(*this);
    // The material that heeds opacity, so that whatever holds the picture fades as a whole.
    image_ = make<lumencore::Image>(material_ ? material_ : G::device->materialMgr->materialBasicAlphaDefault);
    image_->textureResource = texture->resource();
    // Shape and region are set before the node gets the image, and `imageCreated` follows last, so
    // its listeners find the picture in place.
    updateImage();
    node->addRenderable(image_);
    imageCreated.dispatch();
}

// Computes the image's rectangle, region and corner opacities from the stored values, and does
// nothing before there is a picture. On a sheet 1024 wide at scale 1, a share of 0.0977 comes to
// 100.04 and is rounded to 100.
void GUIContainer::updateImage() {
    if (!image_ || !texture_) return;
    // Whole texels, as packed: shares of the sheet are a hair off, which would tip whoever rounds next.
    const Rectangle box = getImageRect(std::round(texture_->width() * textureScale_ * uv_.width),
                                       std::round(texture_->height() * textureScale_ * uv_.height));
    // The rotation is kept in degrees, while the image takes radians: 90 becomes half of pi.
    if (rotation_ == 0)
        image_->setShapeRect(box.x, box.y, box.width, box.height);
    else
        image_->setShapeRotatedRect(box.x, box.y, box.width, box.height, rotation_ * std::numbers::pi / 180);
    const Rectangle uv = getUVs();
    image_->setUVRect(uv.x, uv.y, uv.width, uv.height);
    image_->setVerticesAlpha(cornerAlphas_[0], cornerAlphas_[1], cornerAlphas_[2], cornerAlphas_[3]);
}

void GUIContainer::leaveTexture() {
    // The member is emptied before the texture is told, so a second call finds nothing to leave.
    if (const Ref<GUITexture> texture = std::exchange(texture_, nullptr)) texture->removeUser(*this);
}

void GUIContainer::onTextureInvalidated(const GUITexture& texture) {
    // A notice about a texture that the widget no longer shows must not remove its present
    // picture.
    if (texture_ != &texture) return;
    node->removeRenderable(image_);
    texture_ = nullptr;
}

void GUIContainer::reloadAllTextures() {
    // The flag is read when a widget's turn comes, so one disposed of by an earlier reload is
    // passed over. Widgets created during the walk are not in the snapshot.
    for (const Ref<GUIContainer>& widget : all())
        if (!widget->disposed_) guarded([&] { widget->reloadTextures(); });
}

}  // namespace fern
