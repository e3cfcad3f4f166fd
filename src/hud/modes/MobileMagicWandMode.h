#pragma once

#include "hud/modes/StripMode.h"

namespace fern {

class MagicFrame;

// While taps on the map cast spells. It counts the wands, and ends with the last.
class MobileMagicWandMode : public StripMode {
public:
    explicit MobileMagicWandMode(double scale);
    ~MobileMagicWandMode() override;

    void displayMode() override;
    void deactivateMode() override;
    void updateTexts() override;
    void reinitAfterReload();  // at the first set-up too

private:
    void setupGraphics() override;
    void deactivated() override;
    void leave() override;
    void onStatusChanged(const std::string& name);
    void getMoreWands();

    Ref<MagicFrame> frame_;
    Ref<GUITextField> count_;
};

}  // namespace fern
