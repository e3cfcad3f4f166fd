#pragma once

#include "platform/base/Callback.h"

namespace fern {

// Placeholder: loading of interface pictures.
class GUIAssets {
public:
    static void registerForLoadingCompleted(const Callback<>& callback) { callback(); }
    static void reset() {}
};

}  // namespace fern
