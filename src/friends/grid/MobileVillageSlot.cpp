#include "friends/grid/MobileVillageSlot.h"

#include "friends/MobileFriendAvatar.h"
#include "friends/MobileUserNameTextField.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Widgets.h"
#include "platform/base/Utf.h"
#include "social/neighbours/FriendData.h"

namespace fern {

namespace {

struct Layout {
    using Place = GUIContainer::Place;
    using TextBox = GUIContainer::TextBox;

    Place paper, village, button;
    TextBox name;
    Place board, star;
    TextBox level;
    Place icon, avatarFrame;
    Point avatar;
    int avatarSide;
    Place veil;
    TextBox lockText;
    double narrowButtonScale, narrowButtonShift;
    Place trash;
};

// By size.
const Layout layouts[] = {
    {.paper = {0, -32, 1.58, 0.983},
     .village = {0, -14, 0.517},
     .button = {0, 113, 0.8},
     .name = {-118, -134, 235, 33},
     .board = {69, 31, 0.857},
     .star = {69, 29},
     .level = {46, 18, 47, 32},
     .icon = {131, -116, 0.85},
     .avatarFrame = {-62, 24, 0.857},
     .avatar = {-62, 24},
     .avatarSide = 68,
     .veil = {0, -33, 0.63, 0.44},
     .lockText = {-115, -100, 232, 149},
     .narrowButtonScale = 0.6,
     .narrowButtonShift = -30,
     .trash = {95, 112, 0.8}},
    {.paper = {0, -46, 1.84, 1.15},
     .village = {0, -25, 0.6},
     .button = {0, 147, 0.8},
     .name = {-139, -166, 276, 36},
     .board = {79, 28},
     .star = {79, 26},
     .level = {56, 15, 47, 32},
     .icon = {141, -149},
     .avatarFrame = {-78, 18},
     .avatar = {-77, 18},
     .avatarSide = 80,
     .veil = {0, -46, 0.72, 0.51},
     .lockText = {-119, -115, 240, 149},
     .narrowButtonScale = 0.7,
     .narrowButtonShift = -38,
     .trash = {105, 148, 0.9}},
};

}  // namespace

MobileVillageSlot::MobileVillageSlot(const Ref<FriendData>& friendData, Size size)
    : friendData_(friendData), size_(size) {}

MobileVillageSlot::~MobileVillageSlot() = default;

void MobileVillageSlot::destroySlot() {
    GridSlot::destroySlot();
    button_ = nullptr;
    topText_ = nullptr;
    customGraphic_ = nullptr;
}

void MobileVillageSlot::dispose() {
    GridSlot::dispose();
    slotRemoved.removeAll();
    friendData_ = nullptr;
}

void MobileVillageSlot::addBasicGraphics(std::string_view villageGraphicName, std::string_view textStyle,
                                         std::string_view text, std::string_view buttonStyle,
                                         std::string_view buttonText, const Callback<>& tapped) {
    addImage("paper_vertical_ipad", layouts[size_].paper);
    addImage(villageGraphicName, layouts[size_].village);
    topTextStyle_ = textStyle;
    setTopText(text);
    button_ = addButton("ok", buttonStyle, layouts[size_].button, buttonText, tapped);
}

// A new field, since the new name may need the other kind of font.
void MobileVillageSlot::setTopText(std::string_view text) {
    disposeChild(topText_);
    topText_ = MobileUserNameTextField::addName(*this, topTextStyle_, layouts[size_].name, toUpper(text));
}

void MobileVillageSlot::addLevelBoard(int level) {
    addImage("lvl_count_board", layouts[size_].board);
    addImage("upper_bar_xp", layouts[size_].star);
    addText("upperbar_number", layouts[size_].level, std::to_string(level));
}

void MobileVillageSlot::addIconNearText(std::string_view iconName) { addImage(iconName, layouts[size_].icon); }

void MobileVillageSlot::addAvatar(std::string_view friendId) {
    const Layout& layout = layouts[size_];
    add(make<MobileFriendAvatar>(friendId, layout.avatarSide, layout.avatarSide), layout.avatar);
    addImage("choose_village_avatar_border", layout.avatarFrame);
}

void MobileVillageSlot::addCustomGraphicForAvatar(std::string_view graphicName) {
    customGraphic_ = make<GUIImage>();
    GUIAssets::drawImage(*customGraphic_, graphicName, true,
                         bind(customGraphic_, [card = WeakRef<MobileVillageSlot>(this)] {
                             if (const auto slot = card.lock()) slot->showCustomGraphic();
                         }));
}

void MobileVillageSlot::showCustomGraphic() {
    const Layout& layout = layouts[size_];
    add(customGraphic_, {layout.avatar.x, layout.avatar.y, layout.avatarSide / customGraphic_->originalImageWidth(),
                         layout.avatarSide / customGraphic_->originalImageHeight()});
    addImage("choose_village_avatar_border", layout.avatarFrame);
}

void MobileVillageSlot::addLockOverlay(std::string_view lockText) {
    addImage("paper_blend_ipad", layouts[size_].veil);
    addText("lock_card", layouts[size_].lockText, lockText);
}

void MobileVillageSlot::addRemovalButton() {
    const Layout& layout = layouts[size_];
    button_->setScaleX(layout.narrowButtonScale);
    button_->setX(button_->x() + layout.narrowButtonShift);
    addImage("icon_trash", layout.trash)->addListener("touchTap", bind(this, &MobileVillageSlot::removeTapped));
}

}  // namespace fern
