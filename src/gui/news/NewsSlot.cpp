/*
 * Builds a board from its row of data in setupGraphics and lets go of it in destroySlot. Taps on
 * its button go out through buttonPressed to whoever listens. The player's choice lives in
 * visibilityToggle_, apart from the tick that shows it, so it outlasts the graphics.
 */
#include "gui/news/NewsSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/news/NewsPopup.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"

namespace fern {

namespace {
constexpr int notAgainText = 3855;
}

NewsSlot::NewsSlot(Value row) : data(std::move(row)) {}
NewsSlot::~NewsSlot() = default;

void NewsSlot::setupGraphics() {
    // Types other than these two get a box to tick. It makes the board 58 units taller and moves
    // the button down by as much, which keeps the button 60 above the lower edge: 266 - 206 or 324
    // - 264.
    const bool hasBox = data["type"] != NewsPopup::NEWS && data["type"] != NewsPopup::DAILY_EVENT;

    addStretched(*this, "wood_board_ipad", {-310, -232, 620, hasBox ? 556.0 : 498.0});
    add(GUIAssets::getImage(data["back_img"].toText(), "news/"), {-278, -202});
    addTexts();
    if (hasBox) addBox();
    addButton("open_shop", "button_mobile_green_ipad", {0, hasBox ? 264 : 206, 0.8},
              G::cnt->getLockit(data["button_text_id"]), bind(this, [this] { buttonPressed.dispatch(); }));
}

void NewsSlot::addTexts() {
    const Value& layout = data["layout_id"];
    // The text runs from -278 to 22 for "left", from -278 to 278 for "center", and from -22 to 278
    // for any other layout.
    const int left = layout == "left" || layout == "center" ? -278 : -22;
    const int width = layout == "center" ? 556 : 300;
    addText(data["title_style"].text(), {-240, -115 + data["title_correction"].toInt(), 480, 55},
            G::cnt->getLockit(data["title_text_id"]), {.vAlign = IText::MIDDLE});
    addText(data["description_style"].text(), {left, 96 + data["description_correction"].toInt(), width, 70},
            G::cnt->getLockit(data["description_text_id"]), {.vAlign = IText::MIDDLE});
}

void NewsSlot::addBox() {
    const Ref<GUIImage> box = addImage("paper_emboss_ipad", {-130, 196, 0.35});
    box->containerId = "not_again";
    box->addListener("touchTap", bind(this, &NewsSlot::toggleVisibility));
    tick_ = addImage("thick_green_ipad", {-126, 191, 0.78});
    // A tap on the tick has to reach the box under it, which has the listener.
    tick_->setMouseEnabled(false);
    // Graphics that are built anew show the choice made before.
    tick_->setVisible(visibilityToggle_);
    addText("hint_1", {-92, 180, 307, 32}, G::cnt->getLockit(notAgainText),
            {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
}

void NewsSlot::toggleVisibility() {
    visibilityToggle_ = !visibilityToggle_;
    tick_->setVisible(visibilityToggle_);
}

void NewsSlot::destroySlot() {
    GridSlot::destroySlot();
    tick_ = nullptr;
}

}  // namespace fern
