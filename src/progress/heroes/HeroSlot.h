#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// Where a hero stands in the picture of the crew.
struct HeroPlace {
    std::string_view heroId;  // which names the picture too
    Point position;           // of the feet
    Point scale;
    int cloudText;
};

// One hero of the crew, unseen and deaf until shown.
class HeroSlot : public GUIContainer {
public:
    // What glows lies in `behind`, before nobody's face.
    HeroSlot(const HeroPlace& where, GUIContainer& behind);
    ~HeroSlot() override;

    const HeroPlace place;
    Signal<> animationCompleted;  // the hero has come into view
    Signal<> spoke;

    void showHero();
    void animateHero();
    void animateNewHero();  // who keeps a glow and stars, and speaks unasked
    Point headTop() const;  // beside the slot's own place

    void dispose() override;

private:
    void onLabel(std::string_view label);
    void pop(const Callback<>& done);
    void onArrived();
    void onTap();

    const Ref<GUIContainer> backEffect_;
    const Ref<GUIImage> picture_;
    bool isNew_ = false;
};

}  // namespace fern
