/*
 * Assembles the icon, amount and "+" of a counter from shared pieces. build() lays a standard
 * background first and hands over to around(), which adds the rest on top. Pictures and texts go
 * into separate containers, so the caller can stack them apart.
 */
#include "hud/top/CounterSlot.h"

#include "gui/widgets/Widgets.h"

namespace fern {

CounterSlot CounterSlot::build(GUIContainer& pictures, GUIContainer& labels, std::string_view iconName,
                               const lumencore::Listener& onTap) {
    const auto background = pictures.addImage("upperbar_slot");
    background->extendHitmask(20);
    background->addListener("touchTap", onTap);
    return around(pictures, labels, iconName, 75, onTap);
}

CounterSlot CounterSlot::around(GUIContainer& pictures, GUIContainer& labels, std::string_view iconName, int plusX,
                                const lumencore::Listener& onTap) {
    CounterSlot slot;
    slot.icon = pictures.addImage(iconName, {-54, 0, 0.9});
    slot.icon->addListener("touchTap", onTap);
    slot.plus = pictures.addGroup({plusX, 0});
    const auto button = slot.plus->addImage("upperbar_slot_button");
    button->extendHitmask(15);
    button->addListener("touchTap", onTap);
    // The sign lies on the button and would otherwise catch the taps meant for it.
    slot.plus->addImage("add_symbol", {0, -2})->setMouseEnabled(false);
    // The text ends 15 before the centre of the "+": with plusX = 75 it runs from -35 to 60 and is
    // 95 wide.
    slot.amount = addAmount(labels, -35, plusX - 15);
    return slot;
}

Ref<GUITextField> CounterSlot::addAmount(GUIContainer& labels, int left, int right) {
    return labels.addText("upperbar_number", {left, -15, right - left, 30}, {},
                          {.vAlign = IText::MIDDLE, .multiline = false});
}

}  // namespace fern
