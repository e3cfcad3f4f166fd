#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

// Placeholder: a ring that fills clockwise.
class GUICircleProgressBar : public GUIContainer {
public:
    GUICircleProgressBar(std::string_view, double, double, double, double, double, std::string_view, std::string_view) {
    }

    void setMax(double) {}
    void setValue(double, std::string_view) {}
};

}  // namespace fern
