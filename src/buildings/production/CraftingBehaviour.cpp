/*
 * Runs a workshop through idle, working and ready to collect. A click opens the recipe window,
 * which calls startCrafting with the chosen id; that charges the player and triggers the machine.
 * Each state entered sets the building's look and sign, and onWorkDone triggers the machine again
 * once the product is collected. currentRecipe is shared by all these steps and has to be set
 * before work starts.
 */
#include "buildings/production/CraftingBehaviour.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/locks/UnlockManager.h"
#include "economy/Player.h"
#include "economy/ResourceUtil.h"
#include "gui/IndicatorIcon.h"
#include "gui/windows/MobilePopupManager.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "link/ClientToServer.h"
#include "publisher/OrboIntegration.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/GameState.h"

namespace fern {

namespace {

Value recipeOf(const RowId& id) { return G::cnt->getData(Tables::CRAFTING_RECIPE, id); }

}  // namespace

void CraftingBehaviour::init(Building& building) {
    // onCompletion calls this too, so a building that already has its machine must not be set up
    // again.
    if (machine) return;
    setUp(building, WorldObjectCommandEnum::COLLECT_CRAFTING);
    machine->changeState(IDLE);
}

void CraftingBehaviour::onCompletion(Building& building) {
    init(building);
    machine->changeState(IDLE);
}

void CraftingBehaviour::setState(const Value& state) {
    if (state["state_id"] == IDLE) machine->changeState(IDLE);
    if (state["state_id"] != WORKING) return;
    // The recipe comes first because it sets the duration that the resumed work is measured
    // against. A state other than idle or working leaves the machine as it is.
    chooseRecipe(recipeOf(state["data"]["id"]));
    resumeWork(state["data"]["start_time"]);
}

void CraftingBehaviour::destroy() {
    ProductionBehaviour::destroy();
    currentRecipe = {};
}

void CraftingBehaviour::onStateEntered() {
    Building& building = owner();
    if (isIn(IDLE)) {
        // Entering idle forgets the recipe, so whoever still needs it must read it before the
        // machine gets here.
        currentRecipe = {};
        building.playState(BuildingsStates::EMPTY);
        showSignAtHome(IndicatorIcon::SEND_TO_WORK);
    } else if (isIn(WORKING)) {
        building.playState(BuildingsStates::WORK);
        building.hudIndicator->hide();
    } else {
        building.playState(BuildingsStates::COMPLETED);
        building.hudIndicator->show(getRewardIndicator());
    }
}

std::string CraftingBehaviour::getRewardIndicator() const {
    const Value& icon = currentRecipe["indicator"];
    return icon.isMissing() ? ProductionBehaviour::getRewardIndicator() : icon.toText();
}

std::string CraftingBehaviour::getOrboSpeedUpId() const {
    // With no recipe chosen, the building's own id stands in.
    return currentRecipe.has("id") ? currentRecipe["id"].toText() : owner().id;
}

// --- Starting

void CraftingBehaviour::performBuildingAction() {
    if (isIn(IDLE) && !G::stateMgr->isInFriendMode()) showPopup();
}

void CraftingBehaviour::showPopup(std::string_view recipeId) {
    const Value craft = callbackValue<std::string>(bind(this, &CraftingBehaviour::startCrafting));
    G::popwMgr->addPopup(PopupEnum::CRAFTING_POPUP, {owner().id, craft, recipeId});
}

bool CraftingBehaviour::isRecipeAvailable(std::string_view recipeId) {
    return !G::unlockMgr->checkIfVisiblyLocked(recipeId);
}

std::optional<int> CraftingBehaviour::premiumPriceOf(const Value& recipe) {
    // The parameter is the part taken off, while the call wants the part left to pay: a discount
    // of 0.2 gives a share of 0.8.
    const double share = 1 - G::cnt->getParameter("craft_now_discount").toReal();
    return ResourceUtil::convertToPremiumWithDiscount(recipe["ingredients"], share);
}

void CraftingBehaviour::startCrafting(const std::string& recipeId) {
    // Asked again here because the window calls back later, when the workshop may no longer be
    // idle.
    if (!isIn(IDLE)) return;
    const Value recipe = recipeOf(recipeId);
    const std::optional<int> premium = premiumPriceOf(recipe);
    if (!recipe.has("id") || !premium || !G::player->hasEnough(GameEnum::PREMIUM, *premium)) return;

    // takeIngredients reads currentRecipe and the work needs its duration, so the recipe is chosen
    // before the payment and the trigger.
    chooseRecipe(recipe);
    G::c2s->craftItem(owner().getAnchor(), recipeId);
    takeIngredients(*premium);
    machine->trigger();
}

void CraftingBehaviour::chooseRecipe(const Value& recipe) {
    currentRecipe = recipe;
    setDuration(recipe["prepare_time"]);
}

// Premium is charged once, up front, and skipped in the loop because the sum already includes what
// the recipe asks of it. Other ingredients are taken only as far as the player has them: if 5 are
// needed and 3 are there, 3 go and the premium covers the other 2.
void CraftingBehaviour::takeIngredients(int premium) const {
    Player& player = *G::player;
    if (premium > 0)
        player.add(GameEnum::PREMIUM, -premium, "craft_item", "spent_crafting", currentRecipe["id"].text());
    for (const Value& ingredient : currentRecipe["ingredients"].items())
        if (const std::string_view id = ingredient[0].text(); id != GameEnum::PREMIUM)
            player.add(id, -std::min(ingredient[1].toInt(), player.getCharacteristic(id)), "craft_item",
                       "spent_crafting");
}

// --- Collecting

void CraftingBehaviour::onWorkDone() {
    if (!isIn(READY_TO_COLLECT)) return;
    if (!G::stateMgr->isInFriendMode()) {
        // The quest and the report read the recipe's id, so both come before the trigger that
        // moves the machine on. On a visit neither is made.
        G::questReqDispatcher->update(QuestRequirementType::CRAFT_ITEM, currentRecipe["id"].text());
        std::vector<Value> facts{owner().id, currentRecipe["id"], G::player->getCharacteristic("level")};
        facts.push_back(OrboIntegration::formatParam(facts));
        G::orboIntegration->report("ce_crafting", facts);
    }
    machine->trigger();
}

}  // namespace fern
