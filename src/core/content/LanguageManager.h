#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Value.h"

namespace fern {

// The languages that the game speaks, and the numbered texts of the current one.
class LanguageManager : public Object {
public:
    std::string currentLanguage;   // in upper case; empty until the first choice
    bool languageChanged = false;  // the player wants another one: the next change waits until the game is rebuilt
    const Value languageData;      // {id, iso, name, flag_img} of each, in the order of the language window

    LanguageManager();

    // The player's language, or the device's until there is a choice.
    void init();
    void attemptLanguageChange(std::string_view language);

    // What a text id stands for, or a text that says what is wrong with it.
    std::string getText(const Value& id);
    bool hasText(int id) const { return id >= 0 && id < int(texts_.size()) && !texts_[std::size_t(id)].empty(); }

private:
    std::string deviceLanguage() const;
    bool readTexts(std::string_view language);

    std::vector<std::string> texts_;    // by text id
    std::vector<int> reportedMissing_;  // sorted
};

}  // namespace fern
