#pragma once

#include "buildings/Look.h"
#include "world/placement/AbstractPlacementBehaviour.h"
#include "world/WorldObject.h"

namespace fern {

// Placeholder: states and actions of the kinds of map objects. Until then they stand on the map as they were saved.
class StandIn : public WorldObject {
public:
    StandIn(std::string_view table, const Value& saved);  // some kinds have no table

protected:
    void show(const Look& look) { setClip(look.clip()); }
};

// The operations of a kind, on its constructor with a saved record and its `look`.
template<class Kind, class Base = StandIn>
class StandInKind : public Base {
public:
    using Base::Base;

    static Ref<WorldObject> createFromSaved(int column, int row, const Value& saved) {
        const Ref<Kind> object = make<Kind>(saved);
        object->addToMap(column, row);
        return object;
    }
    static Ref<lumencore::Node> getPreviewNode(const Value& state, int) { return Kind::look(state).preview(); }
    static Ref<WorldObject> createNew(const std::string& id, const Ref<AbstractPlacementBehaviour>&) {
        return make<Kind>(Value{{"id", id}});
    }
};

}  // namespace fern
