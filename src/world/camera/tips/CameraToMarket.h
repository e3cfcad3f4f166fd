#pragma once

#include "world/camera/tips/CameraToBuilding.h"

namespace fern {

// The way to the market. A finished one opens its window at the collection.
class CameraToMarket : public CameraToBuilding {
public:
    explicit CameraToMarket(const Ids& collection);

private:
    bool filter(WorldObject& object) const override;
    Callback<> arrivalAction(WorldObject& object) const override;

    const std::string collectionId_;
};

}  // namespace fern
