#pragma once

#include "friends/BaseSlot.h"

namespace fern {

// A card of the friend picker: face and name, and a tick while it is selected. Without an id it stands for everyone. It
// keeps that when its content goes.
class SingleFriendSlot : public BaseSlot {
public:
    SingleFriendSlot(const Value& user, Point size);  // {uid, first_name, last_name} or {uid, name}
    ~SingleFriendSlot() override;

    const std::string uid;
    const bool isSocialFriend;
    Signal<> tapped;

    bool isSelected() const { return isSelected_; }
    void setSelected(bool selected);

private:
    void build() override;
    void release() override;

    const std::string name_;
    const Point size_;
    bool isSelected_ = false;
    Ref<GUIContainer> selection_;
};

}  // namespace fern
