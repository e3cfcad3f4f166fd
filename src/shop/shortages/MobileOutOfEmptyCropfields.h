#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class Packet;

// The player wants to sow and has no bare field: the tutor sells one.
class MobileOutOfEmptyCropfields : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);

    MobileOutOfEmptyCropfields();
    ~MobileOutOfEmptyCropfields() override;

private:
    void buy();

    const Ref<Packet> packet_;
};

}  // namespace fern
