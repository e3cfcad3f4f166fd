#pragma once

#include "platform/base/Callback.h"
#include "world/camera/tips/CameraTip.h"

namespace fern {

class WorldObject;

// The way to something that stands on the tiles. Its kinds narrow down what qualifies.
class CameraToWorldObject : public CameraTip {
public:
    using CameraTip::CameraTip;

    bool isFeasable() const final { return !candidates_.empty(); }
    void play() final;

protected:
    virtual bool filter(WorldObject&) const { return true; }
    // What happens when the camera arrives, unless the object is destroyed by then. It outlives the tip.
    virtual Callback<> arrivalAction(WorldObject&) const { return nullptr; }
    bool acceptsStateOf(const WorldObject& object) const;  // of its machine

private:
    struct Candidate {
        WeakRef<WorldObject> object;
        Callback<> onArrival;
    };

    void created() override;

    std::vector<Candidate> candidates_;
};

}  // namespace fern
