#pragma once

#include <cstddef>

// Counts the texts that this thread compares, which every look-up by text does. Only the game's own code counts, not
// the libraries of the system. It replaces the C library's comparison, so one file of a test program may include it.
inline thread_local int comparedTexts = 0;

constexpr std::size_t longestText = 200;  // what is longer is a block of vertices

extern char __executable_start, etext;  // of the program's code

extern "C" [[gnu::noinline]] int memcmp(const void* first, const void* second, std::size_t size) noexcept {
    const auto* caller = static_cast<const char*>(__builtin_return_address(0));
    comparedTexts += size <= longestText && caller > &__executable_start && caller < &etext;
    const auto *a = static_cast<const unsigned char*>(first), *b = static_cast<const unsigned char*>(second);
    for (; size > 0; --size, ++a, ++b)
        if (*a != *b) return *a - *b;
    return 0;
}
