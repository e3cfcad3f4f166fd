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
    const auto button = pictures.addImage("upperbar_slot_button", {plusX, 0});
    button->extendHitmask(15);
    button->addListener("touchTap", onTap);
    slot.addSymbol = pictures.addImage("add_symbol", {plusX, -2});
    slot.addSymbol->setMouseEnabled(false);
    slot.amount = addAmount(labels, -35, plusX - 15);
    return slot;
}

Ref<GUITextField> CounterSlot::addAmount(GUIContainer& labels, int left, int right) {
    return labels.addText("upperbar_number", {left, -15, right - left, 30}, {},
                          {.vAlign = IText::MIDDLE, .multiline = false});
}

}  // namespace fern
