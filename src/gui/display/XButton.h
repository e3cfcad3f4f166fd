#pragma once

#include "gui/display/DisplayButton.h"

namespace fern {

// The close button of the display list's windows.
class XButton : public DisplayButton {
public:
    // "chapter", "tutor", "doghouse", "mobile"; any other style is the standard one.
    explicit XButton(std::string_view style = "standard", Callback<> handler = {});

private:
    void onClick() override;
    void showHover(bool over) override;

    const Callback<> handler_;
    Ref<platform::DisplayObject> normal_, over_;
};

}  // namespace fern
