/*
 * Fills a placeholder map object from its saved id and, where given, a content table.
 */
#include "buildings/StandIn.h"

#include "core/content/Content.h"
#include "core/G.h"

namespace fern {

StandIn::StandIn(std::string_view table, const Value& saved) {
    id = saved["id"].toText();
    data = table.empty() ? Value{{"id", id}} : G::cnt->getData(table, id);
}

}  // namespace fern
