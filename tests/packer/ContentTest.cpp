#include <algorithm>
#include <map>
#include <set>

#include <gtest/gtest.h>
#include <unistd.h>

#include "platform/base/Errors.h"
#include "platform/io/Formats.h"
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
    static void SetUpTestSuite() {
        Plan plan("sandbox/package");
        planContent(plan);
        const PackReport report = run(plan, folder());
        ASSERT_EQ(std::vector<std::string>(), report.errors);
        const std::string file = readText(folder() / "content/valley.amf");
        const Value content = readAmf3({reinterpret_cast<const std::uint8_t*>(file.data()), file.size()});
        for (const Value& table : content["data"]["content"]["tables"].items())
            tables[table["id"].toText()] = table["items"];
        ASSERT_FALSE(tables.empty());
    }
    static void TearDownTestSuite() {
        tables.clear();
        fs::remove_all(folder());
    }
    static fs::path folder() { return fs::temp_directory_path() / ("fern-content-test-" + std::to_string(getpid())); }

    static std::set<std::string> ids(const std::string& table, std::string_view key = "id") {
        std::set<std::string> found;
        for (const Value& row : tables[table].items()) found.insert(row[key].toText());
        return found;
    }

    inline static std::map<std::string, Value> tables;
};

// Calls back for every member of this name, however deep it stands.
void eachMember(const Value& value, std::string_view name, const std::function<void(const Value&)>& found) {
    for (const Value& item : value.items()) eachMember(item, name, found);
    for (const auto [key, member] : value.members()) {
        if (key == name) found(member);
        eachMember(member, name, found);
    }
}

TEST_F(ContentTest, EveryRowHasAnIdOfItsOwn) {
    for (const auto& [name, rows] : tables) {
        const char* key = name == "c_purchase_packets" ? "code"
                          : name == "c_group"          ? "name"
                          : name == "c_roulette"       ? "label"
                          : name == "c_object_mask"    ? "object_id"
                                                       : "id";
        EXPECT_EQ(rows.size(), ids(name, key).size()) << name;
    }
}

TEST_F(ContentTest, TablesNameOnlyWhatExists) {
    const std::set<std::string> resources = ids("c_resources"), packets = ids("c_purchase_packets", "code");
    std::set<std::string> things = resources;
    for (const char* table : {"c_buildings", "c_decorations", "c_crops", "c_fruit_tree", "c_energy", "c_recipe",
                              "c_fishing", "c_resources_multi"})
        things.merge(ids(table));

    const auto expectKnown = [](const std::set<std::string>& known, const Value& id, const std::string& where) {
        EXPECT_TRUE(id == "none" || id == "undefined" || known.contains(id.toText())) << where << ": " << id.toText();
    };
    const std::pair<const char*, std::set<std::string>> references[] = {{"cost", packets},
                                                                        {"skip_cost", packets},
                                                                        {"hero", ids("c_hero")},
                                                                        {"required_building", ids("c_buildings")},
                                                                        {"lock_id", ids("c_locks")},
                                                                        {"next_chapter_id", ids("c_chapter")},
                                                                        {"dialog_id", ids("c_dialogs")}};
    for (const auto& [table, rows] : tables) {
        if (table == "c_dialogs" || table == "c_crew") continue;  // their heroes are pictures
        for (const auto& [member, known] : references)
            eachMember(rows, member, [&](const Value& value) {
                if (value.isText()) expectKnown(known, value, table);
                for (const Value& pair : value.items()) expectKnown(resources, pair[0], table);
            });
        for (const char* rewards : {"rewards", "reward", "guaranteed_rewards", "visitor_awards"})
            eachMember(rows, rewards, [&](const Value& list) {
                for (const Value& reward : list.items()) {
                    const Value& type = reward["type"];
                    if (!type.isNothing()) expectKnown(things, type.isList() ? type[0] : type, table);
                }
            });
    }
    for (const Value& shop : tables["c_shop_tables"].items())
        for (const Value& row : tables[shop["id"].toText()].items()) expectKnown(things, row["id"], "a shop");
}

TEST_F(ContentTest, SpeaksEveryLanguage) {
    const auto lines = [](const char* file) { return std::ranges::count(readText(folder() / file), '\n'); };
    EXPECT_EQ(lines("lang/Lockit_EN_US.lockit"), lines("lang/Lockit_DE_DE.lockit"));

    const Value german = readJson(readText("sandbox/package/lang/DE_DE.json"));
    const std::string english = readText(folder() / "lang/Lockit_EN_US.lockit");
    for (std::size_t at = 0, end; (end = english.find('\n', at)) != english.npos; at = end + 1) {
        const std::string line = english.substr(at, end - at), text = line.substr(line.find("#+#") + 3);
        std::string source = text;
        for (std::size_t place; (place = source.find("\\n")) != source.npos;) source.replace(place, 2, "\n");
        EXPECT_TRUE(german.has(source) || german.has(line.substr(0, line.find('#')))) << line;
    }
}

TEST(Texts, NumbersWhatPlayersRead) {
    Texts texts(readJson(R"({"5": "Open", "7": "Open"})"));
    EXPECT_EQ(R"([10000,{"a":[10001,"b"]},10000])",
              writeJson(texts.numbered(readJson(R"(["~Well",{"a":["~Two\nlines","b"]},"~Well"])"))));
    EXPECT_EQ("5#+#Auf\n7#+#Offen\n10000#+#Brunnen\n10001#+#Two\\nlines\n",
              texts.translated(readJson(R"({"Open": "Auf", "7": "Offen", "Well": "Brunnen"})")));
}

TEST(VillageMap, ReadsWhatStandsWhere) {
    const Value masks = readJson(R"([{"object_id":"inn","mask":[[1,1],[1,2]]}])"), water = readJson("[[3,0,1]]");
    const auto read = [&](const char* rows) {
        Value map = readJson(R"({"legend":{"I":["building","inn"],"W":["cropfield","wheat",{"age":60}]}})");
        map.set("rows", readJson(rows));
        return readVillageMap(map, water, masks);
    };
    const Value village = read(R"(["++..","+IW."])");
    const Value tiles = village[0]["value"];
    EXPECT_EQ(8u, tiles.size());
    EXPECT_EQ(
        R"({"key":[1,1],"value":{"occupied":true,"objects":[{"type":"building","id":"inn","state":{"state_id":"idle","data":[]}}]}})",
        writeJson(tiles[5]));
    EXPECT_TRUE(tiles[3]["value"]["occupied"].isTrue());
    EXPECT_FALSE(tiles[2]["value"]["occupied"].isTrue());
    EXPECT_EQ("[[[2,1],60]]", writeJson(village[1]["value"]));

    for (const char* wrong : {R"(["+...","+I.."])", R"(["+++.","+I.."])", R"(["...W"])", R"(["?"])"})
        EXPECT_THROW(read(wrong), Error) << wrong;
}

}  // namespace
}  // namespace fern::packer
