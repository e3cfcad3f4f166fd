/*
 * Wraps a GPU texture and keeps track of the widgets that show it. One of the setters must give it
 * a source before its size can be read. When the last user leaves, checkIfUsed frees the GPU
 * texture and has the manager forget this one; invalidate instead tells the users that their
 * texture is gone. Either way isValid_ turns false for good.
 */
#include "gui/pictures/GUITexture.h"

#include "core/G.h"
#include "gui/pictures/GUITextureManager.h"
#include "gui/widgets/GUIContainer.h"
#include "lumencore/Device.h"
#include "lumencore/textures/TextureManager.h"

namespace fern {

GUITexture::GUITexture(std::string textureName, bool canBeDisposed)
    : name(std::move(textureName)), canBeDisposed_(canBeDisposed) {}

GUITexture::~GUITexture() = default;

void GUITexture::setCompressedSource(Bytes container) {
    const auto resource = G::device->textureMgr->createCompressedTexture(resourceName());
    resource_ = resource;
    resource->loadFromByteArray(std::move(container));
}

void GUITexture::setCompressedSourceInSlices(Bytes container, const Callback<>& ready) {
    const auto resource = G::device->textureMgr->createCompressedTexture(resourceName());
    resource_ = resource;
    // Listening starts before the loading, so that the event cannot be missed.
    resource->addSingleTimeListener(lumencore::TextureResource::TEXTURE_UPLOADED, bind(this, [ready] { ready(); }));
    resource->loadInSlices(std::move(container));
}

void GUITexture::setBitmapSource(const Ref<platform::Bitmap>& bitmap) {
    resource_ = G::device->textureMgr->createTextureBitmapData(resourceName(), bitmap);
}

int GUITexture::width() const { return resource_->width(); }
int GUITexture::height() const { return resource_->height(); }

void GUITexture::addUser(GUIContainer& user) {
    if (isValid_) users_.insert(&user);
}

void GUITexture::removeUser(GUIContainer& user) {
    if (users_.erase(&user)) checkIfUsed();
}

// Widgets may outlive the device when the game ends.
void GUITexture::checkIfUsed() {
    if (!users_.empty() || !canBeDisposed_ || !isValid_ || !G::device) return;
    // forget may drop the last other reference, and the object has to outlive that call.
    const Ref<GUITexture> self = this;
    isValid_ = false;
    G::device->textureMgr->disposeTexture(resourceName());
    G::guiTextureManager->forget(*this);
}

void GUITexture::invalidate() {
    const Ref<GUITexture> self = this;
    isValid_ = false;
    // The set is emptied first: a user that calls removeUser in reply would otherwise change it
    // during the loop.
    for (GUIContainer* user : std::exchange(users_, {})) user->onTextureInvalidated(*this);
}

}  // namespace fern
