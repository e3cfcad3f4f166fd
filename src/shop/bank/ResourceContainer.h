#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// A column of the bank: its header, and a card for each of the first six rows.
class ResourceContainer : public GUIContainer {
public:
    using Places = std::array<int, 6>;  // from top to bottom

    ResourceContainer(std::string_view topImage, int topText, const std::vector<Value>& rows,
                      const Callback<>& deniedCallback);

    void setSlotsPositions(const Places& positions);

private:
    std::vector<Ref<GUIContainer>> slots_;
};

}  // namespace fern
