#pragma once

#include <string>

#include "gui/display/ListenerCollection.h"
#include "gui/display/VekMovieClip.h"

namespace fern {

// A ring of dots that stands in for a symbol which the package lacks, and gives way to it when it comes.
class ThrobberNew : public VekMovieClip {
public:
    ThrobberNew(std::string_view id, std::string_view folder, bool switches);  // it turns

    const std::string symbolId;
    const std::string path;        // named when the symbol fails
    const bool switchAsset;        // the symbol is to take its place; otherwise it goes inside
    ListenerCollection listeners;  // they wait for the symbol that takes its place
    Signal<> loaded;
    Callback<const Ref<platform::TimelineClip>&> updateReference;  // hears of that symbol

    void startTurning();  // on the stage or not
    void stopTurning();

    void updateAsset();  // the symbol is there now
    void updateAssetOnFail();
    void destroy() override;

private:
    void rotate();
    void giveWayTo(const Ref<platform::TimelineClip>& symbol);

    const Ref<platform::Sprite> throbberGraphic_ = make<platform::Sprite>();
};

}  // namespace fern
