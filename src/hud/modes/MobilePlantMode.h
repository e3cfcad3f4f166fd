#pragma once

#include "hud/modes/StripMode.h"

namespace fern {

// While a crop is sown on empty fields. A label shows which.
class MobilePlantMode : public StripMode {
public:
    explicit MobilePlantMode(double scale);
    ~MobilePlantMode() override;

    void updateTexts() override;

private:
    void setupGraphics() override;
    void setCrop(std::string_view cropId);
    void leave() override;

    Ref<GUIImage> crop_;
};

}  // namespace fern
