#pragma once

#include <gtest/gtest.h>

#include "core/G.h"
#include "gui/widgets/GUIButton.h"
#include "gui/windows/MobilePopupManager.h"
#include "lumencore/scene/NodeTouchEvent.h"

// The widgets of the current window, for tests that draw nothing.
namespace fern {

// Those with this id, in drawing order.
inline std::vector<Ref<GUIContainer>> widgetsCalled(std::string_view id,
                                                    const Ref<GUIContainer>& within = G::popwMgr->currentPopup()) {
    std::vector<Ref<GUIContainer>> found;
    if (within->containerId == id) found.push_back(within);
    for (const Ref<GUIContainer>& child : within->children())
        for (const Ref<GUIContainer>& widget : widgetsCalled(id, child)) found.push_back(widget);
    return found;
}

// On the first, whether or not a finger could reach it.
inline void tapButton(std::string_view id) {
    const auto buttons = widgetsCalled(id);
    ASSERT_FALSE(buttons.empty()) << id;
    for (const Ref<GUIContainer>& part : std::vector(buttons[0]->children())) {
        lumencore::NodeTouchEvent tap(part->node, "touchTap", 0, 0);
        part->node->dispatch("touchTap", tap);
    }
}

}  // namespace fern
