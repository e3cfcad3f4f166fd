#pragma once

#include "world/WorldObject.h"

namespace fern {

// The earth that the dog leaves where it has dug. The hero searches it once.
class Mound : public WorldObject {
public:
    static Ref<WorldObject> createFromSaved(int column, int row, const Value& objectInfo = {});
    static Ref<lumencore::Node> getPreviewNode(const Value& state, int dt);

    std::string_view getClassName() const override { return "Mound"; }
    void performAction(const Value& boostData = {}) override;
    bool isPlayersActionAvailable() const override { return true; }

private:
    void created() override;
    Ref<lumencore::Node> getLayer() const override;
    void setupIndicator() override;

    void collect();
    void cancelCollect();

    int timeToDestroy_ = 0;  // nothing counts it down
};

}  // namespace fern
