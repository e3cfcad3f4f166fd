#include "quests/actions/AskAction.h"

#include "core/G.h"
#include "social/Facebook.h"

namespace fern {

void AskAction::execute(std::string_view) { G::facebook->askResource(requiredId_); }

}  // namespace fern
