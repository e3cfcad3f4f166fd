#pragma once

#include <map>
#include <string>
#include <unordered_map>

#include "platform/base/Value.h"

namespace fern::packer {

// The texts of the game by number. Tables write them down in English, marked by "~"; they get numbers of their own
// here.
class Texts {
public:
    // Those that the game itself asks for: {"159": "OK"}.
    explicit Texts(const Value& numbered);

    // The same value with numbers in place of its marked texts.
    Value numbered(const Value& value);

    // A language file. Translations stand under the English text, or under the number where one word means two things.
    std::string translated(const Value& translations) const;
    // A complaint for each translation whose English text has changed or gone.
    std::vector<std::string> findOrphans(const Value& translations) const;

private:
    int numberOf(std::string_view english);

    std::map<int, std::string> texts_;
    std::unordered_map<std::string, int> numbers_;
    int next_ = 10000;
};

}  // namespace fern::packer
