#pragma once

#include <array>
#include <string>
#include <vector>

#include "gui/widgets/GUIContainer.h"

namespace fern {

// A short comic between a hero on the left and an enemy on the right, in four steps. On either side the speaker may be
// the player's own hero. Each speaker comes in with the first line. Every line stays, and moves up to make room for the
// next. The first step shows at once.
class MobileCrewSingleHeroSlot : public GUIContainer {
public:
    // It takes a row of "c_dialogs" or "c_crew", and fills a screen of this width.
    MobileCrewSingleHeroSlot(std::string_view id, std::string_view table, double width);

    void show(int steps = 1);
    bool isEverythingVisible() const { return currentStep_ == steps_.size(); }
    void dispose() override;

private:
    using Pieces = std::vector<Ref<GUIContainer>>;
    struct Line {
        Ref<GUIContainer> bubble;
        std::string words;
        double side, mouth;
    };

    Ref<GUIContainer> addSpeaker(double side, std::string_view picture);
    Pieces addLine(double side, double mouth, const Value& textId);
    void write(const Line& line, double top, double moved);

    const double halfWidth_;
    Ref<GUIContainer> told_;  // holds the lines, and moves up with them
    std::vector<Line> lines_;
    std::array<Pieces, 4> steps_;
    std::size_t currentStep_ = 0;
};

}  // namespace fern
