#pragma once

#include "gui/windows/AskingWindow.h"
#include "shop/cards/MobileShopSlot.h"

namespace fern {

namespace platform {
class Timeline;
}

// The card of a pack of resources or of energy, which is paid at once. The server sends what is in it.
class MobileResourceShopSlot : public MobileShopSlot {
public:
    explicit MobileResourceShopSlot(std::string_view id);
    ~MobileResourceShopSlot() override;

    double leastWidth() const override { return 224; }  // it has little to tell
    void hide() override;
    void buy() override;
    void completeTransaction() override;

protected:
    void setupGraphics() override;
    void setupStars() override;
    bool limitCheck() const override;
    bool isPlacedOnMap() const override { return false; }

private:
    bool isEnergy() const;
    bool isLargestPack() const;
    void bounce();
    void updateTexts();  // offers make a pack larger

    AskingWindow boughtIn_;
    Ref<platform::Timeline> timeline_;
};

}  // namespace fern
