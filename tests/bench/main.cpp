#include <iomanip>
#include <iostream>

#include "tests/bench/Bench.h"

namespace fern {

void Bench::report(std::string_view name, double value, std::string_view unit) {
    std::cout << name << ' ' << std::setprecision(3) << value << (unit.empty() ? "" : " ") << unit << std::endl;
}

}  // namespace fern

int main() { fern::Bench::runAll(); }
