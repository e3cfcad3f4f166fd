#include "sandbox/outside/Outside.h"

#include "publisher/extensions/FacebookUtils.h"

namespace fern::sandbox {

Outside::Outside(const std::filesystem::path&) { SocialNetwork::install(grapevine); }

Outside::~Outside() {
    FacebookUtils::install(nullptr);
    SocialNetwork::install(nullptr);
}

}  // namespace fern::sandbox
