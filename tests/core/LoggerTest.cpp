/*
 * Checks the loggers that show messages on the stage and the queue that sends lines to another
 * machine. Messages go through the static Logger to whichever loggers are registered. The fixture
 * provides a stage, input and a storage directory of its own, so that tests can tap on the popup
 * and read the texts and stored addresses. The socket test uses a real local port, which begins to
 * listen only after lines have been queued.
 */
#include <gtest/gtest.h>

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include "core/Config.h"
#include "core/G.h"
#include "core/log/PopupLogger.h"
#include "core/log/SocketQueue.h"
#include "core/log/TextFieldLogger.h"
#include "platform/io/Files.h"
#include "platform/io/Formats.h"
#include "platform/io/SharedObject.h"
#include "platform/run/Clock.h"
#include "platform/run/Loop.h"
#include "platform/stage/Input.h"

using namespace fern;
using namespace fern::platform;

namespace {

class LoggerTest : public testing::Test {
protected:
    // The configuration supplies the player id "p7", which the loggers put before each message
    // with a tab.
    LoggerTest() {
        Clock::drive();
        std::filesystem::create_directories(root);
        Files::setRoots(root, root);
        G::cfg = make<Config>();
        G::cfg->ext = {{"player", {{"player_id", "p7"}}}};
    }
    ~LoggerTest() override {
        // Loggers are registered statically and hold on to this fixture's stage, so all of them
        // go, by way of their base type.
        Logger::removeLoggerByType<ILogger>();
        G::cfg = nullptr;
        std::filesystem::remove_all(root);
    }

    void press(double x, double y, double seconds = 0) {
        input.touchDown(1, x, y);
        // The condition is never met, so the loop runs for the whole time while the finger stays
        // down.
        if (seconds > 0) Loop::stepUntil([] { return false; }, seconds);
        input.touchUp(1, x, y);
    }
    static std::string textIn(const Ref<DisplayObject>& object) {
        if (const auto field = refCast<TextField>(object)) return field->text();
        return "";
    }
    // The texts on top of the stage, beside the address field.
    std::string message() const {
        const auto top = refCast<Container>(stage->childAt(stage->childCount() - 1));
        std::string text;
        // Starts at 1 because child 0 is the address field. If the topmost child is no container,
        // the text is empty.
        for (int i = 1; top && i < top->childCount(); ++i) text += textIn(top->childAt(i));
        return text;
    }

    bool isFirstAddressChosen() const {
        const auto screen = refCast<Container>(stage->childAt(stage->childCount() - 1));
        const auto addresses = refCast<Container>(screen->childAt(screen->childCount() - 1));
        // The chosen address is recognisable only by a filter on its display object.
        return !addresses->childAt(0)->filters().empty();
    }

    // The process id keeps test processes that run side by side out of each other's files.
    const std::filesystem::path root =
        std::filesystem::path(testing::TempDir()) / ("fern-log-" + std::to_string(getpid()));
    const Ref<Stage> stage = make<Stage>(900, 600);
    Input input{stage};
};

}  // namespace

TEST_F(LoggerTest, ShowsMessagesOneAfterTheOther) {
    // Without a logger this has no effect, and the popup added later does not bring it up.
    Logger::error("nobody listens");
    Logger::addLogger(make<TextFieldLogger>(stage));
    Logger::addLogger(make<PopupLogger>(stage));

    Logger::warn("quiet");
    EXPECT_FALSE(PopupLogger::isShown());
    Logger::info("step 3");
    EXPECT_EQ("p7\tstep 3", textIn(stage->childAt(0)));
    Logger::removeLoggerByType<TextFieldLogger>();
    Logger::info("step 4");
    EXPECT_EQ("p7\tstep 3", textIn(stage->childAt(0)));

    int taps = 0;
    stage->addEventListener("touchTap", unowned([&] { ++taps; }));
    for (const char* text : {"one", "two", "three"}) Logger::error(text);
    // Errors queue up behind the one that is shown. Each tap closes one and uncovers the next, and
    // must not reach the stage's own listener.
    for (const char* text : {"p7\tone", "p7\ttwo", "p7\tthree"}) {
        EXPECT_EQ(text, message());
        press(850, 50);
    }
    EXPECT_FALSE(PopupLogger::isShown());
    EXPECT_EQ(0, taps);
}

TEST_F(LoggerTest, RemembersAddresses) {
    SharedObject::write("socket_logger_ips", {{"ips", Value::list({"10.0.0.1", "10.0.0.2", "10.0.0.3"})}});
    Logger::addLogger(make<PopupLogger>(stage));
    Logger::fatal("x");
    const auto stored = [] { return writeJson(SharedObject::read("socket_logger_ips")["ips"]); };

    press(50, 190, 1);  // the second one
    EXPECT_EQ(R"(["10.0.0.1","10.0.0.2","10.0.0.3"])", stored());
    // The addresses stand 50 apart, so this taps the first one. Holding the second for 1 second
    // above has removed nothing; holding it for 2 below removes it, while the first stays chosen.
    press(50, 140);
    press(50, 190, 2);
    EXPECT_EQ(R"(["10.0.0.1","10.0.0.3"])", stored());
    EXPECT_TRUE(isFirstAddressChosen());
    // Puts the focus into the address field. The tap at 150, 50 then adds the typed address, so
    // two become three.
    press(50, 50);
    input.type("10.0.0.4");
    press(150, 50);
    EXPECT_EQ(3, SharedObject::read("socket_logger_ips")["ips"].size());
}

TEST_F(LoggerTest, LinesWaitForTheirMachine) {
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    // The port is left at 0, so the system picks a free one, and getsockname() reads it back.
    // Bound but not listening, it refuses connections.
    ASSERT_EQ(0, ::bind(listener, reinterpret_cast<sockaddr*>(&address), size));
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);

    const auto queue = make<SocketQueue>();
    queue->setServer("127.0.0.1", ntohs(address.sin_port));  // refuses as yet
    queue->send("first");
    queue->send("second", "> ");
    Loop::stepUntil([] { return false; }, 1);
    ASSERT_EQ(0, listen(listener, 1));
    // Leaves time for a new attempt, since the earlier ones were refused. The lines must survive
    // them in order.
    Loop::stepUntil([] { return false; }, 4);

    const int connection = accept(listener, nullptr, nullptr);
    char text[32] = {};
    // Each line ends with a line break and a zero byte: 5 + 2 = 7 bytes for "first", and 2 + 6 + 2
    // = 10 for "second" with its prefix.
    EXPECT_EQ(17, recv(connection, text, 17, MSG_WAITALL));
    // The explicit length is needed because the text holds zero bytes.
    EXPECT_EQ(std::string("first\n\0> second\n\0", 17), std::string(text, 17));
    close(connection);
    close(listener);
}
