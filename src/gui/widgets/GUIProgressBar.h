#pragma once

#include "lumencore/scene/Node.h"

namespace fern {

// Placeholder: progress bars.
class GUIProgressBar : public Object {
public:
    const Ref<lumencore::Node> node = make<lumencore::Node>();

    GUIProgressBar() = default;
    GUIProgressBar(std::string_view, double, double) {}

    void setValue(double) {}
    void setMax(double) {}
    void setText(std::string_view) {}
};

}  // namespace fern
