#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "platform/base/Value.h"

namespace fern::packer {

// What there is to name: the rows of each table, the pictures of each folder, "clips" and "sounds".
using Names = std::map<std::string, std::set<std::string>, std::less<>>;

// Says where the tables name something that is not there. A row goes by its first member, which no other row of its
// table may have. Kinds of art that `art` does not list are left alone.
std::vector<std::string> findWrongNames(const Value& tables, const Names& art = {});

}  // namespace fern::packer
