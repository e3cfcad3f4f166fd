#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "core/log/CyclicList.h"
#include "platform/base/Value.h"

namespace fern {

struct StackEntry {
    unsigned name;  // the number of the function
    std::vector<Value> arguments;

    std::string functionName() const;
    std::string toString() const;
};

// The last function calls that were recorded, for developers. The first problem with the content switches it off.
class StackTrace {
public:
    inline static std::unordered_map<unsigned, std::string> functionMap;

    static void functionCall(unsigned functionId, std::vector<Value> arguments = {});
    static CyclicList<StackEntry> getStack() { return calls_; }
    static void disableLogging() { enabled_ = false; }
    static void enableLogging() { enabled_ = true; }

private:
    inline static bool enabled_ = true;
    inline static CyclicList<StackEntry> calls_{50};
};

}  // namespace fern
