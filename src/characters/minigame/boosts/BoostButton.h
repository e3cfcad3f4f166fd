#pragma once

#include "characters/minigame/boosts/IBoostBehaviour.h"
#include "gui/widgets/GUIContainer.h"

namespace fern::minigame {

// The icon of a boost, with the uses that the player can pay for and a ring of the time that is left.
class BoostButton : public GUIContainer {
public:
    BoostButton(const Ref<IBoostBehaviour>& boost, const Value& description);  // a text id
    ~BoostButton() override;

    void showDescription(bool shown) { description_->setVisible(shown); }

private:
    void use();
    void showUses();
    void pulse();

    const Ref<IBoostBehaviour> boost_;
    Ref<GUIImage> icon_;
    Ref<GUITextField> uses_;
    Ref<GUIContainer> description_;
};

}  // namespace fern::minigame
