/*
 * Checks what leaves the game as statistics and as error notices. Local HTTP stubs play the
 * statistics and the error server; the tests dispatch statistics, run the loop until posts arrive,
 * then decode the bodies. Further tests build a notice directly, to check its escaping and the
 * limits on logged events, and follow the recorded calls up to a content error. ErrbitUtil and
 * StackTrace are used through static calls, so their setup does not belong to a single village.
 */
#include <gtest/gtest.h>

#include "core/analytics/StatisticManager.h"
#include "core/analytics/StatisticMediator.h"
#include "core/analytics/Statistics.h"
#include "core/Config.h"
#include "core/G.h"
#include "core/log/ErrbitUtil.h"
#include "core/log/StackTrace.h"
#include "platform/io/Formats.h"
#include "platform/run/Loop.h"
#include "tests/support/HttpStub.h"
#include "tests/support/TestVillage.h"

using namespace fern;

namespace {

// Unwraps a post in the order form field, Base64, JSON array, and gives the array's first record.
// Without a "data" field the result is an empty Value, so the comparisons that follow fail instead
// of the decoding.
Value recordOf(const HttpStub::Post& post) {
    for (const auto& [name, value] : readForm(post.body))
        if (name == "data") {
            const Bytes json = fromBase64(value);
            return readJson(std::string(json.begin(), json.end()))[0];
        }
    return {};
}

// The address goes both into the configuration and to the mediator, whose service is started anew
// for this stub.
void sendTo(const HttpStub& sink) {
    G::cfg->ext = {{"external_configuration", {{"stats_server", sink.address()}}}};
    G::statsMediator->initService(sink.address());
}

bool contains(const std::string& text, std::string_view part) { return text.find(part) != text.npos; }

}  // namespace

TEST(Analytics, ReportsWhatThePlayerDoes) {
    TestVillage village;
    const HttpStub sink;
    sendTo(sink);
    ActionStatistic("paid_for_item", {{"product_id", "gems"}, {"receipt-data", "secret"}}).dispatchStatistic();
    ResourceStatistic("gold", "buy", -30).dispatchStatistic();
    // Sending needs the loop to run. The assertion also guards the two indexed accesses below.
    ASSERT_TRUE(platform::Loop::stepUntil([&] { return sink.posts().size() == 2; }));

    const Value action = recordOf(sink.posts()[0]), resource = recordOf(sink.posts()[1]);
    EXPECT_EQ("actions", action["event"].text());
    EXPECT_EQ(34, action["game_id"].toInt());
    EXPECT_EQ("gems", action["additional"]["product_id"].text());
    EXPECT_FALSE(action["additional"].has("receipt-data"));
    // The sign of the amount moves into a field of its own: -30 is sent as amount 30 with
    // direction 0.
    EXPECT_EQ(30, resource["properties"]["amount"].toInt());
    EXPECT_EQ(0, resource["properties"]["direction"].toInt());
    // Error notices carry recent events too, so the receipt must be missing there as well as in
    // the statistic.
    EXPECT_FALSE(contains(ErrbitUtil::notice(0, "", {}), "secret"));
}

TEST(Analytics, OneFailureIsReportedAndEndsIt) {
    TestVillage village;
    // The statistics stub answers with status 500, while the other one accepts notices.
    const HttpStub statistics(500), errors;
    sendTo(statistics);
    ErrbitUtil::config("test", errors.address(), "key", "0.0.1");
    // All three are dispatched before the loop runs. The first one's failure has to stop the two
    // behind it, which is why a single post is expected below.
    for (const char* action : {"mode_change", "second", "third"}) ActionStatistic(action).dispatchStatistic();
    ASSERT_TRUE(platform::Loop::stepUntil([&] { return !errors.posts().empty(); }));
    ActionStatistic("fourth").dispatchStatistic();
    // Gives the fourth statistic time to go out, so that its absence means something.
    village.pass(1);

    EXPECT_EQ(1u, statistics.posts().size());
    ASSERT_EQ(1u, errors.posts().size());
    EXPECT_EQ("/notifier_api/v2/notices.xml", errors.posts()[0].path);
    const std::string notice = readForm(errors.posts()[0].body)[0].second;
    EXPECT_TRUE(contains(notice, "<message>[actions] statistic server error - 500</message>")) << notice;
    EXPECT_TRUE(contains(notice, "<action>actions</action>"));
    EXPECT_TRUE(contains(notice, "<var key=\"01\">mode_change</var></params>"));
    // Puts the static setup back, so that later tests do not report to a stub that is gone.
    ErrbitUtil::config("dev", "", "", "");
}

