#pragma once

#include <string>

#include "gui/lists/GridSlot.h"

namespace fern {

class FriendData;

// The base of the cards that show players in a paged grid: each with their village, their face and one button.
class MobileVillageSlot : public GridSlot {
public:
    static constexpr int width = 472, height = 284;

    ~MobileVillageSlot() override;

    const Ref<FriendData>& getFriendData() const { return friendData_; }

    void destroySlot() final;
    void dispose() override;

protected:
    explicit MobileVillageSlot(const Ref<FriendData>& friendData);

    // `setupGraphics` begins with this one.
    void addBasicGraphics(std::string_view buttonStyle, std::string_view buttonText, const Callback<>& tapped);
    void setTopText(std::string_view text);

    Ref<GUIButton> button_;

private:
    Ref<FriendData> friendData_;
    Ref<IText> topText_;
};

}  // namespace fern
