#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// Shows what the balloon has brought for a collection. The rewards themselves drop on the map.
class MobileCollectionCompletedPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileCollectionCompletedPopup(std::string_view collectionId);

private:
    void addRewards();
    void share();

    const Value collection_;
};

}  // namespace fern
