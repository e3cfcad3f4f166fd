#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

class WorldObject;

// Asks before something that stands on the map is sold, and offers not to ask again for its kind.
class MobileSellPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);

    explicit MobileSellPopup(const Ref<WorldObject>& worldObject);
    ~MobileSellPopup() override;

private:
    void addPanel(const WorldObject& worldObject);
    void addCheckBox();
    void toggle();
    void sell();

    const WeakRef<WorldObject> worldObject_;
    const std::string contentId_;
    bool dontAsk_ = false;
    Ref<GUIImage> tick_;
};

}  // namespace fern
