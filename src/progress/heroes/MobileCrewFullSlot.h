#pragma once

#include <span>
#include <string>
#include <vector>

#include "gui/widgets/GUIContainer.h"

namespace fern {

class HeroSlot;
struct HeroPlace;

// The crew on a meadow, around the player's own hero. Whoever is tapped says a line.
class MobileCrewFullSlot : public GUIContainer {
public:
    // The heroes in the order of their arrival, in which they pop up with `triggerAnimation`. One who has no place in
    // the picture is left out.
    MobileCrewFullSlot(const std::vector<std::string>& heroIds, bool triggerAnimation);
    ~MobileCrewFullSlot() override;

    void dispose() override;

private:
    void addRow(std::span<const HeroPlace> places, const std::vector<std::string>& heroIds);
    void animateNext();
    void showLineOf(const HeroSlot& hero);

    std::vector<Ref<HeroSlot>> heroes_;  // the newest last
    std::size_t nextToAnimate_ = 0;
    Ref<GUIImage> glow_;         // behind whoever speaks
    Ref<GUIContainer> effects_;  // behind all figures
    Ref<GUIContainer> line_;
};

}  // namespace fern
