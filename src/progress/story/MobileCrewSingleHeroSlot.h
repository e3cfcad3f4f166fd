#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// A short comic between a hero on the left and an enemy on the right, in four steps. The first shows at once.
class MobileCrewSingleHeroSlot : public GUIContainer {
public:
    MobileCrewSingleHeroSlot(std::string_view id, std::string_view table);  // a row of "c_dialogs" or "c_crew"

    void show(int steps = 1);
    bool isEverythingVisible() const { return currentStep_ == steps_.size(); }
    void dispose() override;

private:
    void addSpeaker(std::size_t step, double side, std::string_view picture);
    void addLine(std::size_t step, double side, const Value& textId);
    Ref<GUIContainer> addPiece(std::size_t step, Point start);

    std::array<std::vector<Ref<GUIContainer>>, 4> steps_;  // what slides in together
    std::size_t currentStep_ = 0;
};

}  // namespace fern
