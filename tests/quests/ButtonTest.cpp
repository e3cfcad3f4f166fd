/*
 * Checks which two buttons the component factory makes for a quest requirement and what a tap on
 * them sets going. Each test turns a content row into a requirement with buttonsOf, then reads the
 * outcome from outside: windows asked for, requests sent, resources gained or lost, or the web
 * address last opened. The fixture keeps only the latest requirement and tap works with that one,
 * so buttons are to be tapped before buttonsOf is called for another row.
 */
#include <gtest/gtest.h>

#include "core/content/Content.h"
#include "core/time/TimeManager.h"
#include "economy/Player.h"
#include "platform/device/Device.h"
#include "quests/actions/AskAction.h"
#include "quests/actions/CameraMoveAction.h"
#include "quests/pages/QuestRequirementComponentFactory.h"
#include "quests/QuestManager.h"
#include "quests/requirements/CompletitionRequirement.h"
#include "social/Facebook.h"
#include "social/Friends.h"
#include "tests/support/AskedWindows.h"
#include "tests/support/TestVillage.h"

using namespace fern;

namespace {

using Component = QuestRequirementComponent;

// The expected windows follow from the ids that link these records. The boost ramp costs plank,
// the recipe saw makes plank, the sawmill holds saw and stands first in c_energy_shop. Likewise
// the work weeding leads through gardener to the hut in c_heroes_shop. The group nobody has no
// members and so nothing to point at.
constexpr const char* content = R"({
    "c_parameters": [{"id": "quest_finish_delay", "value": 3}],
    "c_resources": [{"id": "heart", "type": "basic"}, {"id": "premium", "type": "basic"}, {"id": "wood", "type": "basic"},
                    {"id": "plank", "type": "inventory"},
                    {"id": "resin", "type": "inventory", "can_be_asked": true, "search_in": ["growable", ["pine"]]},
                    {"id": "egg", "type": "inventory", "code": "egg", "alternative_cost": true, "can_be_asked": true}],
    "c_purchase_packets": [{"code": "skip", "cost": [["premium", 2]]},
                           {"code": "egg", "cost": [["premium", 1]], "alternative_cost": [["heart", 3]]}],
    "c_shop_tables": [{"id": "c_crops_shop"}, {"id": "c_energy_shop"}, {"id": "c_heroes_shop"}],
    "c_crops_shop": [{"id": "wheat", "shop_position": 1}, {"id": "corn", "shop_position": 2}],
    "c_crops": [{"id": "wheat"}, {"id": "corn"}],
    "c_energy_shop": [{"id": "sawmill", "shop_position": 1}],
    "c_heroes_shop": [{"id": "hut", "shop_position": 1}],
    "c_decorations": [{"id": "bench"}],
    "c_group": [{"name": "grain", "members": ["corn", "wheat"]}, {"name": "nobody", "members": []}],
    "c_crafting_building": [{"id": "sawmill", "recipes": ["saw"]}],
    "c_crafting_recipe": [{"id": "saw", "rewards": [{"type": "plank", "amount": 1}]}],
    "c_hero_production": [{"id": "weeding", "hero": "gardener"}],
    "c_hero_building": [{"id": "hut", "hero": "gardener"}],
    "c_boost": [{"id": "ramp", "target_type": "growable", "resource_cost": [["plank", 1]]}],
    "c_url": [{"id": "news", "url": "https://news.example/"}, {"id": "mail", "url": "mailto:a@b.example"}],
    "c_custom_action": [{"id": "visit", "name": "open_url", "params": ["http://visit.example/"]}]})";

struct Buttons : testing::Test {
    Ref<Component> buttonsOf(const char* type, const char* object, const char* parameter = "specific") {
        const Value row{{"object", object}, {"amount", 4}, {"parameter", parameter}, {"skip_cost", "skip"}};
        requirement = make<CompletitionRequirement>(type, row, false, false);
        requirement->updateProgressWhenNeeded();
        return QuestRequirementComponentFactory::getQuestRequirementComponent("quest", requirement);
    }
    // The type comes from the fixture, not from the button. In tap(buttonsOf(...)->first) the
    // argument is evaluated first, so the type is already that of the new row, and the temporary
    // component lives until the tap returns.
    void tap(const Component::Button& button) {
        QuestRequirementAction::runFirstPossible(button.actions, requirement->type);
    }
    int sent(std::string_view action) const {
        return int(
            std::ranges::count_if(village.requests(), [&](const Value& asked) { return asked["action"] == action; }));
    }

