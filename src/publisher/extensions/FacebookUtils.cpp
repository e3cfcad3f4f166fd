/*
 * Keeps the one shared extension object, making the stub at the first request if nothing is
 * installed, and sends status events through the platform loop, so listeners run after the sending
 * call.
 */
#include "publisher/extensions/FacebookUtils.h"

#include "platform/device/Device.h"
#include "platform/run/Loop.h"

namespace fern {

namespace {
Ref<FacebookUtils> installed;
}

FacebookUtils& FacebookUtils::instance() {
    if (!installed) installed = make<FacebookUtils>();
    return *installed;
}

void FacebookUtils::install(const Ref<FacebookUtils>& extension) { installed = extension; }

void FacebookUtils::sendStatus(std::string_view level, std::string code) {
    const auto status = make<platform::StatusEvent>(std::string(level), std::move(code));
    platform::Loop::deliver(bind(this, [this, status] { dispatchEvent(*status); }));
}

}  // namespace fern
