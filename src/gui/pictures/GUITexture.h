#pragma once

#include <string>
#include <unordered_set>

#include "platform/base/Callback.h"
#include "platform/base/Value.h"
#include "platform/stage/Geometry.h"

namespace fern::lumencore {
class TextureResource;
}
namespace fern::platform {
class Bitmap;
}

namespace fern {

class GUIContainer;

// A sheet or a bitmap on the GPU, with the widgets that show it. It leaves the GPU when the last of them lets go.
class GUITexture : public Object {
public:
    explicit GUITexture(std::string textureName, bool canBeDisposed = true);
    ~GUITexture() override;

    const std::string name;
    Rectangle filled{0, 0, 1, 1};  // the part that a bitmap takes, in shares of the sides

    // --- One source, once. A damaged or too large container throws.

    void setCompressedSource(Bytes container);
    // Over several frames. `ready` follows, unless the GPU context is lost meanwhile.
    void setCompressedSourceInSlices(Bytes container, const Callback<>& ready);
    void setBitmapSource(const Ref<platform::Bitmap>& bitmap);  // which is used up

    const Ref<lumencore::TextureResource>& resource() const { return resource_; }
    int width() const;  // texels
    int height() const;

    // --- Who shows it

    void addUser(GUIContainer& user);
    void removeUser(GUIContainer& user);
    void checkIfUsed();  // disposes of it when nobody does

    bool isValid() const { return isValid_; }  // until it is disposed of, or its GPU context is gone
    void invalidate();                         // its users lose their pictures

private:
    std::string resourceName() const { return "gui/" + name; }

    Ref<lumencore::TextureResource> resource_;
    std::unordered_set<GUIContainer*> users_;  // each leaves before it dies
    const bool canBeDisposed_;
    bool isValid_ = true;
};

}  // namespace fern
