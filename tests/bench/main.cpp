/*
 * Runs the benchmarks whose file name contains the optional argument. A forked child takes each
 * one, so a crash or an exception there fails the whole run without stopping the rest.
 */
#include <cstdlib>
#include <iomanip>
#include <iostream>
#include <sys/wait.h>
#include <unistd.h>

#include "tests/bench/Bench.h"

namespace fern {

namespace {

bool runApart(Bench::Run run) {
    const pid_t child = fork();
    if (child == 0) {
        try {
            run();
        } catch (const std::exception& error) {
            std::cerr << error.what() << std::endl;
            std::_Exit(1);
        }
        // _Exit flushes no C++ streams and runs no exit handlers; the reports survive because
        // report ends its line with endl.
        std::_Exit(0);
    }
    int status = 0;
    if (child < 0 || waitpid(child, &status, 0) != child) return false;
    if (WIFSIGNALED(status)) std::cerr << "A benchmark has crashed." << std::endl;
    return status == 0;
}

}  // namespace

bool Bench::runAll(std::string_view filter) {
    bool allRan = true;
    // Without a slash rfind gives npos, and npos + 1 is 0, so the whole name is searched.
    for (const auto& [run, file] : all())
        if (file.substr(file.rfind('/') + 1).find(filter) != file.npos) allRan &= runApart(run);
    return allRan;
}

void Bench::report(std::string_view name, double value, std::string_view unit) {
    std::cout << name << ' ' << std::setprecision(3) << value << (unit.empty() ? "" : " ") << unit << std::endl;
}

}  // namespace fern

// fern-bench [PIECE OF A FILE'S NAME]
int main(int count, char** arguments) {
    setenv("ALSOFT_DRIVERS", "null", 0);
    return fern::Bench::runAll(count > 1 ? arguments[1] : "") ? 0 : 1;
}
