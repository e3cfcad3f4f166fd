#pragma once

#include <string>

namespace fern {

// Placeholder: files, the application's descriptor and mails to the support.
class Common {
public:
    static std::string getAppVersion() { return {}; }
    static std::string getAppName() { return {}; }
    static std::string getAppId() { return {}; }
};

}  // namespace fern
