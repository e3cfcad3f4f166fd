/*
 * Calls infiniteWait on each object of the given class and id, then sends the same pair to the
 * server with the class in lower case.
 */
#include "quests/tutorial/steps/InfinityStep.h"

#include "core/G.h"
#include "link/ClientToServer.h"
#include "platform/base/Utf.h"
#include "world/ObjectManager.h"

namespace fern {

void InfinityStep::onStart() {
    const Value specific = getSpecific();
    for (const auto& object : G::objectMgr->getObjectTypeListById(specific[0].text(), specific[1].text()))
        object->infiniteWait();
    G::c2s->setToInfinite(toLower(specific[0].toText()), specific[1].text());
    onCompleted();
}

}  // namespace fern
