#pragma once

#include "hud/modes/StripMode.h"

namespace fern {

// While a crop is sown on empty fields. A label shows which.
class MobilePlantMode : public StripMode {
public:
    explicit MobilePlantMode(double scale);
    ~MobilePlantMode() override;

    void displayMode() override;
    void deactivateMode() override;
    void updateTexts() override;

    // True once after the sowing has ended by itself: a tap is still on its way to "Close", where the shop is now.
    static bool wasTapForClose();

private:
    void setupGraphics() override;
    void setCrop(std::string_view cropId);
    void leave() override;

    bool goesOn_ = false;  // the player has not left it
    Ref<GUIImage> crop_;
};

}  // namespace fern
