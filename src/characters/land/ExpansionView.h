#pragma once

#include <string>
#include <vector>

#include "characters/land/LandArea.h"
#include "lumencore/scene/Node.h"

namespace fern {

class GUITextField;

// What is drawn of land that is not free yet: its fog, what stands beneath that, and its name. It is on the map from
// its making until `remove`.
class ExpansionView : public Object {
public:
    ExpansionView(const Value& row, const Callback<>& tapped);
    ~ExpansionView() override;

    const Ref<lumencore::Node> node = make<lumencore::Node>();  // in the middle of the land

    void showFog(bool isOpaque);  // else there is only the mist between the previews
    void showSeaFog();
    void hideFog();  // of every kind

    void showName(bool isLocked);
    void hideName();

    bool hasPreviews() const { return hasPreviews_; }
    void showPreviews(bool isVeiled);
    void removePreviews();

    bool isHit(double stageX, double stageY) const;
    void remove();

private:
    void addTeaser();
    void addSeaFog(double x, double y, bool isOverWater, double scale = 1);
    void addPreview(const Tile& tile);
    void addMist(const Tile& tile);
    void fitName();

    const Value row_;
    const LandArea area_;
    const Callback<> tapped_;
    std::vector<Ref<lumencore::Node>> seaFog_;
    Ref<GUITextField> sign_;
    Point signPlace_;  // at its usual size
    std::vector<Ref<lumencore::Node>> previews_, mist_;
    bool hasPreviews_ = false;  // bare land has none to show
};

}  // namespace fern
