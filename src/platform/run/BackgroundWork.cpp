#include "platform/run/BackgroundWork.h"

#include <algorithm>
#include <vector>

#include "platform/base/Errors.h"

namespace fern::platform {

namespace {

std::vector<BackgroundWork*>& everyWork() {
    static auto* list = new std::vector<BackgroundWork*>;
    return *list;
}

}  // namespace

BackgroundWork::BackgroundWork() { everyWork().push_back(this); }
BackgroundWork::~BackgroundWork() { std::erase(everyWork(), this); }

// Work may begin or end while the game is told of results, so both walk by index.
void BackgroundWork::deliverAll() {
    for (std::size_t i = 0; i < everyWork().size(); ++i) guarded([&] { everyWork()[i]->deliverResults(); });
}

void BackgroundWork::settleAll() {
    for (std::size_t i = 0; i < everyWork().size(); ++i) guarded([&] { everyWork()[i]->settle(); });
}

}  // namespace fern::platform
