#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <utility>

// Errors that end one handler, never the game.
namespace fern {

// A failure of an operation, with the number that the failing facility gives it (0 for none).
class Error : public std::runtime_error {
public:
    explicit Error(const std::string& text, int code = 0) : std::runtime_error(text), code(code) {}

    const int code;
};

struct UncaughtError {
    std::string text;
    std::string kind;  // the thrown class, for the log
    int code = 0;
    std::string stack = {};  // the calls that led to it, a line each, the innermost first
};

// Receives every error that nobody caught. The application installs one; without it errors go to standard error.
void setUncaughtErrorHandler(std::function<void(const UncaughtError&)> handler);

// Reports the exception that is being handled. Call it inside a `catch` only.
void reportUncaughtError() noexcept;

// Runs `call`. An exception ends that call alone: it is reported, and the answer is false.
template<class F>
bool guarded(F&& call) noexcept {
    try {
        std::forward<F>(call)();
        return true;
    } catch (...) {
        reportUncaughtError();
        return false;
    }
}

}  // namespace fern
