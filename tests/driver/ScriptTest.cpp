/*
 * Runs small play scripts through playScript and checks the result, the printed output and the
 * error messages. play() writes the lines to a temporary file behind a fixed head, captures both
 * streams while the script runs and returns all three in a Played. One test goes through a long
 * script that succeeds, the other through a table of scripts that each fail for one reason.
 */
#include "sandbox/driver/Script.h"

#include <fstream>
#include <gtest/gtest.h>

using namespace fern::sandbox;

namespace {

struct Played {
    bool ok;
    std::string output;
    std::string errors;
};

Played play(const std::string& lines) {
    const auto script = std::filesystem::path(testing::TempDir()) / "trial.play";
    // The head takes two lines, so the first line of a test is number 3 in messages. The unnamed
    // stream closes at the end of this statement, which puts the text on disk before the script is
    // read.
    std::ofstream(script) << "size 200,150\nstage demo\n" << lines;
    testing::internal::CaptureStdout();
    testing::internal::CaptureStderr();
    const bool ok = playScript(script);
    return {ok, testing::internal::GetCapturedStdout(), testing::internal::GetCapturedStderr()};
}

}  // namespace

TEST(Script, PlaysItsLinesInOrder) {
    const Played played = play("wait 0.2  # a comment\n"
                               "\n"
                               "tap tree\n"
                               "until dialog 5\n"
                               "print dialog\n"
                               "answer 2\n"
                               "refuse dialog\n"
                               "network off\n"
                               "background 3600\n"
                               "drag 10,10 50,50 0.5\n"
                               "pinch 100,70 2 0.5\n"
                               "server stop\n"
                               "server start\n"
                               "back\n"
                               "expect exit\n");
    EXPECT_TRUE(played.ok) << played.errors;
    // Of all these lines only "print dialog" may write to the output.
    EXPECT_EQ(played.output, "dialog yes\n");
}

TEST(Script, AFailingLineSaysWhereAndWhy) {
    const struct {
        const char* lines;
        const char* reason;
    } cases[] = {
        {"until dialog 2", ":3: \"dialog\" did not come true."},
        {"wait 1\nexpect dialog", ":4: \"dialog\" is not true."},
        {"dance", "There is no line \"dance\"."},
        {"expect rain", "There is no state \"rain\"."},
        {"tap the moon", "There is nothing called \"the moon\" to tap."},
        {"drag 1,2 3", "\"3\" is not the end in the form X,Y."},
        {"wait", "The line lacks the seconds."},
        {"wait 0.1 0.2", "The line goes on after its end: \"0.2\"."},
        {"answer Yes", "No dialog is open."},
        {"size 10,10", "\"size\" comes before everything else."},
        {"shot /proc/version", "Cannot write /proc/version"},
    };
    for (const auto& [lines, reason] : cases) {
        const Played played = play(lines);
        EXPECT_FALSE(played.ok) << lines;
        // The reason only has to occur somewhere in the errors, which may say more around it.
        EXPECT_NE(played.errors.find(reason), std::string::npos) << played.errors;
    }
}
