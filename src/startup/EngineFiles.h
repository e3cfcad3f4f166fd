#pragma once

#include <string>
#include <vector>

#include "lumencore/loading/BatchedLoader.h"
#include "platform/base/Signal.h"

namespace fern {

// The libraries that tell the renderer and the interface which textures, clips, fonts and sheets the package holds.
class EngineFiles : public Object {
public:
    Signal<> installed;
    Signal<> failed;  // one is missing or damaged; `load` tries again

    void load();

    // What only the comic of the beginning shows.
    const std::vector<std::string>& introTextureNames() const { return introTextureNames_; }

private:
    void onLoaded();
    void install();

    Ref<lumencore::BatchedLoader> batch_;
    std::vector<std::string> introTextureNames_;
};

}  // namespace fern
