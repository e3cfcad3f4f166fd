#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/base/Object.h"
#include "platform/stage/Geometry.h"

namespace fern {

// An answer to "show me": of the things that match and can be seen, it finds the one nearest to the middle of the view,
// puts the arrow on it and moves the camera there. It is used once: candidates are gathered when it is made, and one is
// chosen when it plays. Nobody has to keep it after that.
class CameraTip : public Object {
public:
    using Ids = std::vector<std::string>;                    // of content; none, or `ANY` among them, accepts all
    using States = std::optional<std::vector<std::string>>;  // without a list any state will do
    using Kind = Ref<CameraTip> (*)(const Ids&, const States&);

    static constexpr const char* ANY = "INACTIVE";

    explicit CameraTip(Ids ids = {}, States states = {});

    virtual bool isFeasable() const = 0;  // there was a candidate when it was made
    virtual void play() = 0;

protected:
    std::string getId() const { return ids_.empty() ? "" : ids_.front(); }
    bool acceptsId(std::string_view id) const;
    bool acceptsState(std::string_view state) const;
    bool hasStates() const { return states_.has_value(); }
    static double distanceFromView(Point point);

private:
    const Ids ids_;
    const States states_;
};

// The `Kind` of a class of tips: tipOf<CameraToCrop>.
template<class Tip>
Ref<CameraTip> tipOf(const CameraTip::Ids& ids, const CameraTip::States& states) {
    if constexpr (std::is_constructible_v<Tip, CameraTip::Ids, CameraTip::States>)
        return make<Tip>(ids, states);
    else
        return make<Tip>(ids);
}

}  // namespace fern
