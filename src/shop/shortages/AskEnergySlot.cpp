/*
 * Offers energy from the stash on a card with two buttons in one place, of which refresh() shows
 * one: USE while the stash holds some, ASK otherwise. Using a piece credits the player, tells the
 * server and lowers the stashed count. The card does not watch the stash, so refresh() has to be
 * called when that changes.
 */
#include "shop/shortages/AskEnergySlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "economy/Stash.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "social/Facebook.h"

namespace fern {

namespace {

constexpr int useText = 94;
constexpr int askText = 172;

// Only the first kind counts.
Ref<StashedObject> stashedEnergy() {
    const Stash::Holdings& kinds = G::stash->getStashedObjectsListByType(Tables::STASH_ENERGY);
    return kinds.empty() ? nullptr : kinds.front();
}

}  // namespace

AskEnergySlot::AskEnergySlot(Point size)
    : EnergySlot("energy_from_stash", size),
      energyInfo_(G::cnt->getData(Tables::ENERGY, G::cnt->getParameter("energy_wall_post"))) {
    // Places are measured from the card's centre, so this lies 52 to the right of its upper left
    // corner and 86 below it.
    const Point tag{52 - size.x / 2, 86 - size.y / 2};
    addFace(energyInfo_["amount"].toInt(), false);
    addImage("count_tag", {tag.x, tag.y});
    countLabel_ =
        addText("sign_small", {tag.x - 30, tag.y - 16, 60, 30}, {}, {.vAlign = IText::MIDDLE, .multiline = false});
    useButton_ = addButton("USE", "button_mobile_green_ipad", buttonPlace_, G::cnt->getLockit(useText),
                           bind(this, &AskEnergySlot::use));
    askButton_ = addButton("ASK", "button_mobile_blue_ipad", buttonPlace_, G::cnt->getLockit(askText),
                           bind(this, &AskEnergySlot::ask));
    refresh();
}

AskEnergySlot::~AskEnergySlot() = default;

void AskEnergySlot::refresh() {
    const Ref<StashedObject> energy = stashedEnergy();
    useButton_->setVisible(bool(energy));
    askButton_->setVisible(!energy);
    countLabel_->setText("x" + std::to_string(energy ? energy->count : 0));
}

void AskEnergySlot::use() {
    const Ref<StashedObject> energy = stashedEnergy();
    // The stash may have been emptied since the button was last shown.
    if (!energy) return;

    const int amount = energyInfo_["amount"].toInt();
    G::player->add(GameEnum::ENERGY, amount, "gift");
    G::c2s->addEnergy(amount);
    G::c2s->removeStashedEnergy(energy->objectId);
    // The count is read before it is lowered: 1 means that the last piece is being used.
    if (energy->count == 1) G::popwMgr->removeCurrentPopup();
    energy->addToCount(-1, "buy_energy_shop");
}

void AskEnergySlot::ask() { G::facebook->askResource(energyInfo_["id"].toText(), "add_energy@"); }

}  // namespace fern
