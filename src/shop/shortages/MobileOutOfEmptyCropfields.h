#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class Packet;
class StashedObject;

// The player wants to sow and has no bare field: the tutor sells one, or hands out that of the stash.
class MobileOutOfEmptyCropfields : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);

    MobileOutOfEmptyCropfields();
    ~MobileOutOfEmptyCropfields() override;

    void dispose() override;

private:
    void takeFromStash();
    void buy();

    const Ref<StashedObject> stashed_;  // none when the stash holds no field
    const Ref<Packet> packet_;
};

}  // namespace fern
