#pragma once

#include "world/WorldObject.h"

namespace fern {

class AnimationFx;
class Doghouse;

// The puppy in its cage. A key frees it; then it waits in the rain until the village has a doghouse.
class InactiveDog : public WorldObject {
public:
    explicit InactiveDog(bool caged);
    ~InactiveDog() override;

    static Ref<WorldObject> createFromSaved(int column, int row, const Value& objectInfo);
    static Ref<lumencore::Node> getPreviewNode(const Value& state, int dt);

    static bool waitsForHouse();  // the village has a puppy that is free
    bool isCaged() const { return isCaged_; }

    std::string_view getClassName() const override { return "InactiveDog"; }
    void onClick() override;
    void performAction(const Value& boostData = {}) override;
    bool isPlayersActionAvailable() const override { return true; }
    Value getExtraCommandParameters() const override { return {{"id", data["id"]}}; }
    void destroy() override;

private:
    void created() override;

    void queueRelease(const Value& boostData);
    void release();
    void countRunningFrame();
    void waitInTheRain();
    void lookForHouse();
    void moveInto(Doghouse& doghouse);

    const Ref<AnimationFx> animationFx_;
    bool isCaged_;
    int runningFrames_ = 0;
};

}  // namespace fern
