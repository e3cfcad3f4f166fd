#pragma once

#include <array>

#include "gui/widgets/GUIContainer.h"

namespace fern {

// Jiggles a widget around the origin of its parent, round after round, to catch the player's eye.
class Shaking : public Object {
public:
    using Round = std::array<Point, 4>;  // where each step leads

    Shaking(const Ref<GUIContainer>& widget, const Round& round) : widget_(widget), round_(round) {}

    void start();
    void stop();
    void stopAfterRound();

private:
    void step();
    std::int64_t elapsed() const;

    const Ref<GUIContainer> widget_;
    const Round round_;
    std::optional<std::int64_t> startTime_;
    std::optional<std::int64_t> duration_;
};

}  // namespace fern
