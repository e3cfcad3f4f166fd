#pragma once

#include "buildings/decorations/DecoBehaviour.h"
#include "buildings/StandIn.h"

namespace fern {

// Placeholder: what decorations do when they are tapped.
class Decoration : public StandInKind<Decoration> {
public:
    explicit Decoration(const Value& saved);

    // Joins up with its neighbours when its content says so.
    static Ref<WorldObject> createFromSaved(int column, int row, const Value& saved);
    static Ref<lumencore::Node> getPreviewNode(const Value& state, int dt);

    Ref<DecoBehaviour> getBehaviour() const { return {}; }
    std::string_view getClassName() const override { return "Decoration"; }
    std::string getBackendType() const override { return "decoration"; }
    bool getObjectWalkability() const override { return data["walkable"].isTrue(); }
    void destroy() override;

protected:
    void created() override;
};

}  // namespace fern
