#pragma once

#include <map>
#include <string>

#include "gui/pictures/GUITexture.h"

namespace fern {

// A copy of every sheet at an eighth of its size. They stay on the GPU, so that any picture has something to show at
// once.
class GUISmallTextureManager : public Object {
public:
    static constexpr double SCALE = 8;

    // Once for a sheet, as soon as there is a GPU context, and again by every `reload`.
    void loadSmallTexture(const std::string& sheet);
    Ref<GUITexture> getSmallTexture(const std::string& sheet);  // a red one while the copy is missing

    void reset();  // the copies went with their GPU context
    void reload();

private:
    void read(const std::string& sheet);
    void readNow(const std::string& sheet);
    void onRead(const std::string& sheet, const std::string& loaderName);

    std::map<std::string, Ref<GUITexture>> copies_;  // of every sheet; empty until it is there
    Ref<GUITexture> fallback_;
};

}  // namespace fern
