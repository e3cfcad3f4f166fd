#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// Counts the draws in a row. The next star fills up over the one that is reached, and a cloud names it.
class ComboStar : public GUIContainer {
public:
    static constexpr double IMG_HEIGHT = 128;

    ComboStar();
    ~ComboStar() override;

    void setCombo(int value);

private:
    void showCloud();

    const Value steps_;  // [threshold, text id, picture], the lowest first
    Ref<GUIImage> star_, overlay_;
    Ref<GUITextField> count_, cloudText_;
    Ref<GUIContainer> cloud_;
    std::optional<int> lastCloudShownVal_;
};

}  // namespace fern
