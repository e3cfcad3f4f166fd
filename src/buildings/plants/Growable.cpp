#include "buildings/plants/Growable.h"

#include "core/content/Content.h"
#include "core/G.h"

namespace fern {

Growable::Growable(const Value& saved) : StandInKind(Tables::GROWABLE, saved) { show(look(saved)); }

Look Growable::look(const Value& saved) {
    return {G::cnt->getData(Tables::GROWABLE, saved["id"])["symbol_id"].toText(),
            std::to_string(saved["state"]["chopped"].toInt() + 1)};
}

}  // namespace fern
