#pragma once

#include "gui/controls/IRadioButtonTab.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

// The base of tabs whose content is there only while they show. A subclass fills `container_` after this `show`, and
// lets go of its own parts before this `hide`.
class MobileTab : public GUIContainer, public IRadioButtonTab {
public:
    void show() override;
    void hide() override;
    void refresh() override;  // builds a tab that shows anew
    bool isHidden() const override { return !container_; }

    void dispose() override;

protected:
    Ref<GUIContainer> container_;
};

}  // namespace fern
