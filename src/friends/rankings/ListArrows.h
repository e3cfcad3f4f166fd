#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class GUIScrollView;

// The two arrows beside a list that runs sideways. Each shows while there is more on its side.
class ListArrows : public GUIContainer {
public:
    ListArrows(const Ref<GUIScrollView>& list, double distance);  // of each from the origin
    ~ListArrows() override;

    const Ref<GUIContainer> left, right;

    void update();  // it follows the moves of the list by itself

private:
    const Ref<GUIScrollView> list_;
};

}  // namespace fern
