#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

namespace lumencore {
class Clip;
}
class AnimationFx;

// Something that can stand on the map, as large as fits into an area, with its foot on the lower edge. It is as sharp
// as the map itself, and moves.
class MapPicture : public GUIContainer {
public:
    // Of a row of buildings, decorations or plants. What is at work has its smoke and sparks.
    MapPicture(std::string_view table, const Value& row, const Rectangle& area, bool isAtWork = false);
    ~MapPicture() override;

    void callAfterLoad(const Callback<>& callback);  // when it stands in its area
    double rightEdgeAt(double y) const;              // of what is solid, shadows aside

    void dispose() override;

private:
    void addThumbnail(const std::string& name);
    void fit();

    const Rectangle area_;
    const Ref<GUIContainer> stand_;
    Ref<lumencore::Clip> clip_;
    Ref<AnimationFx> effects_;
};

}  // namespace fern