    // Declared before the windows and the requirement, so it is built first and destroyed last.
    // With ada as the only neighbour, one request timestamp is enough to leave nobody to ask.
    TestVillage village{{.content = readJson(content),
                         .playerState = readJson(R"({"neighbours_info": [{"id": "ada"}]})"),
                         .texts = {{797, "?"},
                                   {252, "look"},
                                   {4074, "weeds"},
                                   {4080, "build"},
                                   {4087, "foes"},
                                   {4665, "none"},
                                   {4667, "magic"}}}};
    Ref<AskedWindows> windows = AskedWindows::install();
    Ref<CompletitionRequirement> requirement;
};

TEST_F(Buttons, LeadSomewhereEvenInAnEmptyVillage) {
    using enum Component::Style;
    // The last shop argument counts from zero, shop_position from one: wheat at position 1 is
    // expected as 0, the group grain as 1, which is the slot of corn at position 2, and any crop
    // as -1. An empty style means the first button has none. The window text is compared only as a
    // beginning, so the info windows may carry further arguments.
    const struct {
        const char *type, *object, *parameter;
        std::optional<Component::Style> style;
        const char* window;
    } cases[] = {
        {"plant_crop", "grain", "group", BTN_SHOP, "ShopPopup(quest_requirement_slot,c_crops_shop,1)"},
        {"plant_crop", "INACTIVE", "any", BTN_SHOP, "ShopPopup(quest_requirement_slot,c_crops_shop,-1)"},
        {"plant_crop", "nobody", "group", BTN_SHOP, "MobileShowMeInfo(?,look"},
        {"clean_territory", "nobody", "group", BTN_SHOW_ME, "MobileShowMeInfo(?,weeds"},
        {"harvest_crop", "wheat", "specific", BTN_SHOW_ME, "ShopPopup(quest_requirement_slot,c_crops_shop,0)"},
        {"get_resource", "plank", "specific", BTN_CRAFT, "ShopPopup(quest_requirement_slot,c_energy_shop,0)"},
        {"spend_resource", "plank", "specific", BTN_CRAFT, "ShopPopup(quest_requirement_slot,c_energy_shop,0)"},
        {"use_boost", "INACTIVE", "any", BTN_CRAFT, "ShopPopup(quest_requirement_slot,c_energy_shop,0)"},
        {"use_boost", "nobody", "group", BTN_SHOW_ME, "MobileShowMeInfo(?,magic"},
        {"send_hero_to_work", "weeding", "specific_work", BTN_SHOW_ME,
         "ShopPopup(quest_requirement_slot,c_heroes_shop,0)"},
        {"place_from_stash", "bench", "specific", BTN_STASH, "StashPopup(c_inventory_decorations,)"},
        {"sell_from_stash", "plank", "specific", BTN_SELL, "MobileShowMeInfo(?,none"},
        {"restock_distribution", "mill", "specific", BTN_SHOW_ME, "MobileShowMeInfo(?,build"},
        {"defeat_enemy", "INACTIVE", "any", BTN_SHOW_ME, "MobileShowMeInfo(?,foes"},
        {"special_action", "visit_friend", "specific", BTN_SHOW_ME, "MobileChooseVillageToVisitPopup()"},
        {"special_action", "unheard_of", "specific", BTN_SHOW_ME, "MobileShowMeInfo(?,look"},
        {"move_object", "bench", "specific", {}, "MobileShowMeInfo(?,look"},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(std::string(one.type) + " " + one.object);
        const auto buttons = buttonsOf(one.type, one.object, one.parameter);
        EXPECT_EQ(one.style, buttons->first.style);
        EXPECT_EQ(BTN_SKIP_PREMIUM, buttons->second.style);
        tap(buttons->first);
        const std::string asked = windows->take();
        EXPECT_TRUE(asked.starts_with(one.window)) << asked;
    }
}

