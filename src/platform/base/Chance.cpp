/*
 * One shared generator, randomly seeded at first use, feeds the draws.
 */
#include "platform/base/Chance.h"

#include <random>

namespace fern {

static std::mt19937_64& generator() {
    static std::mt19937_64 generator(std::random_device{}());
    return generator;
}

// Keeps 53 of the 64 bits, which a double holds exactly, so nothing rounds up to 1.
double Chance::next() { return double(generator()() >> 11) * 0x1p-53; }

void Chance::seed(std::uint64_t seed) { generator().seed(seed); }

}  // namespace fern
