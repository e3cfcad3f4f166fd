#include "sandbox/outside/Outside.h"

#include "publisher/extensions/FacebookUtils.h"
#include "sandbox/outside/publisher/StandInPublisher.h"

namespace fern::sandbox {

Outside::Outside(const std::filesystem::path& folder) : publisher(make<StandInPublisher>(folder)) {
    SocialNetwork::install(grapevine);
    XPromo::installed = publisher;
}

Outside::~Outside() {
    FacebookUtils::install(nullptr);
    SocialNetwork::install(nullptr);
    XPromo::installed = nullptr;
}

}  // namespace fern::sandbox
