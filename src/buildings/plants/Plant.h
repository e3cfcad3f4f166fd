#pragma once

#include "world/WorldObject.h"

namespace fern {

// What crop fields and fruit trees share: they are bought, grow with time, and can be moved. All that they show and
// offer follows from the state of their machine, whoever changes it.
class Plant : public WorldObject {
public:
    void performAction(const Value& boostData = {}) final;

protected:
    Plant(std::string_view table, const std::string& contentId);

    void setMachine(const Ref<DFA>& machine);  // before its first state

    virtual void onTapped(const Value& boostData) = 0;  // at home, in a mode that does not edit the map
    virtual void onStateEntered() = 0;
    virtual void onActionCompleted() = 0;

    void created() override;
    bool canActivateEditMode() const override { return true; }
    Value createStashDataObject() const override;

private:
    const std::string_view table_;
};

}  // namespace fern
