#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/base/Value.h"
#include "platform/gpu/Gpu.h"

namespace fern {

// A village for tests: the clock, the content and the registry in memory; no server and no window.
//
//     TestVillage village({.content = {{"c_resources", Value::list({{{"id", "gold"}, {"limit", 100}}})}}});
//     EXPECT_EQ(50, village.gainOf("gold", [&] { jar->performAction(); }));
//     village.pass(60);                                     // a minute of game time
//     EXPECT_EQ("boost_action", village.requests().back()["action"].text());
//
// Every village starts from nothing: whatever its test does not give is missing, which the game reports and lives with.
// What the test changes of the device is undone at its end.
class TestVillage {
public:
    struct Given {
        Value content = Value::object();      // rows by table
        Value playerState = Value::object();  // members over those of a player who has just begun
        std::vector<std::pair<int, std::string>> texts = {};
        Ref<platform::Gpu> gpu = {};  // without one nothing is drawn
    };
    TestVillage() : TestVillage(Given{}) {}
    explicit TestVillage(const Given& given);
    ~TestVillage();
    TestVillage(const TestVillage&) = delete;

    // Another table for what looks it up from now on. Managers that read theirs at the start need it given.
    void setTable(std::string_view table, const std::vector<Value>& rows);

    // Folders that only this test sees.
    static std::filesystem::path package();
    static std::filesystem::path storage();

    // --- Time

    void frame() { pass(0); }
    void pass(double seconds);  // frame by frame, with timers and tweens
    void finishWork();          // until no worker has any; throws when that never comes

    // --- What the game did

    // Requests to the server, as {type, action, data}. There is no server: nothing answers.
    const std::vector<Value>& requests() const;
    // Kinds of the content errors that were reported since the last call.
    std::vector<std::string> takeReports();
    // By how much the call changes what the player has of something.
    template<class Call>
    int gainOf(std::string_view characteristic, Call call) {
        const int before = amountOf(characteristic);
        call();
        return amountOf(characteristic) - before;
    }
    static int amountOf(std::string_view characteristic);

private:
    class Link;
    class Reports;

    void addClip(const Value& name);

    Value clips_ = Value::object();
    Ref<Link> link_;
    Ref<Reports> reports_;
};

}  // namespace fern
