#pragma once

#include "gui/lists/IScrollableItem.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

// A row of the language window's list.
class FlagLineSlot : public GUIContainer, public IScrollableItem {
public:
    void show() override { setVisible(true); }
    void hide() override { setVisible(false); }
};

}  // namespace fern
