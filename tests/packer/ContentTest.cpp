/*
 * Checks that the game's content packs without errors and that the steps behind it find mistakes
 * in names, texts and village maps. The ContentTest suite runs the whole plan once into a
 * temporary folder, and its tests compare the packed files with their sources. The other tests
 * pack nothing and feed short JSON to one step at a time. Paths to the sources are relative, so
 * the program has to start in the directory that contains sandbox.
 */
#include <algorithm>

#include <gtest/gtest.h>
#include <unistd.h>

#include "media/SoundEnum.h"
#include "platform/base/Errors.h"
#include "platform/base/Utf.h"
#include "platform/io/Formats.h"
#include "sandbox/packer/content/Names.h"
#include "sandbox/packer/content/Texts.h"
#include "sandbox/packer/content/VillageMap.h"
#include "sandbox/packer/Kinds.h"
#include "sandbox/packer/Packer.h"

namespace fern::packer {
namespace {

namespace fs = std::filesystem;

// The content of the game, packed as it ships.
class ContentTest : public testing::Test {
protected:
    // Packing is done once for the suite, so its tests share the folder and should only read from
    // it.
    static void SetUpTestSuite() {
        Plan plan("sandbox/package");
        planContent(plan);
        const PackReport report = run(plan, folder());
        ASSERT_EQ(std::vector<std::string>(), report.errors);
    }
    static void TearDownTestSuite() { fs::remove_all(folder()); }
    // Worked out anew at each call, but the same within one process, so packing, tests and
    // clean-up agree on it.
    static fs::path folder() { return fs::temp_directory_path() / ("fern-content-test-" + std::to_string(getpid())); }
};

TEST_F(ContentTest, SpeaksEveryLanguage) {
    const auto lines = [](const char* file) { return std::ranges::count(readText(folder() / file), '\n'); };
    EXPECT_EQ(lines("lang/Lockit_EN_US.lockit"), lines("lang/Lockit_DE_DE.lockit"));

    const Value german = readJson(readText("sandbox/package/lang/DE_DE.json"));
    const std::string english = readText(folder() / "lang/Lockit_EN_US.lockit");
    // Each line has to end in a newline to be looked at; text after the last one is skipped.
    for (std::size_t at = 0, end; (end = english.find('\n', at)) != english.npos; at = end + 1) {
        // A line is an id, the mark #+# and the text, so the text starts three characters after
        // the mark is found.
        const std::string line = english.substr(at, end - at), text = line.substr(line.find("#+#") + 3);
        // The packed file writes a line break as a backslash and an n, while the JSON keys hold a
        // real one. Without turning it back, texts of several lines would not be found.
        const std::string source = replaceAll(text, "\\n", "\n");
        // A translation may be filed under the English text or under the id.
        EXPECT_TRUE(german.has(source) || german.has(line.substr(0, line.find('#')))) << line;
    }
}

TEST_F(ContentTest, PreparesEverySoundOfTheGame) {
    const Value parameters = readJson(readText("sandbox/package/content/c_parameters.json"));
    std::set<std::string> first, prepared;
    // Both lists count as prepared, but only the first also fills first, which the last check
    // needs.
    for (const Value& row : parameters.items())
        if (row["id"] == "start_sfx_list" || row["id"] == "sfx_list")
            for (const Value& id : row["value"].items()) {
                if (row["id"] == "start_sfx_list") first.insert(id.toText());
                prepared.insert(id.toText());
            }
    for (const std::string_view id : SoundEnum::all) EXPECT_TRUE(prepared.contains(std::string(id))) << id;
    // What was finished while the player was away is celebrated before the other list is read.
    for (const char* id : {"finish_quest", "level_up", "show_popup"}) EXPECT_TRUE(first.contains(id)) << id;
}

TEST(Names, ThatLeadNowhereAreReported) {
    const std::string sound = R"([
        {"id": "c_resources", "items": [{"id": "gold", "img": "coin"}]},
        {"id": "c_inventory_tables", "items": [{"id": "c_inventory_buildings"}]},
        {"id": "c_purchase_packets", "items": [
            {"code": "buy_inn", "cost": [["gold", 5]], "item_id": "inn", "item_table": "c_buildings"}]},
        {"id": "c_buildings", "items": [
            {"id": "inn", "symbol_id": "house", "cost": "buy_inn", "required_building": "none"}]},
        {"id": "c_quest", "items": [
            {"id": "open", "requirements": [{"type": "finish_building", "object": "inn"},
                                             {"type": "do_action", "object": "name_village"}]},
            {"id": "rest", "locks": [{"type": "level", "param": 2}, {"type": "quest_done", "param": "open"}],
             "rewards": [{"type": "gold"}, {"type": ["inn", "c_inventory_buildings", "c_buildings"]}]}]},
        {"id": "c_parameters", "items": [{"id": "dog_cost", "value": [["gold", 2]]}]}
    ])";
    const Names art{{"clips", {"house"}}, {"resources", {"coin"}}};
    const auto wrongNames = [&](const std::string& tables) { return findWrongNames(readJson(tables), art); };
    // The tables must pass unchanged before typos are tried. They also hold words that match no
    // row and are still right, such as "none" and the "name_village" of an action.
    EXPECT_EQ(std::vector<std::string>(), wrongNames(sound));

