#pragma once

#include <span>

#include "friends/BaseSlot.h"

namespace fern {

class VillageSlot;

// One row of players, a card each, under the title of their group if they are its first. They are shown while it is.
class FriendsSlot : public BaseSlot {
public:
    static std::size_t capacity(double width);

    explicit FriendsSlot(double width);
    ~FriendsSlot() override;

    void setTitle(std::string title);
    void setVillages(std::span<const Ref<VillageSlot>> villages);  // which leave the rows that they were in
    void setFreePlaces(std::size_t count);                         // behind them, as far as there is room

private:
    void build() override;
    void release() override;
    void rebuildFrame();
    double cardWidth() const;
    Point placeOf(std::size_t column) const;

    const double width_;
    std::string title_;
    std::size_t freePlaces_ = 0;
    Ref<GUIContainer> frame_;
    std::vector<Ref<VillageSlot>> villages_;
};

}  // namespace fern
