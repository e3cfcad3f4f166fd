#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Value.h"
#include "platform/stage/TextField.h"

namespace fern {

// A text field in one of the game's styles. It fills parameters, leaves gaps for icons, highlights what stands between
// two "%b", and shrinks until its text fits. Texts wait until it first reaches the stage.
class VekTextFieldElement : public platform::TextField {
public:
    static constexpr std::string_view NO_ICON_MARKER = "   ";  // the gap

    struct Icon {
        std::string id;
        int index;  // where its gap begins
    };

    explicit VekTextFieldElement(std::string_view styleName, double width = 0, double height = 0);

    const std::string style;
    Signal<> updated;  // after every text that is shown

    void showText(std::string_view marked, const std::vector<Value>& parameters = {});
    const std::vector<Icon>& icons() const { return icons_; }
    void updateBoundingBox(double width, double height);  // later texts begin at the style's size again

private:
    void activate();
    void shrinkToFit();
    void resolveMarkers(std::string_view marked, const std::vector<std::string>& iconIds);

    bool activated_ = false;
    std::string pendingText_;
    std::vector<Value> pendingParameters_;
    std::vector<Icon> icons_;
};

}  // namespace fern
