#pragma once

#include <string_view>

#include "platform/base/Value.h"
#include "platform/stage/DisplayObject.h"

namespace fern {

// Placeholder: the social layer.
class Facebook : public Object {
public:
    explicit Facebook(const Ref<platform::DisplayObject>&) {}

    void initCommunication() {}
    void handleMappingResponse(const Value&) {}
    void setNCstatus(std::string_view) {}
    void setPlayerNick(std::string_view) {}
    void setRequestTimeLimit(int) {}
    void setToken(std::string_view) {}
    void setWaitingText(std::string_view, std::string_view) {}
};

}  // namespace fern
