#pragma once

#include <string>

#include "platform/base/Object.h"

namespace fern {

// Placeholder: the languages.
class LanguageManager : public Object {
public:
    std::string currentLanguage;
};

}  // namespace fern