    // Each row turns one right name into a wrong one and gives the only report expected.
    // replaceFirst changes the first match alone, so right has to be long enough to hit the
    // intended place.
    const struct {
        const char *right, *wrong, *report;
    } typos[] = {
        {R"(["gold", 5])", R"(["glod", 5])",
         R"(c_purchase_packets, buy_inn: there is no "glod" in c_resources (cost).)"},
        {R"("item_id": "inn")", R"("item_id": "in")",
         R"(c_purchase_packets, buy_inn: there is no "in" in c_buildings (item_id).)"},
        {R"("cost": "buy_inn")", R"("cost": "buy")",
         R"(c_buildings, inn: there is no "buy" in c_purchase_packets (cost).)"},
        {R"("object": "inn")", R"("object": "sun")", R"(c_quest, open: there is no "sun" in things (object).)"},
        {R"("param": "open")", R"("param": "close")", R"(c_quest, rest: there is no "close" in c_quest (param).)"},
        {R"(["inn", )", R"(["barn", )", R"(c_quest, rest: there is no "barn" in c_buildings (rewards).)"},
        {R"(["gold", 2])", R"(["bone", 2])",
         R"(c_parameters, dog_cost: there is no "bone" in c_resources (dog_cost).)"},
        {R"("house")", R"("horse")", R"(c_buildings, inn: there is no "horse" in clips (symbol_id).)"},
        {R"("coin")", R"("coins")", R"(c_resources, gold: there is no "coins" in resources (img).)"},
        {R"("id": "rest")", R"("id": "open")", R"(c_quest: "open" stands there twice.)"},
    };
    // Comparing the whole list also catches a second report caused by the same typo.
    for (const auto& typo : typos)
        EXPECT_EQ(std::vector<std::string>{typo.report}, wrongNames(replaceFirst(sound, typo.right, typo.wrong)));
}

TEST(Texts, MissATranslationsEnglishText) {
    const Texts texts(readJson(R"({"159": "OK", "160": "Sell"})"));
    // "159" is found by its id and "Sell" by its English text; "Buy" and "7" belong to nothing,
    // which makes two.
    EXPECT_EQ(2u,
              texts.findOrphans(readJson(R"({"159": "Gut", "Sell": "Verkaufen", "Buy": "Kaufen", "7": "?"})")).size());
}

TEST(Texts, NumbersWhatPlayersRead) {
    Texts texts(readJson(R"({"5": "Open", "7": "Open"})"));
    // A text marked with ~ gets the next number from 10000 on, in reading order, and an equal one
    // gets the same number again. "b" has no mark and stays.
    EXPECT_EQ(R"([10000,{"a":[10001,"b"]},10000])",
              writeJson(texts.numbered(readJson(R"(["~Well",{"a":["~Two\nlines","b"]},"~Well"])"))));
    EXPECT_EQ("5#+#Auf\n7#+#Offen\n10000#+#Brunnen\n10001#+#Two\\nlines\n",
              texts.translated(readJson(R"({"Open": "Auf", "7": "Offen", "Well": "Brunnen"})")));
}

TEST(VillageMap, ReadsWhatStandsWhere) {
    // The inn covers two by two squares and stands on its lower right one, so the map needs a + on
    // the other three. The water lies at (3, 0).
    const Value masks = readJson(R"([{"object_id":"inn","mask":[[1,1],[1,2]]}])"), water = readJson("[[3,0,1]]");
    const auto read = [&](const char* rows) {
        Value map = readJson(R"({"legend":{"I":["building","inn"],"W":["cropfield","wheat",{"age":60}]}})");
        map.set("rows", readJson(rows));
        return readVillageMap(map, water, masks);
    };
    const Value village = read(R"(["++..","+IW."])");
    const Value tiles = village[0]["value"];
    EXPECT_EQ(8u, tiles.size());
    // Tiles run row by row, so in a map four wide the inn at (1, 1) is number 1 * 4 + 1 = 5.
    // Number 3 is occupied by the water, and number 2 is free.
    EXPECT_EQ(
        R"({"key":[1,1],"value":{"occupied":true,"objects":[{"type":"building","id":"inn","state":{"state_id":"idle","data":[]}}]}})",
        writeJson(tiles[5]));
    EXPECT_TRUE(tiles[3]["value"]["occupied"].isTrue());
    EXPECT_FALSE(tiles[2]["value"]["occupied"].isTrue());
    EXPECT_EQ("[[[2,1],60]]", writeJson(village[1]["value"]));

    // In turn: a + missing from the inn's squares, one too many, wheat on the water, and a sign
    // the legend does not know.
    for (const char* wrong : {R"(["+...","+I.."])", R"(["+++.","+I.."])", R"(["...W"])", R"(["?"])"})
        EXPECT_THROW(read(wrong), Error) << wrong;
}

}  // namespace
}  // namespace fern::packer