TEST(Analytics, SumsUpFlowsOfResources) {
    TestVillage village;
    const HttpStub sink;
    sendTo(sink);
    // Two flows of the same resource and reason become one record: 10 - 4 = 6. It goes out by
    // itself within the 12 seconds.
    G::resStatMgr->addResourceStatistic("gold", "buy", 10);
    G::resStatMgr->addResourceStatistic("gold", "buy", -4);
    village.pass(12);
    ASSERT_EQ(1u, sink.posts().size());
    EXPECT_EQ(6, recordOf(sink.posts()[0])["properties"]["amount"].toInt());
}

TEST(ErrorNotice, IsSoundXml) {
    TestVillage village;
    ErrbitUtil::config("test", "", "key&more", "0.0.1");
    // More events than a notice holds: of 0 to 24, the last one stands under key 19, so the first
    // five have dropped out.
    for (int i = 0; i < 25; ++i)
        ErrbitUtil::logEvent({{"event", i}, {"properties", "{\"a\":\"<&>\"}"}, {"session_id", i}});

    // In parameters, markup characters turn into spaces and a run of them into a single one, so
    // the three between b and c leave "a b c". The message is escaped instead and keeps its
    // characters.
    const std::string notice = ErrbitUtil::notice(7, "1 < 2 & 3", {"a<b>'\"c"});
    EXPECT_TRUE(notice.starts_with("<notice version=\"2.0\"><api-key>key&amp;more</api-key><notifier>")) << notice;
    EXPECT_TRUE(contains(notice, "<class>7</class><message>1 &lt; 2 &amp; 3</message>"));
    EXPECT_TRUE(contains(notice, "<line file=\"null\"></line></backtrace> </error>"));
    EXPECT_TRUE(contains(notice, "<params><var key=\"00\">a b c</var></params>"));
    EXPECT_TRUE(
        contains(notice, "<cgi-data><var key=\"19\">{type:24,properties:{&quot;a&quot;:&quot;&lt;&amp;&gt;&quot;}"));
    EXPECT_TRUE(contains(notice, "<var key=\"session_id\">24</var>"));
    EXPECT_TRUE(contains(ErrbitUtil::notice(0, "", {}), "<backtrace></backtrace> "));
    EXPECT_TRUE(contains(ErrbitUtil::notice(0, "", {}), "<action>NoAction</action>"));
    ErrbitUtil::config("dev", "", "", "");
}

TEST(StackTrace, KeepsTheLastCallsUntilContentFails) {
    TestVillage village;
    StackTrace::enableLogging();
    StackTrace::functionMap[60] = "harvest";
    // These are 61 calls, of which the last 50 stay, numbers 11 to 60. Number 60 has a name in the
    // map and so prints as "harvest".
    for (unsigned i = 0; i <= 60; ++i) StackTrace::functionCall(i, {1, "two"});
    // A content error ends the recording, so call 61 must not push "harvest" from the last place.
    G::handleContentError("missing_tuple", Value::object());
    StackTrace::functionCall(61);

    const auto calls = StackTrace::getStack();
    EXPECT_EQ(50u, calls.length());
    EXPECT_EQ("harvest(1,two)", calls.at(49).toString());
}
