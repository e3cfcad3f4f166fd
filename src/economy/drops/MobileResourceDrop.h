#pragma once

#include "economy/drops/MobileDrop.h"

namespace fern {

// An amount of a resource or currency.
class MobileResourceDrop : public MobileDrop {
public:
    using MobileDrop::MobileDrop;

private:
    std::string getFloatingText() const override;
    std::string_view getSfxId() const override;
    std::string_view getCounter() const override { return type_.text(); }
    void apply() override;
};

}  // namespace fern
