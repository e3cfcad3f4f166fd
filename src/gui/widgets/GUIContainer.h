#pragma once

#include <array>
#include <list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "lumencore/scene/Node.h"
#include "platform/base/Signal.h"
#include "platform/base/Value.h"
#include "platform/stage/Geometry.h"

namespace fern::lumencore {
class Image;
class Material;
}  // namespace fern::lumencore

namespace fern {

class GUIButton;
class GUIImage;
class GUITextField;
class GUITexture;
class IText;

// What takes the places of a text's markers "%p{...}", in the order in which they stand.
using TextParameters = std::vector<Value>;

struct TextOptions {
    TextParameters parameters = {};
    int hAlign = 1;  // `IText::LEFT`, `CENTER`, `RIGHT`
    int vAlign = 0;  // `IText::TOP`, `MIDDLE`, `BOTTOM`
    bool multiline = true;
};

struct ButtonOptions {
    std::string sfxId = "button_click";
    bool isDoubleGraphicStyle = false;  // two pictures: STYLE_on, and STYLE_off while it is pressed
    bool closesCurrentPopup = false;    // the back key taps it
};

// The base of all widgets: a node of the scene, with child widgets and perhaps one picture of its own.
//
// A touch goes to the one widget whose own picture lies under the finger; its parents hear nothing of it. Tweens reach
// "x", "y", "scaleX", "scaleY", "scale", "alpha" and "rotation".
class GUIContainer : public Object {
public:
    // Where a child goes: {x, y}, {x, y, scale}, {x, y, scaleX, scaleY} or {x, y, scaleX, scaleY, degrees}.
    struct Place {
        Place() : Place(0, 0) {}
        Place(Point point) : Place(point.x, point.y) {}
        Place(auto left, auto top, double scale = 1) : Place(left, top, scale, scale) {}
        Place(auto left, auto top, double across, double down, double degrees = 0)
            : x(double(left)), y(double(top)), scaleX(across), scaleY(down), rotation(degrees) {}

        double x, y, scaleX, scaleY, rotation;
    };
    // The box of a text: {left, top, width, height}.
    struct TextBox : Rectangle {
        TextBox(const Rectangle& box) : Rectangle(box) {}
        TextBox(auto left, auto top, auto across, auto down)
            : Rectangle{double(left), double(top), double(across), double(down)} {}
    };

    GUIContainer();
    ~GUIContainer() override;

    const Ref<lumencore::Node> node = make<lumencore::Node>();
    std::string containerId;  // the name by which the tutorial finds it

    // --- Placing: each puts one child on top of the others, and returns it

    template<class T>
    Ref<T> add(const Ref<T>& child, const Place& place = {}) {
        attach(child, place);
        return child;
    }
    Ref<GUIContainer> addGroup(const Place& place = {});  // an empty container
    Ref<GUIImage> addImage(std::string_view name, const Place& place = {});
    Ref<GUITextField> addText(std::string_view style, const TextBox& box, std::string_view text = {},
                              const TextOptions& options = {});
    // A text that is not ours, such as a name or a store's price: in the system's font when ours lack a letter.
    Ref<IText> addForeignText(std::string_view style, const TextBox& box, std::string_view text,
                              const TextOptions& options = {});
    Ref<GUIButton> addButton(std::string_view id, std::string_view picture, const Place& place,
                             std::string_view label = {}, const Callback<>& handler = {},
                             const ButtonOptions& options = {});

    // --- Children. A button shows only when it was placed by `add` or `GUIUtil::addTo`.

    void addChild(const Ref<GUIContainer>& child);
    void addChildAt(const Ref<GUIContainer>& child, int index);
    void removeChild(const Ref<GUIContainer>& child);      // takes it off, but does not dispose of it
    void disposeChild(const Ref<GUIContainer>& child);     // removes it too; an empty one does no harm
    virtual void removeAllChildren(bool destroy = false);  // takes off nodes that were attached directly, too
    const Ref<GUIContainer>& getChildAt(int index) const { return children_.at(std::size_t(index)); }
    const std::vector<Ref<GUIContainer>>& children() const { return children_; }
    int numChildren() const { return int(children_.size()); }
    GUIContainer* parent() const { return parent_; }

