/*
 * Turns the exception being handled into a text record and gives it to the installed handler, or
 * to standard error without one. Where the linker wraps throws, each throw first stores its return
 * addresses for its thread, and the report looks up their names later. A newer throw on the same
 * thread overwrites them.
 */
#include "platform/base/Errors.h"

#include <cstdio>
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <typeinfo>

namespace fern {

namespace {

std::function<void(const UncaughtError&)>& handler() {
    static std::function<void(const UncaughtError&)> installed;
    return installed;
}

// Where this thread has thrown last.
constexpr int deepestStack = 24;
thread_local void* thrownAt[deepestStack];
thread_local int thrownDepth = 0;

std::string readableName(const char* symbol) {
    int status = 0;
    char* name = abi::__cxa_demangle(symbol, nullptr, nullptr, &status);
    std::string readable = status == 0 ? name : symbol;
    // The demangler allocates with malloc. When it fails the name is null, which `free` accepts,
    // and the raw symbol is returned.
    std::free(name);
    return readable;
}

// Functions that no other file can call have no name here, only their place in the program.
std::string describeStack() {
    constexpr std::size_t longestName = 140;
    std::string lines;
    // Entry 0 is the wrapper itself. Without the wrapper the depth stays 0 and the text is empty.
    for (int i = 1; i < thrownDepth; ++i) {
        Dl_info call{};
        if (!dladdr(thrownAt[i], &call)) continue;
        char place[24];
        // The distance from the module's base does not depend on where it was loaded: 0x5010 in a
        // module at 0x5000 gives 0x10.
        std::snprintf(place, sizeof place, "%#tx",
                      static_cast<char*>(thrownAt[i]) - static_cast<char*>(call.dli_fbase));
        lines += "\n\tat " + (call.dli_sname ? readableName(call.dli_sname).substr(0, longestName) : place);
    }
    return lines;
}

UncaughtError describeCurrent() {
    try {
        // Throws again only to sort by type. A rethrow does not pass through `__cxa_throw`, so the
        // recorded stack stays that of the original throw. `Error` must be caught before its base,
        // or its code would be lost.
        throw;
    } catch (const Error& error) {
        return {error.what(), readableName(typeid(error).name()), error.code, describeStack()};
    } catch (const std::exception& error) {
        return {error.what(), readableName(typeid(error).name()), 0, describeStack()};
    } catch (...) {
        return {"An error of unknown kind.", "", 0};
    }
}

}  // namespace

#ifdef LINKER_WRAPS
// The linker leads every `throw` through here: once an exception is caught, its stack is gone.
extern "C" [[noreturn]] void __real___cxa_throw(void* exception, std::type_info* type, void (*destroy)(void*));
extern "C" [[noreturn]] void __wrap___cxa_throw(void* exception, std::type_info* type, void (*destroy)(void*)) {
    // Has to happen before the real throw, which does not return.
    thrownDepth = backtrace(thrownAt, deepestStack);
    __real___cxa_throw(exception, type, destroy);
}
#endif

void setUncaughtErrorHandler(std::function<void(const UncaughtError&)> newHandler) {
    handler() = std::move(newHandler);
}

void reportUncaughtError() noexcept {
    try {
        const UncaughtError error = describeCurrent();
        if (handler()) {
            // Runs a copy, so a handler that installs another one does not destroy the function it
            // is running in.
            auto running = handler();
            running(error);
        } else {
            std::fprintf(stderr, "Uncaught error: %s\n", error.text.c_str());
        }
    } catch (...) {
        // Catches failures of the description as well as of the handler; leaving a `noexcept`
        // function by exception would end the program.
        std::fputs("The handler of uncaught errors failed itself.\n", stderr);
    }
}

}  // namespace fern
