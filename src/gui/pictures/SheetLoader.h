#pragma once

#include <map>
#include <string>

#include "gui/pictures/ImageRequest.h"

namespace fern {

// Brings sheets to the GPU for the images that wait for them: one read in the background and one upload, in slices, for
// all of them. A sheet that fails drops its waiters, and is tried anew when it is next asked for.
class SheetLoader : public Object {
public:
    SheetLoader();

    // False when the sheet is not on the GPU.
    static bool showIfThere(const std::string& sheet, const ImageRequest& request);

    void load(const std::string& sheet, const ImageRequest& request);  // its preview first, if it has one
    void loadWithoutPreview(const std::string& sheet, const ImageRequest& request);

    void whenIdle(const Callback<>& callback);
    void reset();  // what was under way went with the GPU context

private:
    // A file on its way, by the name of the texture that it becomes.
    struct Load {
        std::string sheet;
        std::string path;
        ImageRequests waiters;
        Ref<GUITexture> uploading = {};
    };

    void wait(const std::string& name, const std::string& sheet, const std::string& path, const ImageRequest& request);
    void onRead(const std::string& name);
    void onUploaded(const std::string& name);
    void onFailed(const std::string& name);
    void endRead(const std::string& path);
    void reportIfIdle();

    std::map<std::string, Load> loads_;
    Signal<> idle_;
};

}  // namespace fern
