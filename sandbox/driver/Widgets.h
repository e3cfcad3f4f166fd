#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "gui/widgets/GUIContainer.h"
#include "sandbox/driver/Playground.h"

// The widgets as a player sees them.
namespace fern::sandbox {

// In drawing order: of the whole screen, or of the current window when there is one.
std::vector<Ref<GUIContainer>> visibleWidgets();
std::vector<Ref<GUIContainer>> widgetsAtHand();

bool showsText(const GUIContainer& widget, std::string_view text);
Rectangle areaOf(const GUIContainer& widget);  // on the screen; of a text, its box
bool isOnScreen(Point place);

// A place in the area at which a finger meets this node or one below it, as near the middle as may be.
std::optional<Point> placeToTouch(const lumencore::Node& node, const Rectangle& area);
bool takesTouches(const lumencore::Node& node);

void waitForWindowToStand(Playground& playground);

}  // namespace fern::sandbox
