#pragma once

#include "characters/minigame/boosts/IBoostBehaviour.h"
#include "gui/widgets/GUIContainer.h"

namespace fern::minigame {

// The icon of a boost, with the uses that the player can pay for and a ring of the time that is left.
class BoostButton : public GUIContainer {
public:
    // The description is a text id. Its bubble stands to the right (1) or to the left (-1).
    BoostButton(const Ref<IBoostBehaviour>& boost, const Value& description, int bubbleSide);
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
