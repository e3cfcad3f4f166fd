#pragma once

#include "world/WorldObject.h"

namespace fern {

class GUIProgressBar;

// Gathers a share of the gold or food that is collected around it, until it is full and a hero empties it. No saved
// map and no shop has one at present.
class Collector : public WorldObject {
public:
    explicit Collector(const std::string& collectorId);
    ~Collector() override;

    static Ref<WorldObject> createFromSaved(int column, int row, const Value& saved);  // its state is its amount
    static Ref<WorldObject> createNew(const std::string& id, const Ref<AbstractPlacementBehaviour>& placement);

    const Ref<GUIProgressBar> progressBar;  // how full it is

    void bump(const Rectangle& worldObjectRect);  // something was collected there, in tile space

    std::string_view getClassName() const override { return "Collector"; }
    std::string getBackendType() const override { return "collector"; }
    bool isPlayersActionAvailable() const override { return true; }
    void performAction(const Value& boostData = {}) override;
    void onFriendAction() override;
    void friendHelpEffect() override;

    void duringMovement(std::optional<Point> offset = {}) override;
    void onMovedCancelled(const TileCoords& oldAnchor) override;
    void destroy() override;

private:
    void created() override;
    std::string getChargeType() const override { return "place_collector"; }
    Value createStashDataObject() const override;

    std::string_view type() const { return collectorData_["type"].text(); }
    bool isFull() const { return currAmount_ >= collectorData_["capacity"].toInt(); }
    bool reaches(const Rectangle& rect) const;
    bool gathersFrom(const Ref<WorldObject>& object) const;
    void setAmount(int amount);
    void onEmptied();
    void removeHighlights();

    const Value collectorData_;
    int currAmount_ = 0;
    std::vector<Ref<WorldObject>> buildingsInRange_;
};

}  // namespace fern
