#pragma once

#include "gui/widgets/GUIImage.h"

namespace fern {

// The close button of windows. Its `containerId` is "close". It makes no sound: the closing window does.
class GUIXButton : public GUIContainer {
public:
    // The style is "mobile", "mobile_big" or "mobile_brown". The back key taps one that closes the current popup.
    explicit GUIXButton(std::string_view style, const Callback<>& handler = {}, bool closesCurrentPopup = true);

    void addListener(lumencore::EventType type, const lumencore::Listener& listener) override;
    void removeListener(lumencore::EventType type, const lumencore::Listener& listener) override;
    void sendStatistic();
    void dispose() override;

private:
    void onBackKey();

    Ref<GUIImage> cross_;
};

}  // namespace fern
