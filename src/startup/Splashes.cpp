/*
 * Loads three pictures at once and shows one at a time in the given container. The launch image
 * appears as soon as it arrives, while the other two are kept until showStudio() and showTitle()
 * take them. load() has to come before showStudio(), which uses the launch loader unchecked.
 */
#include "startup/Splashes.h"

#include "core/Common.h"
#include "core/G.h"
#include "core/log/Logger.h"
#include "hud/MobileUIScale.h"
#include "platform/stage/Picture.h"
#include "platform/stage/Stage.h"

namespace fern {

using platform::Bitmap;
using platform::ImageLoader;

namespace {

bool isRetina() { return G::stage->fullScreenWidth() == 2048 && G::stage->fullScreenHeight() == 1536; }

}  // namespace

Splashes::Splashes(platform::Container& screen) : screen_(screen) {}

void Splashes::load() {
    // The splashes are scaled by menuScale when they arrive, so the scales have to be there first.
    G::uiScale->calculateScales();
    launchLoader_ =
        make<ImageLoader>(Common::getOrboSplash(G::stage->fullScreenWidth(), G::stage->fullScreenHeight()).file);
    launchLoader_->completed.add(bind(this, &Splashes::showLaunchImage));
    launchLoader_->load();
    loadSplash("splash_kovrane", studio_);
    loadSplash("splash_fh", title_);
}

void Splashes::showLaunchImage(const Ref<Bitmap>& bitmap) {
    const double width = G::stage->fullScreenWidth(), height = G::stage->fullScreenHeight();
    const LaunchImage image = Common::getOrboSplash(int(width), int(height));
    shown_ = make<platform::Picture>(bitmap);
    shown_->setScale(image.scale);
    shown_->setRotation(image.rotation);
    // Rotation can move the picture away from its origin, so its bounds are subtracted. With a
    // screen 1000 wide and bounds from -600 to 0, x becomes 600 + 200 = 800, and the left edge
    // lies at 200.
    const Rectangle bounds = shown_->boundsIn(&screen_);
    shown_->setPosition(-bounds.x + int((width - bounds.width) / 2), -bounds.y + int((height - bounds.height) / 2));
    screen_.addChild(shown_);
}

// The callback keeps a reference to the splash, so pass a member and never a local variable.
void Splashes::loadSplash(const std::string& name, Picture& splash) {
    const auto loader = make<ImageLoader>(name + (isRetina() ? "_retina.png" : ".png"));
    loader->completed.add(bind(this, [this, &splash](const Ref<Bitmap>& bitmap) {
        splash = make<platform::Picture>(bitmap);
        if (!isRetina()) splash->setScale(G::uiScale->menuScale);
        // Comes after the scaling, which changes the width.
        splash->setX((G::stage->fullScreenWidth() - splash->width()) / 2);
        onEnded();
    }));
    loader->failed.add(bind(this, [this](const std::string& reason) {
        Logger::error("A splash is missing: " + reason);
        onEnded();
    }));
    loader->load();
    loaders_.push_back(loader);
}

void Splashes::onEnded() {
    // Failures count too, so one missing splash does not hold up the signal. The launch image is
    // not counted.
    if (--waitingFor_ == 0) loaded.dispatch();
}

void Splashes::showStudio() {
    launchLoader_->dispose();  // in case that it has not arrived
    loaders_.clear();
    show(studio_);
}

void Splashes::showTitle() { show(title_); }

void Splashes::show(Picture& splash) {
    clear();
    // Taking the picture empties its member, so each splash can be shown once. One that failed
    // leaves the place empty.
    shown_ = std::exchange(splash, nullptr);
    // Index 0 puts it behind whatever the container already holds.
    if (shown_) screen_.addChildAt(shown_, 0);
}

void Splashes::clear() {
    if (shown_) shown_->removeFromParent();
    shown_ = nullptr;
}

}  // namespace fern
