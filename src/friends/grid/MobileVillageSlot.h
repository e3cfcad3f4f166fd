#pragma once

#include "gui/lists/GridSlot.h"

namespace fern {

class FriendData;

// The base of the cards that show a village in a paged grid. It lays out their parts for either of two sizes.
class MobileVillageSlot : public GridSlot {
public:
    enum Size { SMALL_SLOT, BIG_SLOT };

    ~MobileVillageSlot() override;

    Signal<MobileVillageSlot&> slotRemoved;  // by a card whose friend has been removed

    const Ref<FriendData>& getFriendData() const { return friendData_; }

    void destroySlot() final;
    void dispose() override;

protected:
    MobileVillageSlot(const Ref<FriendData>& friendData, Size size);

    virtual void removeTapped() {}

    // `setupGraphics` begins with this one.
    void addBasicGraphics(std::string_view villageGraphicName, std::string_view textStyle, std::string_view text,
                          std::string_view buttonStyle, std::string_view buttonText, const Callback<>& tapped);
    void setTopText(std::string_view text);
    void addLevelBoard(int level);
    void addIconNearText(std::string_view iconName);
    void addAvatar(std::string_view friendId);
    void addCustomGraphicForAvatar(std::string_view graphicName);
    void addLockOverlay(std::string_view lockText);
    void addRemovalButton();

    bool isSmall() const { return size_ == SMALL_SLOT; }
    bool isBig() const { return size_ == BIG_SLOT; }

    Ref<GUIButton> button_;

private:
    void showCustomGraphic();

    Ref<FriendData> friendData_;
    const Size size_;
    std::string topTextStyle_;
    Ref<IText> topText_;
    Ref<GUIImage> customGraphic_;
};

}  // namespace fern
