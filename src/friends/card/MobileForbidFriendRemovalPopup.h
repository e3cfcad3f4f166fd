#pragma once

#include "gui/dialogs/MobileTutorInfoPopup.h"

namespace fern {

// Tells why a neighbour cannot leave their building now, and leads to it.
class MobileForbidFriendRemovalPopup : public MobileTutorInfoPopup {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileForbidFriendRemovalPopup(std::string buildingId) : buildingId_(std::move(buildingId)) {}

private:
    void setup() override;
    std::string reason() const;
    void showBuilding();

    const std::string buildingId_;
};

}  // namespace fern
