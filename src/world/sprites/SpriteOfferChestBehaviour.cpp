/*
 * Guards a chest behind a limit on offers and a price in keys. A tap checks the limit and opens a
 * window with two callbacks: one pays and opens the chest, the other leads the camera to where
 * keys are found. Opening ends in the inherited pop action, which tells the server and removes the
 * sprite.
 */
#include "world/sprites/SpriteOfferChestBehaviour.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/Player.h"
#include "gui/PopupEnum.h"
#include "gui/widgets/GUIFloatingText.h"
#include "gui/windows/CallbackValue.h"
#include "gui/windows/MobilePopupManager.h"
#include "media/SoundEffectManager.h"
#include "publisher/offers/SpecialOffersManager.h"
#include "publisher/OrboIntegration.h"
#include "world/camera/tips/CameraToExpansion.h"
#include "world/camera/tips/CameraToMarket.h"

namespace fern {

namespace {

constexpr int tooManyOffersText = 6041;
constexpr int useKeyTitleText = 6044;
constexpr int useKeyText = 6045;

// Keys are traded at the market, which may still lie under the fog.
void showWhereKeysAre() {
    // If the tip to the market cannot be played, the camera goes to an expansion instead.
    const auto market = make<CameraToMarket>(CameraTip::Ids{"roman_collection"});
    if (market->isFeasable()) return market->play();
    make<CameraToExpansion>(CameraTip::Ids{"exp_18"})->play();
}

}  // namespace

void SpriteOfferChestBehaviour::performAction() {
    if (isOpen_) return;
    const int limit = G::cnt->getData(Tables::SPECIAL_OFFERS_CATEGORIES, "default")["limit"].toInt();
    // Reaching the limit is enough to refuse: with a limit of 3 and 3 active offers the player
    // gets the floating text, with 2 the window.
    if (std::ssize(G::offersMgr->getAllActiveOffersFromCategory("default")) >= limit) {
        GUIFloatingText::show(G::cnt->getLockit(tooManyOffersText), sprite_.lock()->getPosition(),
                              {.parameters = {limit}});
        return;
    }
    const std::string key = G::cnt->getParameter("chest_unlock_resource_name").toText();
    const int amount = G::cnt->getParameter("chest_unlock_resource_amount").toInt();
    // The key and the amount are bound now, so the price charged is the one the window shows.
    const Value use = callbackValue(bind(this, &SpriteOfferChestBehaviour::open, key, amount));
    const Value showMe = callbackValue(unowned(&showWhereKeysAre));
    G::popwMgr->addPopup(PopupEnum::USE_KEY_POPUP, {use, showMe, useKeyTitleText, useKeyText, amount, key});
}

void SpriteOfferChestBehaviour::open(const std::string& key, int amount) {
    // The flag is set here and not at the tap, so a declined window leaves the chest usable. If
    // more than one window was opened, only the first consent pays.
    if (std::exchange(isOpen_, true)) return;
    // Spending is a negative addition: an amount of 2 is booked as -2.
    G::player->add(key, -amount, "chest_open");
    G::sndEffectMgr->playEffect("hero_joy");
    G::orboIntegration->report("ce_chest_opened");
    SpritePopBehaviour::performAction();
}

}  // namespace fern
