#pragma once

#include <span>

#include "friends/BaseSlot.h"

namespace fern {

class VillageSlot;

// One row of villages, spread evenly over the screen. They are shown while it is.
class FriendsSlot : public BaseSlot {
public:
    static std::size_t capacity(double width);

    explicit FriendsSlot(double width);
    ~FriendsSlot() override;

    void setVillages(std::span<const Ref<VillageSlot>> villages);  // which leave the rows that they were in

private:
    void build() override;
    void release() override;

    const double width_;
    std::vector<Ref<VillageSlot>> villages_;
};

}  // namespace fern
