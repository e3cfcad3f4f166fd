#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// The counter of hearts in the corner of a window.
class MobileHeartHudElement : public GUIContainer {
public:
    MobileHeartHudElement();
    ~MobileHeartHudElement() override;

    void dispose() override;

private:
    void onStatusChanged(const std::string& name);
    void getMore();

    Ref<GUITextField> amount_;
};

}  // namespace fern
