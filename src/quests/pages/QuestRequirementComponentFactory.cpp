/*
 * Decides what the two buttons of a requirement do. For the first, a `Way` joins the button with
 * its requirement, the `types` table picks a look and a function for the requirement's type, and
 * that function appends actions, the preferred ones first. An info box is appended after them, so
 * it comes last in line. The second button skips the requirement for hearts or, failing that, for
 * a purchase. What these functions read of the village, the stash and the player's resources is
 * the state at the time of filling.
 */
#include "quests/pages/QuestRequirementComponentFactory.h"

#include <algorithm>

#include "buildings/Building.h"
#include "buildings/production/Couldron.h"
#include "buildings/production/MarketBuildingBehaviour.h"
#include "core/content/Content.h"
#include "core/content/KindNames.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "core/text/GameTextUtil.h"
#include "core/time/TimeManager.h"
#include "economy/packets/Packet.h"
#include "economy/Player.h"
#include "economy/ResourceUtil.h"
#include "economy/Stash.h"
#include "gui/PopupEnum.h"
#include "gui/windows/CallbackValue.h"
#include "quests/actions/AskAction.h"
#include "quests/actions/CameraMoveAction.h"
#include "quests/actions/CustomAction.h"
#include "quests/actions/InfoPopupAction.h"
#include "quests/actions/OpenPopupAction.h"
#include "quests/actions/OpenShopAction.h"
#include "quests/actions/OpenStashAction.h"
#include "quests/actions/OpenUrlAction.h"
#include "quests/actions/SkipHeartsAction.h"
#include "quests/actions/SkipPremiumAction.h"
#include "quests/actions/SpendResourcesAction.h"
#include "quests/requirements/QuestRequirementType.h"
#include "shop/CraftingUtil.h"
#include "shop/MobileShopPopup.h"
#include "social/Friends.h"
#include "social/VisitManager.h"
#include "world/camera/tips/CameraToCraftingBuilding.h"
#include "world/camera/tips/CameraToCrop.h"
#include "world/camera/tips/CameraToDistributionBuilding.h"
#include "world/camera/tips/CameraToEnemy.h"
#include "world/camera/tips/CameraToExpansion.h"
#include "world/camera/tips/CameraToFishingPond.h"
#include "world/camera/tips/CameraToGrowable.h"
#include "world/camera/tips/CameraToHeroBuilding.h"
#include "world/camera/tips/CameraToSquirrelBox.h"
#include "world/camera/tips/CameraToStonehenge.h"
#include "world/camera/tips/CameraToTree.h"
#include "world/camera/tips/CameraToUnfinishedBuilding.h"
#include "world/map/BuildingsUtil.h"
#include "world/map/MapBuilder.h"

namespace fern {

namespace {

constexpr int infoTitleText = 797;
constexpr int lookAroundText = 252;
constexpr int toShopText = 96;
constexpr int buildFirstText = 4080;
constexpr int useMagicText = 4667;
constexpr int craftText = 4666;

using Component = QuestRequirementComponent;
using Ids = CameraTip::Ids;
using States = CameraTip::States;
using Type = QuestRequirementType;
using enum QuestRequirementComponent::Style;

constexpr auto active = Component::FRIEND_BTN_ACTIVE;
constexpr auto disabled = Component::FRIEND_BTN_DISABLED;
constexpr auto removed = Component::FRIEND_BTN_REMOVED;

// The first button while it is being filled, and the info box that is its last resort.
struct Way {
    // A reference, so what is written through a copy of the `Way` still reaches the component.
    Component::Button& button;
    const Ref<CompletitionRequirement>& requirement;
    const std::string_view questId;
    // Both shorthands read `requirement`, which must stay declared above them, because members are
    // initialized in the order of declaration.
    const std::string& object = requirement->requirementObject;
    const std::string& parameter = requirement->parameter;

    int infoText = lookAroundText;
    std::vector<Value> infoParameters = {};
    std::vector<InfoPopupAction::Button> infoButtons = {};

