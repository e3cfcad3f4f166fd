#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// A short comic between a hero on the left and an enemy on the right, in four lines. The first shows at once.
class MobileCrewSingleHeroSlot : public GUIContainer {
public:
    // It takes a row of "c_dialogs" or "c_crew", and fills a screen of this width.
    MobileCrewSingleHeroSlot(std::string_view id, std::string_view table, double width);

    void show(int steps = 1);
    bool isEverythingVisible() const { return currentStep_ == lines_.size(); }
    void dispose() override;

private:
    void addSpeaker(double side, std::string_view picture);
    Ref<GUIContainer> addLine(double side, std::string_view speaker, const Value& textId);

    const double speakerX_;
    std::array<Ref<GUIContainer>, 4> lines_;
    std::size_t currentStep_ = 0;
};

}  // namespace fern
