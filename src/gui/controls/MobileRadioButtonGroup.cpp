/*
 * Listens to the press signal of each button added and, when one fires, releases the others, hides
 * their tabs, tells its own listeners and then shows the new tab. Releasing a button sends no
 * signal, so this does not call itself again.
 */
#include "gui/controls/MobileRadioButtonGroup.h"

namespace fern {

void MobileRadioButtonGroup::addToGroup(const Ref<MobileRadioButton>& button) {
    buttons_.push_back(button);
    button->onPressedSignal.add(bind(this, &MobileRadioButtonGroup::onPressed));
}

void MobileRadioButtonGroup::removeFromGroup(const Ref<MobileRadioButton>& button) {
    const Ref<MobileRadioButton> leaving = button;  // the argument may lie in the list
    leaving->onPressedSignal.remove(bind(this, &MobileRadioButtonGroup::onPressed));
    // Drops each entry equal to the button, so `dispose` ends even if one was added twice.
    std::erase(buttons_, leaving);
}

Ref<MobileRadioButton> MobileRadioButtonGroup::getRadioButton(int index) const {
    return index >= 0 && index < int(buttons_.size()) ? buttons_[std::size_t(index)] : nullptr;
}

void MobileRadioButtonGroup::dispose() {
    while (!buttons_.empty()) removeFromGroup(buttons_.back());
    onChangedSignal.removeAll();
}

void MobileRadioButtonGroup::onPressed(MobileRadioButton& pressed) {
    const Ref<MobileRadioButton> alive = &pressed;
    // Goes through a copy, since hiding a tab may run code that changes the group.
    for (const Ref<MobileRadioButton>& other : std::vector(buttons_)) {
        if (other == alive) continue;
        other->setPressed(false);
        if (other->tab && !other->tab->isHidden()) other->tab->hide();
    }
    onChangedSignal.dispatch(pressed);
    if (pressed.tab && pressed.tab->isHidden()) pressed.tab->show();
}

}  // namespace fern
