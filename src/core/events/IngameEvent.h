#pragma once

#include <cstdint>

#include "platform/base/Value.h"
#include "platform/stage/Event.h"

namespace fern {

// Something that the player did or saw. The server hears of it when one of its filters matches.
class IngameEvent : public platform::Event {
public:
    std::int64_t getTimestamp() const { return timestamp_; }  // server time
    Value getServerFormat() const;
    virtual Value getAdditionalServerData() const = 0;

protected:
    explicit IngameEvent(std::string type);

private:
    const std::int64_t timestamp_;
};

}  // namespace fern
