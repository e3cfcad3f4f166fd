/*
 * Builds a board with an icon, captions and one number, the experience missing until the next
 * level. The constructor leaves that number blank, and update() fills it from the player's
 * characteristics.
 */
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
    const TextOptions line{.vAlign = IText::MIDDLE, .multiline = false};
    content_->addText("upperbar_number", {-92, -25, 40, 30}, "+1", line);
    addCaption(titleText, {-40, -42, 140, 26});
    amount_ = content_->addText("upperbar_number_2", {-40, -16, 140, 30}, {}, line);
    addCaption(descriptionText, {-102, 18, 204, 26});
}

MobileXpProgress::~MobileXpProgress() = default;

void MobileXpProgress::update() {
    // At 1250 of 2000 the board says 750; once the total passes the threshold it says 0.
    const int needed = G::player->getCharacteristic("xp_for_next_level") - G::player->getCharacteristic("xp");
    amount_->setText(std::to_string(std::max(0, needed)));
}

}  // namespace fern
