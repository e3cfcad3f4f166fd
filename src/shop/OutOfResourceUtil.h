#pragma once

#include <string>
#include <string_view>

namespace fern {

// Leads the player to more of a resource.
class OutOfResourceUtil {
public:
    // By the first way that there is: the bank, a workshop, the shop's special tab, a decoration that drops it.
    static void getMoreResource(std::string_view resourceName);
    static bool isInBank(std::string_view id);
    static bool isInShop(std::string_view id);  // or in the bank
    static void craftItem(std::string_view id);
};

}  // namespace fern
