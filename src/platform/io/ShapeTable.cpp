/*
 * Looks up a shape by an object's names, in their order, and its type, and makes one when there is
 * none yet.
 */
#include "platform/io/ShapeTable.h"

#include <algorithm>
#include <set>

namespace fern {

namespace {

std::size_t hashOf(std::span<const std::string_view> names, std::string_view typeName) {
    const std::hash<std::string_view> hash;
    std::size_t result = hash(typeName);
    for (const std::string_view name : names) result = result * 31 + hash(name);
    return result;
}

bool hasRepeatedName(std::span<const std::string_view> names) {
    return std::set<std::string_view>(names.begin(), names.end()).size() < names.size();
}

}  // namespace

Ref<Shape> ShapeTable::find(std::span<const std::string_view> names, std::string_view typeName) {
    Ref<Shape>& known = known_[hashOf(names, typeName)];
    // Hashes can collide, so type and names are compared too; on a collision the newer shape takes
    // the place. Shapes in the table have passed the test for repeated names, so a known one skips
    // it.
    if (known && known->typeName() == typeName && std::ranges::equal(known->names(), names)) return known;
    if (hasRepeatedName(names)) return {};
    return known = make<Shape>(std::vector<std::string>(names.begin(), names.end()), std::string(typeName));
}

}  // namespace fern
