/*
 * Leads the player to a source of a missing resource, trying the ways from the most direct to the
 * vaguest. getMoreResource picks the first that applies: the bank, crafting, a pack in the special
 * tab, or a decoration that drops the resource. The first three hand over to another window or
 * action and return; the last one also removes the window that asked. Crafting and decorations use
 * quest actions, listed with the preferred one first and a fallback after it.
 */
#include "shop/OutOfResourceUtil.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "economy/RewardUtil.h"
#include "gui/windows/MobilePopupManager.h"
#include "quests/actions/CameraMoveAction.h"
#include "quests/actions/InfoPopupAction.h"
#include "quests/actions/OpenShopAction.h"
#include "shop/CraftingUtil.h"
#include "shop/MobileShopPopup.h"
#include "world/camera/tips/CameraToCraftingBuilding.h"
#include "world/map/BuildingsUtil.h"

namespace fern {

namespace {

constexpr int lookAroundText = 252;
constexpr int hintTitleText = 797;
constexpr int craftItText = 4666;

// The first product of the special tab that holds the resource, or an empty text.
std::string findPack(std::string_view id) {
    const Value rows = G::cnt->getTable(Tables::SPECIAL_SHOP);
    for (const Value& row : rows.items()) {
        // Rows at position 0 or below are not on sale, so they cannot help the player.
        if (row["shop_position"].toReal() <= 0) continue;
        const std::string_view table = row["table"].text();
        // An energy row is matched by its table alone. For other rows the product is looked up in
        // its own table and its resource_id is compared.
        if (table == Tables::ENERGY ? id == GameEnum::ENERGY : G::cnt->getData(table, row["id"])["resource_id"] == id)
            return row["id"].toText();
    }
    return {};
}

void showPack(std::string_view pack) {
    // If an open shop could be switched to the pack, no new window is needed. Otherwise locate
    // supplies the tab and position that the shop's create reads as its second and third
    // arguments.
    if (G::popwMgr->switchShopTab(Tables::SPECIAL_SHOP, pack)) return;
    const auto shelf = MobileShopPopup::locate(Tables::SPECIAL_SHOP, pack);
    G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::SHOP_POPUP, {"add_resources", shelf.tab, shelf.position});
}

void showDroppingDecoration(std::string_view id) {
    CameraTip::Ids ids;
    const Value rows = G::cnt->getTable(Tables::DECORATIONS);
    for (const Value& row : rows.items())
        if (row["behaviour"][0] == "drop" && RewardUtil::hasReward(row["behaviour"][1], id))
            ids.push_back(row["id"].toText());
    // With no such decoration there is neither a camera move nor a hint.
    if (ids.empty()) return;
    QuestRequirementAction::runFirstPossible({make<CameraMoveAction>(tipOf<CameraToWorldObject>, ids),
                                              make<InfoPopupAction>(hintTitleText, lookAroundText)});
}

}  // namespace

// The order matters: a resource that can be crafted and also bought as a pack leads to the
// workshop, not to the shop.
void OutOfResourceUtil::getMoreResource(std::string_view resourceName) {
    if (isInBank(resourceName)) return G::popwMgr->removeCurrentPopupAndShowNew(PopupEnum::PREMIUM_SHOP);
    if (CraftingUtil::isCraftable(resourceName)) return craftItem(resourceName);
    if (const std::string pack = findPack(resourceName); !pack.empty()) return showPack(pack);

    // The one that asked: by then the hint may be the current window.
    const Ref<MobilePopupWindow> asking = G::popwMgr->currentPopup();
    showDroppingDecoration(resourceName);
    if (asking) asking->remove();
}

bool OutOfResourceUtil::isInBank(std::string_view id) {
    return id == GameEnum::GOLD || id == GameEnum::PREMIUM || id == GameEnum::HEART;
}

// Says nothing of crafting or decorations, so a resource can fail here and still have a way in
// getMoreResource.
bool OutOfResourceUtil::isInShop(std::string_view id) { return isInBank(id) || !findPack(id).empty(); }

void OutOfResourceUtil::craftItem(std::string_view id) {
    const std::string recipe = CraftingUtil::getItemCraftingRecipe(id);
    const std::string building = CraftingUtil::getRecipeCraftingBuilding(recipe);
    Ref<QuestRequirementAction> otherwise;
    // The fallback depends on whether the workshop stands: if so, a text tells the player to craft
    // the item, else the shop opens at the building.
    if (G::bldgsUtil->hasThisWorldObject(building, false))
        otherwise = make<InfoPopupAction>(hintTitleText, craftItText);
    else
        otherwise = make<OpenShopAction>(MobileShopPopup::locate(Tables::DISTRIBUTION_SHOP, building).tab, building);
    QuestRequirementAction::runFirstPossible(
        {make<CameraMoveAction>(tipOf<CameraToCraftingBuilding>, CameraTip::Ids{recipe}), otherwise});
}

}  // namespace fern
