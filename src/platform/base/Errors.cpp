#include "platform/base/Errors.h"

#include <cstdio>
#include <cxxabi.h>
#include <typeinfo>

namespace fern {

namespace {

std::function<void(const UncaughtError&)>& handler() {
    static std::function<void(const UncaughtError&)> installed;
    return installed;
}

std::string readableName(const std::type_info& type) {
    int status = 0;
    char* name = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
    std::string readable = status == 0 ? name : type.name();
    std::free(name);
    return readable;
}

UncaughtError describeCurrent() {
    try {
        throw;
    } catch (const Error& error) {
        return {error.what(), readableName(typeid(error)), error.code};
    } catch (const std::exception& error) {
        return {error.what(), readableName(typeid(error)), 0};
    } catch (...) {
        return {"An error of unknown kind.", "", 0};
    }
}

}  // namespace

void setUncaughtErrorHandler(std::function<void(const UncaughtError&)> newHandler) {
    handler() = std::move(newHandler);
}

void reportUncaughtError() noexcept {
    try {
        const UncaughtError error = describeCurrent();
        if (handler()) {
            auto running = handler();
            running(error);
        } else {
            std::fprintf(stderr, "Uncaught error: %s\n", error.text.c_str());
        }
    } catch (...) {
        std::fputs("The handler of uncaught errors failed itself.\n", stderr);
    }
}

}  // namespace fern
