/*
 * Shows the player's level, a bar, and the experience gained since that level began. Each update
 * reads the characteristics afresh and then updates the board passed in at construction, so that
 * both follow the same numbers.
 */
#include "hud/top/MobileXpElementHud.h"

#include "core/G.h"
#include "economy/Player.h"
#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/Widgets.h"
#include "hud/top/CounterSlot.h"
#include "hud/top/MobileProgressBoard.h"

namespace fern {

MobileXpElementHud::MobileXpElementHud(const Ref<MobileProgressBoard>& board, const lumencore::Listener& onTap)
    : board_(board) {
    bar_ = addBar("progressbar_xp", 120);
    bar_->setX(-4);
    bar_->addListener("touchTap", onTap);
    addImage("upper_bar_xp", {-58, -2})->addListener("touchTap", onTap);
    level_ = CounterSlot::addAmount(*labels, -75, -41);
    amount_ = CounterSlot::addAmount(*labels, -30, 52);
}

MobileXpElementHud::~MobileXpElementHud() = default;

void MobileXpElementHud::update() {
    const int xp = G::player->getCharacteristic("xp");
    const int levelBegins = G::player->getCharacteristic("current_level_xp_needed");
    bar_->setMin(levelBegins);
    bar_->setMax(G::player->getCharacteristic("xp_for_next_level"));
    bar_->setValue(xp);
    level_->setText(G::player->getCharacteristicString("level"));
    // With 1250 experience in a level that begins at 1000 this reads 250; a total below the start
    // reads 0.
    amount_->setText(std::to_string(std::max(0, xp - levelBegins)));
    board_->update();
}

}  // namespace fern
