#pragma once

#include "platform/base/Value.h"

namespace fern::minigame {

// What a boost of the minigame does. Its data are {id, duration, resource_cost, params}.
class IBoostBehaviour : public Object {
public:
    explicit IBoostBehaviour(Value data) : data_(std::move(data)) {}

    std::string getId() const { return data_["id"].toText(); }
    double getDuration() const { return data_["duration"].toReal(); }
    Value getCost() const { return data_["resource_cost"]; }
    virtual bool shouldAnimationsBePaused() const { return false; }
    virtual bool isPassive() const { return false; }  // it has no button, and ends once it is paid

    virtual void onActivated() {}
    virtual void onUpdate() {}
    virtual void onDeactivated() {}

private:
    const Value data_;
};

}  // namespace fern::minigame
