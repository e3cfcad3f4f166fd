#pragma once

#include "platform/io/ImageQueue.h"
#include "platform/stage/Container.h"

namespace fern {

// The pictures that stand on the screen before the game does: the launch image, the studio's and then the game's own.
// One that cannot be read is left out.
class Splashes : public Object {
public:
    Signal<> loaded;  // the pictures of studio and game are there

    explicit Splashes(platform::Container& screen);

    void load();
    bool areLoaded() const { return waitingFor_ == 0; }

    void showStudio();  // in place of the launch image
    void showTitle();   // in place of the studio's
    void clear();

private:
    using Picture = Ref<platform::DisplayObject>;

    void showLaunchImage(const Ref<platform::Bitmap>& bitmap);
    void loadSplash(const std::string& name, Picture& splash);
    void onEnded();
    void show(Picture& splash);

    platform::Container& screen_;
    Ref<platform::ImageLoader> launchLoader_;
    std::vector<Ref<platform::ImageLoader>> loaders_;
    int waitingFor_ = 2;
    Picture studio_;
    Picture title_;
    Picture shown_;
};

}  // namespace fern
