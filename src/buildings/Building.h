#pragma once

#include "buildings/StandIn.h"

namespace fern {

// Placeholder: construction, and the work of the building types.
class Building : public StandInKind<Building> {
public:
    explicit Building(const Value& saved);

    Ref<Object> buildingBehaviour;
    bool completed = false;
    bool readyToFinish = false;
    bool isPremium = false;

    Value getCurrentRecipe() const { return {}; }  // of a workshop

    static Look look(const Value& saved);
    std::string_view getClassName() const override { return "Building"; }
    std::string getBackendType() const override { return "building"; }

    Point getVilageDudeCoords() const { return {getPosition().x, getPosition().y + 105}; }  // before its door
    void playState(std::string_view) {}
    void removeEmployee(std::string_view, const std::vector<std::string>&) {}
    void getEndNodes(const PathfinderNode& anchorNode, PathNodes& endNodes) const override;
    bool optionalCornerReqMet(const PathfinderNode& targetNode) const override;
    void destroy() override;

protected:
    void created() override;
    void addListeners() override;
    BaseOffset createBaseOffset() const override;
};

}  // namespace fern
