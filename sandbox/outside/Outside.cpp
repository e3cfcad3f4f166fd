#include "sandbox/outside/Outside.h"

#include "publisher/extensions/FacebookUtils.h"

namespace fern::sandbox {

Outside::Outside(const std::filesystem::path&) {}

Outside::~Outside() { FacebookUtils::install(nullptr); }

}  // namespace fern::sandbox
