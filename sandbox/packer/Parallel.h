#pragma once

#include <cstddef>
#include <functional>

namespace fern::packer {

// Runs `job(0)` to `job(count - 1)` on all cores and returns when all are done. Jobs may call this themselves. The
// first exception of a job is thrown on.
void inParallel(std::size_t count, const std::function<void(std::size_t)>& job);

}  // namespace fern::packer
