#pragma once

#include "gui/lists/IGridSlot.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

// A card of a paged grid that builds all of its content when its page comes near, and drops it when that leaves.
class GridSlot : public GUIContainer, public IGridSlot {
public:
    void init() final;
    void destroySlot() override;  // for dropping what it keeps of its content
    bool isInitied() const final { return isBuilt_; }
    void dispose() override;

protected:
    virtual void setupGraphics() = 0;

private:
    bool isBuilt_ = false;
};

}  // namespace fern