// Resin can be asked for and also found in pine, so its button holds two actions in order: ask,
// then move the camera. Once the ask is impossible, a tap passes on to the second.
TEST_F(Buttons, AskForWhatCanBeFoundWhileSomebodyIsLeftToAsk) {
    const auto buttons = buttonsOf("get_resource", "resin");
    EXPECT_EQ(Component::BTN_SHOW_ME, buttons->first.style);
    const Ref<QuestRequirementAction> ask = buttons->first.actions[0];
    ASSERT_TRUE(refCast<AskAction>(ask));
    EXPECT_TRUE(refCast<CameraMoveAction>(buttons->first.actions[1]));
    G::timeMgr->init(1'000'000);
    G::facebook->setRequestTimeLimit(24);
    EXPECT_TRUE(ask->isPossible());
    Friends::updateRequestTimestamp("ada");
    EXPECT_FALSE(ask->isPossible());
    // Egg has no search_in and thus no place to lead to instead, so its ask stays possible
    // although ada has just been asked.
    EXPECT_TRUE(buttonsOf("get_resource", "egg")->first.actions[0]->isPossible());
}

// What is held counts at the tap, not when the buttons are made: they are built with 9 wood, but
// with 3 left a row of 4 takes nothing.
TEST_F(Buttons, PayOnceAndOnlyWhatIsHeld) {
    G::player->setCharacteristic("wood", 9);
    const auto buttons = buttonsOf("spend_resource", "wood");
    G::player->setCharacteristic("wood", 3);
    EXPECT_EQ(0, village.gainOf("wood", [&] { tap(buttons->first); }));

    G::player->setCharacteristic("wood", 9);
    G::player->setCharacteristic("premium", 9);
    // Two taps cost 4 wood and not 8, because the first one settles the requirement. After that
    // the skip button takes no premium either.
    EXPECT_EQ(-4, village.gainOf("wood", [&] { tap(buttons->first), tap(buttons->first); }));
    EXPECT_EQ(0, village.gainOf("premium", [&] { tap(buttons->second); }));
    EXPECT_EQ(1, sent("spend_quest_resources"));
}

// The price follows the progress. The packet egg asks 3 hearts apiece, so 4 missing eggs are
// labelled 12; after 3 have come in, one is missing and 3 hearts are due, though the buttons are
// still the old ones.
TEST_F(Buttons, SkipForTheHeartsThatAreDueAtTheTap) {
    G::questMgr = make<QuestManager>();
    const auto buttons = buttonsOf("get_resource", "egg");
    EXPECT_EQ(Component::BTN_ASK, buttons->first.style);
    EXPECT_THAT(Component::labelOf(buttons->second), testing::EndsWith("%i{currency_heart} 12"));
    tap(buttons->second);
    EXPECT_EQ("OutOfResource(heart,12) ", windows->take());

    G::player->setCharacteristic("heart", 20);
    requirement->checkProgress("egg", 3);
    // The tap itself costs nothing, it only asks; the hearts go after yes has been said twice.
    EXPECT_EQ(0, village.gainOf("heart", [&] { tap(buttons->second); }));
    EXPECT_EQ(-3, village.gainOf("heart", [&] { windows->sayYes(), windows->sayYes(); }));
    EXPECT_EQ(1, sent("skip_resource_req_with_hearts"));
}

// The component is a temporary that is gone when the tap statement ends, while the fixture still
// holds the requirement. Progress waits for the quest_finish_delay of 3 in the content: 0 right
// after the tap, 1 after 3.1.
TEST_F(Buttons, OpenOnlyWebPagesAndCountThemAfterTheRowIsGone) {
    tap(buttonsOf("open_url", "news")->first);
    EXPECT_EQ("https://news.example/", platform::lastOpenedAddress());
    EXPECT_EQ(0, requirement->progress);
    village.pass(3.1);
    EXPECT_EQ(1, requirement->progress);
    EXPECT_EQ(1, sent("opened_quest_url"));

    tap(buttonsOf("custom_action", "visit")->first);
    EXPECT_EQ(1, sent("custom_action_done"));
    // A mailto address is not opened, so the last address is still the one from the custom action.
    tap(buttonsOf("open_url", "mail")->first);
    EXPECT_EQ("http://visit.example/", platform::lastOpenedAddress());
}

}  // namespace
