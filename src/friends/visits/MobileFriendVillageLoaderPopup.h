#pragma once

#include "gui/display/PopupWindow.h"

namespace fern {

class FriendData;
class VekTextFieldNew;

// Says where the journey goes, while one village is taken down and the next is fetched.
class MobileFriendVillageLoaderPopup : public PopupWindow {
public:
    // Decodes its pictures. For as long as the answer is kept, it comes at once.
    static Ref<Object> preparePictures(const Callback<>& ready);

    MobileFriendVillageLoaderPopup(std::string_view friendId, bool returnHome);
    ~MobileFriendVillageLoaderPopup() override;

    void fixPosition() override { center(); }

private:
    void showDestination();

    const bool returnHome_;
    const Ref<FriendData> friendData_;
    const Ref<VekTextFieldNew> line_;
};

}  // namespace fern
