/*
 * Keeps a table of factories by name, shared by the whole program.
 */
#include "platform/stage/Symbols.h"

#include <map>

namespace fern::platform {

namespace {

std::map<std::string, Symbols::Factory, std::less<>>& factories() {
    // Built on first use, so that symbols can be added even while other globals are being
    // initialized.
    static std::map<std::string, Symbols::Factory, std::less<>> map;
    return map;
}

}  // namespace

void Symbols::add(std::string name, Factory factory) { factories()[std::move(name)] = std::move(factory); }

bool Symbols::has(std::string_view name) { return factories().contains(name); }

Ref<Object> Symbols::createAny(std::string_view name) {
    const auto found = factories().find(name);
    return found == factories().end() ? nullptr : found->second();
}

}  // namespace fern::platform
