#include "hud/top/MobileXpProgress.h"

#include "core/G.h"
#include "economy/Player.h"
#include "gui/widgets/Widgets.h"

namespace fern {

namespace {
constexpr int titleText = 1893;
constexpr int descriptionText = 4557;
}  // namespace

MobileXpProgress::MobileXpProgress() {
    content_->addImage("upper_bar_xp", {-72, -12});
    content_->addText("upperbar_number", {-92, -25, 40, 30}, "+1", {.vAlign = IText::MIDDLE, .multiline = false});
    amount_ = addFigure(titleText, descriptionText);
}

MobileXpProgress::~MobileXpProgress() = default;

void MobileXpProgress::update() {
    const int needed = G::player->getCharacteristic("xp_for_next_level") - G::player->getCharacteristic("xp");
    amount_->setText(std::to_string(std::max(0, needed)));
}

}  // namespace fern
