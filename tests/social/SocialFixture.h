#pragma once

#include <gtest/gtest.h>

#include "core/G.h"
#include "core/log/Logger.h"
#include "platform/io/Formats.h"
#include "platform/stage/Stage.h"
#include "publisher/extensions/FacebookUtils.h"
#include "social/dialogs/IFriendPicker.h"
#include "social/Facebook.h"
#include "social/network/SocialNetwork.h"
#include "startup/Main.h"
#include "tests/support/AskedWindows.h"
#include "tests/support/TestVillage.h"

namespace fern {

// Keeps every call, for the test to answer.
struct WaitingNetwork : SocialNetwork {
    struct Call {
        std::string what;
        Answer answer;
        Value data = {};
    };
    std::vector<Call> calls;

    void init(const std::string&, const std::string& token, const Answer& answer) override {
        calls.push_back({"init " + token, answer});
    }
    void login(const std::vector<std::string>&, const Ref<WebSurface>&, const Answer& answer) override {
        calls.push_back({"login", answer});
    }
    void logout(const std::string&, const Callback<bool>& answer) override { answer(true); }
    void api(const std::string& path, const Answer& answer, const Value& data, std::string_view) override {
        calls.push_back({path, answer, data});
    }
    void multiQuery(const Value& queries, const Answer& answer) override {
        calls.push_back({queries.has("requests") ? "requests" : "friends", answer, queries});
    }
    void deleteObject(const std::string& path, const Answer& answer) override {
        calls.push_back({"delete " + path, answer});
    }
    void dialog(const std::string& type, const Value& data, const Ref<WebSurface>&, const Answer& answer) override {
        calls.push_back({type, answer, data});
    }

    // The oldest call of that kind; "null" fails it. Gives the data of the call.
    Value answer(std::string_view what, std::string_view json, const Value& failure = {{"message", "no"}}) {
        const auto found = std::ranges::find(calls, what, &Call::what);
        if (found == calls.end()) throw Error("Nobody has called " + std::string(what));
        const Call call = *found;
        calls.erase(found);
        const Value result = readJson(json);
        call.answer(result, result.isNothing() ? failure : Value());
        return call.data;
    }
    std::string waiting() const {
        std::string words;
        for (const Call& call : calls) words += call.what + ";";
        return words;
    }
};

struct TestPicker : MobilePopupWindow, IFriendPicker {
    std::string offered;  // the users' ids
    Value users;
    std::string friends;
    std::vector<std::string> neighbours;
    Callback<> ok;

    std::string getSelectedFBIds() const override { return friends; }
    std::vector<std::string> getSelectedNonFBIds() const override { return neighbours; }
    std::vector<std::string> getSelectedAllIds() const override { return neighbours; }
    void setOnCancelCallback(const Callback<>&) override {}
    void setOnOkCallback(const Callback<>& callback) override { ok = callback; }
    void show(const Value& shown, std::string_view, std::string_view itemId) override {
        offered = itemId;
        users = shown;
        for (const Value& user : users.items()) offered += " " + user["uid"].toText();
    }
    void dispose() override { offered = "disposed"; }
};

struct PickerWindows : AskedWindows {
    std::vector<Ref<TestPicker>> pickers;

    Window createPopup(std::string_view name, std::vector<Value> arguments) override {
        if (name != PopupEnum::FRIEND_PICKER) return AskedWindows::createPopup(name, arguments);
        return pickers.emplace_back(make<TestPicker>());
    }
};

struct SocialFixture : testing::Test {
    struct Log : ILogger {
        std::string lines;
        void debug(const std::string& line) override { lines += line + "\n"; }
    };

    SocialFixture() {
        SocialNetwork::install(network);
        Logger::addLogger(log);
        G::popwMgr = windows;
        G::stage->addChild(G::main);
    }
    ~SocialFixture() override {
        SocialNetwork::install(nullptr);
        FacebookUtils::install(nullptr);
        Logger::removeLoggerByType<Log>();
    }

    void logIn() {
        G::facebook->initCommunication();
        network->answer("init ", R"({"user": {"id": "7", "first_name": "Łucja"}})");
        network->answer("requests", R"({"requests": []})");
    }
    // The data of the requests with this action.
    std::vector<Value> sent(std::string_view action) const {
        std::vector<Value> found;
        for (const Value& request : village.requests())
            if (request["action"] == action) found.push_back(request["data"]);
        return found;
    }
    int viewsOnScreen() {
        village.pass(0.1);
        return G::main->childCount();
    }

    TestVillage village{{.content = readJson(R"({
        "c_parameters": [{"id": "facebook_teaser_energy_limit", "value": 10}, {"id": "facebook_teaser_timeout", "value": 50}],
        "c_achievement": [{"id": "linked", "fb_link": "http://a/b"}, {"id": "plain", "fb_link": ""}],
        "c_feed_content": [{"id": "oak_wood", "item_table": "c_resources", "item_lockit": 10, "title_text_id": 11,
                            "description_text_id": 12, "caption_text_id": 10, "answer_text_id": 13, "img": "w.jpg"}]})"),
                         .playerState = readJson(R"({"neighbours_info": [{"id": "ada"}, {"id": "AP-GP-11"}]})"),
                         .texts = {{2, "Sorry"},
                                   {10, "Wood"},
                                   {11, "%p{1} calls"},
                                   {12, "%p{2} %p{1} %p{1}"},
                                   {159, "OK"},
                                   {4284, "Taken"},
                                   {4285, "by hand"},
                                   {4425, "by itself"}}}};
    const Ref<WaitingNetwork> network = make<WaitingNetwork>();
    const Ref<PickerWindows> windows = make<PickerWindows>();
    const Ref<Log> log = make<Log>();
};

}  // namespace fern
