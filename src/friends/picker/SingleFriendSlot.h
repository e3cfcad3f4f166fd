#pragma once

#include "friends/BaseSlot.h"

namespace fern {

// A card of the friend picker: a name, and a tick while it is selected. It keeps that when its content goes.
class SingleFriendSlot : public BaseSlot {
public:
    explicit SingleFriendSlot(const Value& user);  // {uid, first_name, last_name} or {uid, name}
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
    bool isSelected_ = false;
    Ref<GUIContainer> selection_;
};

}  // namespace fern
