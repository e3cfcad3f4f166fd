#pragma once

#include "world/camera/tips/CameraToBuilding.h"

namespace fern {

// The way to the hut of a hero. An idle one offers its jobs.
class CameraToHeroBuilding : public CameraToBuilding {
public:
    explicit CameraToHeroBuilding(const Ids& heroOrJob, States states = {});

    static std::string heroOf(const std::string& heroOrJob);

private:
    bool filter(WorldObject& object) const override;
    Callback<> arrivalAction(WorldObject& object) const override;
};

}  // namespace fern
