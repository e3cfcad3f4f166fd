#pragma once

#include <map>
#include <string>
#include <string_view>

#include "gui/pictures/GUISmallTextureManager.h"
#include "platform/stage/Geometry.h"

namespace fern {

// Where each picture of the interface lies, and which sheets are on the GPU.
class GUITextureManager : public Object {
public:
    static constexpr std::string_view PREVIEW = "#preview";  // ends the texture name of a sheet's preview

    // A picture's region.
    struct Graphics {
        std::string name;   // of its sheet
        Rectangle rect;     // in shares of the sheet's sides
        Point offset;       // of its top left corner from its origin, in design pixels
        Point scale;        // its packed size over its designed one
        double corner;      // of this size, its corners keep their form when it is stretched; 0 for most
        Point cornerShare;  // of the region's sides
    };

    ~GUITextureManager() override;

    const Ref<GUISmallTextureManager> smallTextureMgr = make<GUISmallTextureManager>();

    // The regions by the full names of their pictures. The small copies of their sheets begin to load.
    void loadRegionsMapFromAMF(const Value& map);
    bool hasRegions() const { return !regions_.empty(); }
    const Graphics* getGraphicsByAssetName(std::string_view fullName) const;  // null for one that is in no sheet

    // --- Sheets, previews and bitmaps, by the names of their textures

    Ref<GUITexture> getTexture(std::string_view name) const;  // empty while it is not on the GPU
    void addTexture(const Ref<GUITexture>& texture);          // the first of a name wins
    void forget(const GUITexture& texture);

    void reset();  // after a lost GPU context

private:
    void invalidateAll();

    std::map<std::string, Graphics, std::less<>> regions_;
    std::map<std::string, Ref<GUITexture>, std::less<>> textures_;
};

}  // namespace fern