    template<class Action, class... A>
    void add(A&&... arguments) {
        // The order of these calls is the order of preference, since a tap runs the first action
        // that is possible.
        button.actions.push_back(make<Action>(std::forward<A>(arguments)...));
    }
    template<class Tip>
    void camera(const Ids& ids = {}, const States& states = {}) {
        add<CameraMoveAction>(tipOf<Tip>, ids, states);
    }
    template<class Tip>
    void cameraToObject(const Ids& states) {
        camera<Tip>({object}, states);
    }
    void shop(std::string_view tab, std::string_view id = {}) { add<OpenShopAction>(tab, id); }
    // To one that was begun or put away.
    void reuse(std::string_view building) {
        camera<CameraToUnfinishedBuilding>({std::string(building)});
        add<OpenStashAction>(Tables::STASH_BUILDINGS, Ids{std::string(building)}, true);
    }
    void build(std::string_view building) {
        // Continuing a building that exists already comes before buying a new one in the shop.
        reuse(building);
        shop(MobileShopPopup::getBuildingShopTab(building), building);
    }
    void look(Component::Style style, Component::Access access) {
        button.style = style;
        button.atFriend = access;
    }
};

// --- What the content and the village say

Ids idsOf(const Value& list) {
    Ids ids;
    for (const Value& id : list.items()) ids.push_back(id.toText());
    return ids;
}

// Groups are looked up by the `name` column.
Ids groupToIds(std::string_view group) { return idsOf(G::cnt->getData(Tables::GROUPS, group, {}, "name")["members"]); }

// Accepts variants such as "group_friend" too. Without a group the list holds the object alone.
Ids wantedIds(const Way& way) { return way.parameter.starts_with("group") ? groupToIds(way.object) : Ids{way.object}; }

// Unlike `wantedIds`, this takes just the exact word "group" for a group.
Ids wantedInStash(const Way& way) { return way.parameter == "group" ? groupToIds(way.object) : Ids{way.object}; }

std::string_view idToStashTable(std::string_view id) {
    // The first kind whose table has the id decides the page. An id found in none of them counts
    // as a resource.
    for (const KindNames& kind : placeableKinds)
        if (G::cnt->hasRow(kind.table, id)) return kind.inventory;
    return Tables::STASH_RESOURCES;
}

bool stands(std::string_view buildingId) { return G::bldgsUtil->hasThisWorldObject(buildingId); }

bool ownsMarketLand() { return G::mapBuilder->hasThisExpansion(GameEnum::MARKET_EXPANSION_ID); }

bool isAnyFriendAvailable() {
    constexpr int day = 86'400;
    // A friend becomes available once more than a day has passed since the noted visit: one at
    // 1,000 counts again from 87,401. A friend without a noted visit is available at once.
    const auto isAvailable = [](const std::string& id) {
        const auto visit = G::visitMgr->friendsVisits.find(id);
        return visit == G::visitMgr->friendsVisits.end() || visit->second + day < G::timeMgr->getCurrentTime();
    };
    // The tutor is asked about separately, ahead of the neighbours.
    return isAvailable(std::string(Friends::TUTOR_ID)) ||
           std::ranges::any_of(Friends::getNeighboursBaseIds(Friends::allIdsFilter), isAvailable);
}

// Only the kinds that filter by state take notice of states.
void cameraByObjectType(Way& way, std::string_view objectType, const Value& ids, const States& states = {}) {
    static constexpr struct {
        std::string_view type, table;
        CameraTip::Kind kind;
    } kinds[] = {{"enemy", Tables::ENEMY, tipOf<CameraToEnemy>},
                 {"growable", Tables::GROWABLE, tipOf<CameraToGrowable>},
                 {"fruit_tree", Tables::FRUIT_TREE, tipOf<CameraToTree>},
                 {"cropfield", Tables::CROPS, tipOf<CameraToCrop>},
                 {"building", Tables::BUILDINGS, tipOf<CameraToDistributionBuilding>}};
    // Either the short name or the name of the table selects the camera. Other types fall through
    // to the general one for world objects, where the states are dropped.
    for (const auto& known : kinds)
        if (objectType == known.type || objectType == known.table)
            return way.add<CameraMoveAction>(known.kind, idsOf(ids), states);
    way.camera<CameraToWorldObject>(idsOf(ids));
}

// The states in which a work can be done, or will be soon.
States statesFor(std::string_view action) {
    // The action need not be the requirement's own type: `toCrop` passes `HARVEST_CROP` itself,
    // and `toMagic` passes the target action of a boost. An action not listed here gives no
    // states.
    if (action == Type::WATER_TREE) return Ids{"small_thirsty", "seedling"};
    if (action == Type::HARVEST_TREE) return Ids{"ready_to_crop"};
    if (action == Type::HARVEST_CROP) return Ids{"grown", "sprout", "seeds"};
    if (action == Type::CLEAN_TERRITORY) return Ids{"grown"};
    if (action == Type::WATER_GROWABLE) return Ids{"sprout"};
    return {};
}

// --- The ways

void toWorkshop(Way& way, std::string_view parameter, const std::string& recipe) {
    // The camera is tried first, whatever the parameter. "specific" then adds the building of the
    // recipe's workshop if it does not stand, and "any" adds one that could be built, if there is
    // one. Other parameters add nothing more.
    way.camera<CameraToCraftingBuilding>({recipe});
    if (parameter == "specific") {
        const std::string workshop = CraftingUtil::getRecipeCraftingBuilding(recipe);
        if (!stands(workshop)) way.build(workshop);
    } else if (parameter == "any") {
        const std::string workshop = CraftingUtil::getAnyCraftingBuildingToBuild();
        if (!workshop.empty()) way.build(workshop);
    }
    // Replaces the look from the table, because callers also come here for resources, placing and
    // magic, whose own lines say something else.
    way.look(BTN_CRAFT, disabled);
}

void toWorkshopOfItem(Way& way, std::string_view parameter, std::string_view item) {
    toWorkshop(way, parameter, CraftingUtil::getItemCraftingRecipe(item));
}

void toGrowable(Way& way) {
    // An empty group adds no camera, which leaves the info box as the single action.
    if (const Ids ids = wantedIds(way); !ids.empty())
        way.camera<CameraToGrowable>(ids, statesFor(way.requirement->type));
}

void toCrop(Way& way) {
    // A field that has the crop already goes before the shop, where it can be bought for planting.
    way.camera<CameraToCrop>({way.object}, statesFor(Type::HARVEST_CROP));
    way.shop(Tables::CROPS_SHOP, way.object);
}

void toYoungCrop(Way& way) { way.cameraToObject<CameraToCrop>({"seeds", "sprout"}); }

void toTree(Way& way) {
    // The states depend on the requirement: "ready_to_crop" for harvesting, "small_thirsty" and
    // "seedling" for watering.
    way.camera<CameraToTree>({way.object}, statesFor(way.requirement->type));
    way.shop(Tables::FRUIT_TREE_SHOP, way.object);
}

void toLand(Way& way) { way.camera<CameraToExpansion>({way.object}); }

void toEnemy(Way& way) { way.camera<CameraToEnemy>({way.object}); }

void toMarketLand(Way& way) { way.camera<CameraToExpansion>({std::string(GameEnum::MARKET_EXPANSION_ID)}); }

void toSite(Way& way) {
    // The market needs its own land, so as long as that is missing the way leads to the land and
    // not to the building.
    if (way.object == GameEnum::MARKET && !ownsMarketLand()) return toMarketLand(way);
    if (way.object != CameraTip::ANY) return way.build(way.object);
    // For any building at all there is no id to buy, so the shop opens on its tab alone.
    way.camera<CameraToUnfinishedBuilding>({way.object});
    way.shop(Tables::DISTRIBUTION_SHOP);
}

void toShop(Way& way, std::string_view tab) {
    // Of a group, the shop is opened at the first member.
    if (const Ids ids = wantedIds(way); !ids.empty()) way.shop(tab, ids.front());
}

void toPlacing(Way& way) {
    const Ids ids = wantedInStash(way);
    if (way.parameter == "any") return way.add<OpenStashAction>(Tables::STASH_DECORATIONS, ids);
    if (ids.empty()) return;
    // The first member decides the page for the whole group, so the members are expected to be of
    // one kind.
    const std::string_view page = idToStashTable(ids.front());
    const std::string craftable = CraftingUtil::getCraftableFromArray(ids);
    // The stash wins if it holds at least one of the ids, and also if none of them can be crafted.
    // Otherwise the way leads to the workshop for the craftable one.
    const bool isThere = std::ranges::any_of(ids, [&](const auto& id) { return G::stash->isInStash(page, id); });
    if (isThere || craftable.empty()) return way.add<OpenStashAction>(page, ids);
    // "specific" is passed in place of the requirement's parameter, as one item has been chosen by
    // now. With "group", `toWorkshop` would not offer to build a missing workshop.
    toWorkshopOfItem(way, "specific", craftable);
}

void toSelling(Way& way) {
    // There is no detour to crafting here, in contrast to `toPlacing`.
    if (const Ids ids = wantedInStash(way); !ids.empty())
        way.add<OpenStashAction>(idToStashTable(ids.front()), ids, true);
}

void toRestocking(Way& way) {
    way.cameraToObject<CameraToDistributionBuilding>({"idle"});
    if (way.parameter != "specific" || stands(way.object)) return;
    // `reuse` is called and not `build`, so the tap does not go straight to the shop: the info box
    // says what is missing, and its button opens the shop.
    way.reuse(way.object);
    // Overrides the text that `infoTexts` gave for "specific", which was set before this function
    // ran.
    way.infoText = buildFirstText;
    way.infoButtons.push_back(
        {"ok", "button_mobile_green_ipad", G::cnt->getLockit(toShopText),
         unowned([id = way.object] { OpenShopAction::openShop(MobileShopPopup::getBuildingShopTab(id), id); })});
}

void toCollecting(Way& way) {
    // Collecting from a building that is ready is tried first. Just for a specific one that does
    // not stand are the steps to build it added.
    way.cameraToObject<CameraToDistributionBuilding>({"ready_to_collect"});
    if (way.parameter != "specific") return;
    if (!stands(way.object)) way.build(way.object);
    // The name goes to the info text as its parameter.
    way.infoParameters = {GameTextUtil::getName(Tables::BUILDINGS, way.object)};
}

void toCauldron(Way& way) {
    // The popup is offered if the cauldron stands and is idle. In other states the camera goes to
    // the building instead.
    if (stands(GameEnum::CAULDRON) && G::cauldron && G::cauldron->isIn(CraftingBehaviour::IDLE)) {
        // Hands the popup the cauldron's `startCrafting` as a value, along with the wanted object.
        const Value craft = callbackValue<std::string>(bind(G::cauldron, &Couldron::startCrafting));
        way.add<OpenPopupAction>(PopupEnum::MAGIC_CAULDRON_POPUP, std::vector<Value>{craft, way.object});
    } else {
        way.camera<CameraToBuilding>({std::string(GameEnum::CAULDRON)});
    }
    // Added in both cases, behind the popup or the camera, so it serves mainly when there is no
    // cauldron yet.
    way.build(GameEnum::CAULDRON);
}

void toPotion(Way& way) {
    // A potion in the stash can be used from there. Without one the way is that of brewing it.
    if (!G::stash->isInStash(Tables::STASH_POTIONS, way.object)) return toCauldron(way);
    way.add<OpenStashAction>(Tables::STASH_POTIONS, Ids{way.object});
}

void toMarket(Way& way) {
    // Either cast may give null, when no market stands or it has another behaviour, and the test
    // below allows for that.
    const auto building = refCast<Building>(G::bldgsUtil->getBuilding(GameEnum::MARKET, false));
    const auto market = building ? refCast<MarketBuildingBehaviour>(building->buildingBehaviour) : nullptr;
    // The popup needs a market that takes input and has no rewards waiting. Otherwise the camera
    // goes to the market if its land is owned, and else to the land.
    if (market && market->mouseActionsEnabled() && !market->hasRewardsToCollect())
        way.add<OpenPopupAction>(PopupEnum::MARKET_POPUP, std::vector<Value>{way.object});
    else if (ownsMarketLand())
        way.camera<CameraToBuilding>({std::string(GameEnum::MARKET)});
    else
        toMarketLand(way);
}

void toHero(Way& way) {
    // Camera first, even for a specific hero. The hut is added behind it if it does not stand.
    way.cameraToObject<CameraToHeroBuilding>({"idle", "ready_to_collect"});
    if (way.parameter != "specific_work" && way.parameter != "specific_hero") return;
    // Both parameters pass through `heroOf`, so the hut and the name in the info text belong to
    // the same hero.
    const std::string hero = CameraToHeroBuilding::heroOf(way.object), hut = BuildingsUtil::hutOfHero(hero);
    if (!stands(hut)) way.build(hut);
    way.infoParameters = {GameTextUtil::getName(Tables::HERO, hero)};
}

void toCraftingOrAsking(Way& way, bool hasOtherWay = false) {
    // Crafting goes before asking. If neither is possible the look is left alone, and since the
    // tables give resources no style, the button stays absent unless the caller sets one.
    if (CraftingUtil::isCraftable(way.object)) return toWorkshopOfItem(way, way.parameter, way.object);
    if (!ResourceUtil::canAskForResource(way.object)) return;
    way.add<AskAction>(way.object, hasOtherWay);
    way.look(BTN_ASK, active);
}

void toResource(Way& way) {
    const Value searchIn = ResourceUtil::searchIn(way.object);
    // The actions for crafting or asking go in first, ahead of the camera, and `AskAction` is told
    // whether a camera will follow.
    toCraftingOrAsking(way, searchIn.size() > 0);
    if (searchIn.size() == 0) return;
    cameraByObjectType(way, searchIn[0].text(), searchIn[1]);
    // Set last, so it replaces the look for crafting or asking whenever there is somewhere to
    // search.
    way.look(BTN_SHOW_ME, removed);
}

void toPaying(Way& way) {
    // Until the requirement is complete the button helps to get the resource. After that it spends
    // it.
    if (!way.requirement->isCompleted()) return toCraftingOrAsking(way);
    way.add<SpendResourcesAction>(way.requirement, way.questId);
    way.look(BTN_SPEND, active);
}

// Of several rows the first that the player can pay, else the first.
Value chooseMagic(const Way& way, std::string_view table) {
    // A specific row is returned whether or not the player can pay for it.
    if (way.parameter == "specific") return G::cnt->getData(table, way.object);
    const Ids members = wantedIds(way);
    const Value rows = G::cnt->getTable(table);
    Value first;
    for (const Value& row : rows.items()) {
        // The members filter the rows just for "group". With "any" each row of the table is
        // considered.
        if (way.parameter == "group" && std::ranges::find(members, row["id"].text()) == members.end()) continue;
        if (G::player->hasEnoughResources(row["resource_cost"])) return row;
        // Remembered as the fallback for when no row can be paid. With no matching row at all the
        // result is nothing.
        if (first.isNothing()) first = row;
    }
    return first;
}

void toMagic(Way& way) {
    // The lines of the table give magic no style, so leaving here means that there is no first
    // button.
    if (way.parameter != "specific" && way.parameter != "group" && way.parameter != "any") return;
    way.infoText = useMagicText;
    way.look(BTN_SHOW_ME, active);
    const bool isBoost = way.requirement->type == Type::USE_BOOST;
    const Value row = chooseMagic(way, isBoost ? Tables::BOOST : Tables::STATE_CHANGE);
    // The look is set by now, so a missing row still leaves a button, with the info box behind it.
    if (row.isNothing()) return;

    for (const Value& cost : row["resource_cost"].items()) {
        const std::string_view id = cost[0].text();
        // Skips costs that are covered and those that cannot be crafted. The first that is both
        // short and craftable sends the player to its workshop. If a short one cannot be crafted,
        // the way still goes on to the target.
        if (G::player->hasEnough(id, cost[1].toInt()) || !CraftingUtil::isCraftable(id)) continue;
        way.infoText = craftText;
        return toWorkshopOfItem(way, "specific", id);
    }
    // A boost names the work it helps with, from which the states follow, whereas a state change
    // lists its initial states itself.
    const States states = isBoost ? statesFor(row["target_action"].text()) : idsOf(row["initial_states"]);
    cameraByObjectType(way, row["target_type"].text(), row["target_ids"], states);
}

void toFriends(Way& way) {
    // With nobody to visit, the info box is what remains.
    if (isAnyFriendAvailable()) way.add<OpenPopupAction>(PopupEnum::FRIENDS_LIST_POPUP);
}

void toDoghouse(Way& way) {
    // An existing doghouse comes first, then the steps to build one.
    way.camera<CameraToWorldObject>({std::string(GameEnum::DOGHOUSE)});
    way.build(GameEnum::DOGHOUSE);
}

void toStoneCircle(Way& way) {
    way.camera<CameraToStonehenge>();
    way.add<OpenStashAction>(Tables::STASH_BUILDINGS, Ids{"stonehenge"}, true);
}

// --- Which way for which requirement. A way may still change the look and the info that its line gives.

struct Case {
    std::string_view name;
    std::optional<Component::Style> style;
    Component::Access atFriend;
    // A plain function pointer, so the lambdas in the tables cannot capture and get what they need
    // from the `Way`.
    void (*lead)(Way&);
    int infoText = lookAroundText;
};

template<std::size_t Count>
void follow(Way& way, const Case (&cases)[Count], std::string_view name) {
    // Serves both tables: the line for `SPECIAL_ACTION` calls this again with the object as the
    // name, and the line found then replaces the look of the first. A name that is not found
    // changes nothing.
    const Case* found = std::ranges::find(cases, name, &Case::name);
    if (found == std::end(cases)) return;
    way.button.style = found->style;
    way.button.atFriend = found->atFriend;
    // The default must not overwrite a text chosen from `infoTexts`: restocking with "any" has
    // 4079 by now, and its line gives the default 252, so 4079 stays.
    if (found->infoText != lookAroundText) way.infoText = found->infoText;
    // Comes last, so that the function can replace the look and the text set above.
    found->lead(way);
}

// clang-format off
constexpr Case specialActions[] = {
    {"gain_happiness",    BTN_SHOW_ME, removed, [](Way& way) { way.shop(Tables::DECORATION_SHOP); }},
    {"visit_friend",      BTN_SHOW_ME, active,  toFriends, 4094},
    {"wake_up_dog",       BTN_SHOW_ME, removed, toDoghouse},
    {"open_dogs_cage",    BTN_SHOW_ME, removed, [](Way& way) { way.camera<CameraToWorldObject>({"inactive_dog"}); }},
    {"open_squirrel_box", BTN_SHOW_ME, removed, [](Way& way) { way.camera<CameraToSquirrelBox>(); }, 4093},
    {"search_mound",      BTN_SHOW_ME, removed, [](Way& way) { way.camera<CameraToWorldObject>({"mound"}); }, 4092},
    {"draw_gacha",        BTN_SHOW_ME, removed, toStoneCircle},
};

// A type that is not here has no first button.
constexpr Case types[] = {
    {Type::CLEAN_TERRITORY,           BTN_SHOW_ME,  active,   toGrowable},
    {Type::WATER_GROWABLE,            BTN_SHOW_ME,  disabled, toGrowable},
    {Type::BUILD_BUILDING,            BTN_SHOW_ME,  removed,  toSite},
    {Type::FINISH_BUILDING,           BTN_SHOW_ME,  removed,  toSite},
    {Type::PLANT_CROP,                BTN_SHOP,     disabled, [](Way& way) { toShop(way, Tables::CROPS_SHOP); }},
    {Type::PLANT_TREE,                BTN_SHOP,     disabled, [](Way& way) { toShop(way, Tables::FRUIT_TREE_SHOP); }},
    {Type::BUY_DECORATION,            BTN_SHOP,     disabled, [](Way& way) { toShop(way, Tables::DECORATION_SHOP); }},
    {Type::BUY_PACKAGE,               BTN_SHOP,     disabled, [](Way& way) { toShop(way, Tables::RESOURCE_SHOP); }},
    {Type::HARVEST_CROP,              BTN_SHOW_ME,  active,   toCrop},
    {Type::HARVEST_TREE,              BTN_SHOW_ME,  active,   toTree},
    {Type::WATER_TREE,                BTN_SHOW_ME,  active,   toTree},
    {Type::PLACE_FROM_STASH,          BTN_STASH,    disabled, toPlacing, craftText},
    {Type::SELL_FROM_STASH,           BTN_SELL,     disabled, toSelling, 4665},
    {Type::RESTOCK_DISTRIBUTION,      BTN_SHOW_ME,  removed,  toRestocking},
    {Type::COLLECT_FROM_DISTRIBUTION, BTN_SHOW_ME,  active,   toCollecting},
    {Type::USE_POTION,                BTN_SHOW_ME,  disabled, toPotion},
    {Type::PREPARE_RECIPE,            BTN_SHOW_ME,  disabled, toCauldron},
    {Type::COMPLETE_COLLECTION,       BTN_SHOW_ME,  disabled, toMarket},
    {Type::DEFEAT_ENEMY,              BTN_SHOW_ME,  removed,  toEnemy},
    {Type::SEND_HERO_TO_WORK,         BTN_SHOW_ME,  removed,  toHero},
    {Type::DEFEAT_FORMATION,          BTN_SHOW_ME,  removed,  toLand, 4085},
    {Type::UNLOCK_EXPANSION,          BTN_SHOW_ME,  removed,  toLand, 4085},
    {Type::GET_RESOURCE,              {},           active,   toResource},
    {Type::SPEND_RESOURCE,            {},           active,   toPaying},
    {Type::SPECIAL_ACTION,            BTN_SHOW_ME,  removed,  [](Way& way) { follow(way, specialActions, way.object); }},
    {Type::WAND_CROP,                 BTN_SHOW_ME,  removed,  toYoungCrop},
    {Type::FERTILIZE_CROP,            BTN_SHOW_ME,  active,   toYoungCrop, 4097},
    {Type::REVIVE_CROP,               BTN_SHOW_ME,  active,
     [](Way& way) { way.cameraToObject<CameraToCrop>({"withered"}); }, 4096},
    {Type::BOOST_BUILDING,            BTN_SHOW_ME,  active,
     [](Way& way) { way.cameraToObject<CameraToDistributionBuilding>({"working", "ready_to_collect"}); }, 4095},
    {Type::OPEN_URL,                  BTN_OPEN_URL, active,   [](Way& way) { way.add<OpenUrlAction>(way.object); }},
    {Type::CUSTOM_ACTION,             BTN_SHOW_ME,  active,   [](Way& way) { way.add<CustomAction>(way.object); }},
    {Type::CRAFT_ITEM,                BTN_CRAFT,    disabled,
     [](Way& way) { toWorkshop(way, way.parameter, way.object); }, craftText},
    {Type::CATCH_FISH,                BTN_SHOW_ME,  disabled, [](Way& way) { way.camera<CameraToFishingPond>(); }, 4694},
    {Type::USE_BOOST,                 {},           active,   toMagic},
    {Type::USE_STATE_CHANGE,          {},           active,   toMagic},
};

// The info box of these types depends on the parameter.
const struct {
    // A type may have several rows, but their parameters do not overlap, so at most one row fits.
    // Without a fit the text is left to the line in `types`.
    std::string_view type;
    std::vector<std::string_view> parameters;
    int text;
} infoTexts[] = {
    {Type::CLEAN_TERRITORY,           {"any", "group", "specific"},                      4074},
    {Type::CLEAN_TERRITORY,           {"any_friend", "specific_friend", "group_friend"}, 4075},
    {Type::RESTOCK_DISTRIBUTION,      {"any"},                                           4079},
    {Type::RESTOCK_DISTRIBUTION,      {"specific"},                                      4081},
    {Type::COLLECT_FROM_DISTRIBUTION, {"any"},                                           4082},
    {Type::COLLECT_FROM_DISTRIBUTION, {"specific"},                                      4083},
    {Type::COLLECT_FROM_DISTRIBUTION, {"any_friend", "specific_friend"},                 4084},
    {Type::DEFEAT_ENEMY,              {"any"},                                           4087},
    {Type::DEFEAT_ENEMY,              {"specific"},                                      4088},
    {Type::DEFEAT_ENEMY,              {"any_friend", "specific_friend"},                 4089},
    {Type::SEND_HERO_TO_WORK,         {"any_hero"},                                      4090},
    {Type::SEND_HERO_TO_WORK,         {"specific_work", "specific_hero"},                4091},
};
// clang-format on

void fillFirstButton(Way way) {
    // This must run before `follow`, whose functions may put a better text in place of the one
    // found here.
    for (const auto& info : infoTexts)
        if (info.type == way.requirement->type && std::ranges::count(info.parameters, way.parameter) > 0)
            way.infoText = info.text;
    follow(way, types, way.requirement->type);
    // Built after `follow`, because the text, parameters and buttons are final just then. It is
    // added for types without a line too, but those have no style and hence no button.
    way.add<InfoPopupAction>(infoTitleText, way.infoText, way.infoParameters, way.infoButtons);
    // Covers parameters such as "any_friend" and "group_friend", whose work has to be done in
    // another village.
    way.button.friendOnly = way.parameter.ends_with("_friend");
}

void fillSkipButton(Component::Button& button, const Ref<CompletitionRequirement>& requirement,
                    std::string_view questId) {
    // Hearts take precedence, and the purchase is looked at just when they are not accepted. If
    // neither is possible the style stays empty and there is no second button.
    if (requirement->canSkip4Hearts()) {
        const auto skip = make<SkipHeartsAction>(requirement, questId);
        button.actions = {skip};
        button.style = BTN_SKIP_HEARTS;
        button.price = skip->price();
    } else if (const auto purchase = make<SkipPremiumAction>(requirement); purchase->isPossible()) {
        button.actions = {purchase};
        button.style = BTN_SKIP_PREMIUM;
        // The price comes from the packet, and `labelOf` evaluates it anew for each label.
        button.price = priceTag(requirement->skipPacket());
    }
    if (requirement->isCountedAtHome()) button.atFriend = disabled;  // nobody pays for what may be done already
}

}  // namespace

Ref<QuestRequirementComponent>
QuestRequirementComponentFactory::getQuestRequirementComponent(std::string_view questId,
                                                               const Ref<CompletitionRequirement>& requirement) {
    const auto component = make<Component>(requirement->type);
    // The braces make a temporary `Way` for the first button. It is gone after the call, while the
    // actions stay in the component.
    fillFirstButton({component->first, requirement, questId});
    fillSkipButton(component->second, requirement, questId);
    return component;
}

}  // namespace fern
