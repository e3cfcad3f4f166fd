#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

namespace lumencore {
class Clip;
}
class AnimationFx;

// A building as it stands on the map, as large as fits into an area, with its foot on the lower edge.
class BuildingPicture : public GUIContainer {
public:
    BuildingPicture(const Value& building, const Rectangle& area, bool isAtWork = true);  // its row
    ~BuildingPicture() override;

    void dispose() override;

private:
    void fit();

    const Rectangle area_;
    const Ref<GUIContainer> stand_;
    Ref<lumencore::Clip> clip_;  // none for a building without one
    Ref<AnimationFx> effects_;
};

}  // namespace fern