    // --- Place and look. Positions are whole numbers.

    int x() const { return node->x(); }
    int y() const { return node->y(); }
    void setX(double x) { node->setX(x); }
    void setY(double y) { node->setY(y); }
    void setPosition(double x, double y) { node->setPosition(x, y); }
    virtual double scaleX() const { return node->scaleX(); }
    virtual double scaleY() const { return node->scaleY(); }
    virtual void setScaleX(double scale) { node->setScaleX(scale); }
    virtual void setScaleY(double scale) { node->setScaleY(scale); }
    void setScale(double scale);
    virtual double alpha() const { return node->alpha(); }
    virtual void setAlpha(double alpha) { node->setAlpha(alpha); }  // fades everything in it
    double rotation() const { return rotation_; }
    virtual void setRotation(double degrees);  // turns its own picture only
    void setImageMaterial(const Ref<lumencore::Material>& material);

    // Touches pass through a widget, children and all, that is hidden or has `mouseEnabled` off.
    bool visible() const { return node->isVisible(); }
    void setVisible(bool visible);
    bool mouseEnabled() const { return mouseEnabled_; }
    void setMouseEnabled(bool enabled);

    // --- Measures. Texts have none.

    // Around its origin and in the units of its parent, as it is now: the measure for layouts.
    virtual std::optional<Rectangle> localBounds() const;
    double localWidth() const { return localBounds().value_or(Rectangle()).width; }
    double localHeight() const { return localBounds().value_or(Rectangle()).height; }
    // On the screen, as of the last frame.
    virtual std::optional<Rectangle> getBounds() const;
    double width() const { return getBounds().value_or(Rectangle()).width; }
    double height() const { return getBounds().value_or(Rectangle()).height; }
    int derivedX() const { return node->derivedX(); }
    int derivedY() const { return node->derivedY(); }
    double derivedScaleX() const { return node->derivedScaleX(); }
    double derivedScaleY() const { return node->derivedScaleY(); }

    // --- "touchBegin", "touchMove", "touchEnd", "touchTap". A composite passes them to the picture that is touched.

    static constexpr lumencore::EventType ADDED = "added";  // comes from `node` once it is placed
    virtual void addListener(lumencore::EventType type, const lumencore::Listener& listener);
    virtual void removeListener(lumencore::EventType type, const lumencore::Listener& listener);

    // Disposes of the children and lets go of the texture. It stays in its parent.
    virtual void dispose();
    bool isDisposed() const { return disposed_; }

    // --- Textures

    Signal<> imageCreated;  // comes after every new picture
    bool hasImage() const { return bool(image_); }
    // The region is in shares of the texture's sides; `scale` is the size of a texel.
    void setTexture(const Ref<GUITexture>& texture, const Rectangle& uv, double scale = 1);
    void onTextureInvalidated(const GUITexture& texture);
    virtual void reloadTextures() {}  // loads its pictures anew after a lost GPU context
    static void reloadAllTextures();

    static std::vector<Ref<GUIContainer>> all();  // all that live, the oldest first

    const Property* property(std::string_view name) const override;

protected:
    // Where a region of this size is drawn, and which part of it.
    virtual Rectangle getImageRect(double width, double height) { return {0, 0, width, height}; }
    virtual Rectangle getUVs() const { return uv_; }
    void updateImage();

    Ref<lumencore::Image> image_;
    Rectangle uv_;
    std::array<double, 4> cornerAlphas_ = {1, 1, 1, 1};

private:
    void attach(const Ref<GUIContainer>& child, const Place& place);
    void adopt(const Ref<GUIContainer>& child, std::size_t index);
    void leaveTexture();

    const std::list<GUIContainer*>::iterator registration_;
    GUIContainer* parent_ = nullptr;
    std::vector<Ref<GUIContainer>> children_;
    Ref<GUITexture> texture_;
    Ref<lumencore::Material> material_;
    double textureScale_ = 1;
    double rotation_ = 0;
    bool mouseEnabled_ = true;
    bool disposed_ = false;
};

}  // namespace fern
