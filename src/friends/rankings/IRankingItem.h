#pragma once

#include "gui/lists/IScrollableItem.h"

namespace fern {

// One player in the list of a `MobileBaseRankingTab`.
class IRankingItem : public IScrollableItem {
public:
    virtual int getRankingPlace() const = 0;
    virtual void update() = 0;  // the list rests: time for what is slow
};

}  // namespace fern
