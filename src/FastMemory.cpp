#include <mimalloc.h>

#include "platform/run/Worker.h"

namespace {

// Memory that one frame frees is wanted again in the next. The allocator would give it back to the system before then,
// and every frame would pay for fresh pages.
[[maybe_unused]] const bool keepsFreedMemory = [] {
    constexpr long milliseconds = 50;
#if MI_MALLOC_VERSION < 210
    mi_option_set_default(mi_option_decommit_delay, milliseconds);
    mi_option_set_default(mi_option_segment_decommit_delay, milliseconds);
#else
    mi_option_set_default(mi_option_purge_delay, milliseconds);
#endif
    return true;
}();

// Sheets are read on the worker thread, and only it can give their memory back.
[[maybe_unused]] const bool workerTidiesUp = (fern::platform::Worker::whenIdle = [] { mi_collect(true); });

}  // namespace
