/*
 * Serves a game client over HTTP on loopback, and can spoil chosen exchanges on demand. Handlers
 * run on the library's threads but reach the World through rules_.run; values cross to the rule
 * thread and back as JSON text. mutex_ guards the planned faults, the replacement and the
 * complaints, while pushing_ keeps new messages out as a held poll takes and writes its lines.
 * Since complain() takes mutex_ on the rule thread too, nothing may hold mutex_ across rules_.run.
 */
#include "sandbox/server/GameServer.h"

#include <arpa/inet.h>
#include <httplib.h>
#include <sys/socket.h>

#include <iostream>
#include <limits>

#include "platform/base/Errors.h"
#include "platform/base/Utf.h"
#include "platform/io/Formats.h"
#include "platform/run/Clock.h"
#include "sandbox/server/World.h"

namespace fern::sandbox {

namespace {

constexpr const char* loopback = "127.0.0.1";
constexpr const char* textType = "text/plain; charset=utf-8";
constexpr double pollSeconds = 25;
constexpr double lateSeconds = 10;

// ask is getpeername or getsockname, which share a signature. The result is 0 for a descriptor
// that is no socket, has no peer when asked for one, or is not IPv4.
int portOf(int file, decltype(getpeername) ask) {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    const bool known = ask(file, reinterpret_cast<sockaddr*>(&address), &size) == 0 && address.sin_family == AF_INET;
    return known ? ntohs(address.sin_port) : 0;
}

// The server's connections: all of them, or that with one port of a client. The HTTP library keeps them to itself.
std::vector<int> connections(int serverPort, int clientPort = 0) {
    constexpr int mostFiles = 4096;
    std::vector<int> files;
    for (int file = 3; file < mostFiles; ++file) {
        const int peer = portOf(file, getpeername);
        // A listening socket has no peer and drops out. If the client runs in this process, its
        // own end has the server's port as its peer, so the getsockname test keeps that out.
        if (peer != 0 && (clientPort == 0 || peer == clientPort) && portOf(file, getsockname) == serverPort)
            files.push_back(file);
    }
    return files;
}

// Without another byte.
void cutConnections(int serverPort, int clientPort = 0) {
    for (const int file : connections(serverPort, clientPort)) shutdown(file, SHUT_RDWR);
}

// Searches the text without parsing it: {"id":"7","action":"long_pull"} gives long_pull. There
// must be no space around the colon. The result points into the argument, which must outlive it,
// and is empty without a match.
std::string_view actionOf(std::string_view envelope) {
    constexpr std::string_view member = "\"action\":\"";
    const std::size_t place = envelope.find(member);
    if (place == envelope.npos) return {};
    envelope.remove_prefix(place + member.size());
    return envelope.substr(0, envelope.find('"'));
}

void printExchange(std::string_view envelope, const std::string& lines) {
    constexpr std::size_t mostShown = 400;
    std::string text = "request " + std::string(actionOf(envelope)) + " " + std::string(envelope) + "\n";
    for (const std::string& line : split(lines, "\r\n"))
        if (!line.empty()) text += "  " + line.substr(0, mostShown) + "\n";
    std::cout << text << std::flush;
}

void sendHalf(const std::string& lines, httplib::Response& response) {
    // Announces a byte more than there is, writes half and returns false, which makes the library
    // give up: of 100 bytes the client is told 101 and gets 50. The provider runs after the
    // handler has returned, hence the captured copy.
    response.set_content_provider(lines.size() + 1, textType,
                                  [lines](std::size_t, std::size_t, httplib::DataSink& sink) {
                                      sink.write(lines.data(), lines.size() / 2);
                                      return false;
                                  });
}

}  // namespace

GameServer::GameServer(ServerSettings given) : settings_(std::move(given)), port_(settings_.port) {}

GameServer::~GameServer() {
    stop();
    rules_.run([this] { world_.reset(); });
}

std::string GameServer::address() const {
    return "http://" + std::string(loopback) + ":" + std::to_string(port_) + "/";
}

void GameServer::start() {
    if (http_) return;
    auto http = std::make_unique<httplib::Server>();
    http->new_task_queue = [] { return new httplib::ThreadPool(16); };
    // A client keeps its connection, see Mailbox.
    http->set_keep_alive_timeout(3600);
    http->set_keep_alive_max_count(std::numeric_limits<std::size_t>::max());
    http->set_tcp_nodelay(true);
    http->Get("/content/(.+)", [this](const httplib::Request& request, httplib::Response& response) {
        rules_.run([&] { world_->hear(request.remote_port); });
        const auto file = readContentFile(settings_.content, request.matches[1]);
        // takeFault is asked second, so that a missing file does not use up a planned fault.
        if (file && !takeFault(std::string(request.matches[1])))
            response.set_content(*file, "application/octet-stream");
        else
            response.status = 404;
    });
    http->Get(R"(/graph/(\w+)/picture)", [this](const httplib::Request& request, httplib::Response& response) {
        rules_.run([&] { world_->hear(request.remote_port); });
        const auto face = readContentFile(settings_.content, "face_" + std::string(request.matches[1]) + ".png");
        face ? response.set_content(*face, "image/png") : void(response.status = 404);
    });
    // The library takes a body of this content type for a form, and refuses a long one, unless it is read by hand.
    http->Post(
        ".*", [this](const httplib::Request& request, httplib::Response& response, const httplib::ContentReader& read) {
            httplib::Request whole = request;
            read([&whole](const char* data, std::size_t size) {
                whole.body.append(data, size);
                return true;
            });
            rules_.run([&] { world_->hear(request.remote_port); });
            // Nobody reads analytics records and error notices here.
            if (request.path == "/") answer(whole, response);
            if (request.path == "/news") answerNews(whole, response);
        });

    // The library's own options would let two servers share a port.
    http->set_socket_options([](int socket) {
        // Lets the next start() take the same port while connections of the last run linger in
        // TIME_WAIT.
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    // With port 0 the system chooses one at the first start, and port_ keeps it for later starts.
    if (port_ == 0)
        port_ = http->bind_to_any_port(loopback);
    else if (!http->bind_to_port(loopback, port_))
        throw Error("The game server cannot use port " + std::to_string(port_) + ".");

    rules_.run([this] {
        world_.reset();
        world_ = std::make_unique<World>(settings_, address() + "content/",
                                         [this](const std::string& text) { complain(text); });
    });
    stopping_ = false;
    http_ = std::move(http);
    // The thread borrows the server, so stop() must join it before http_ is reset. The wait below
    // ensures that the library is running, as its stop() has no effect before.
    listener_ = std::thread([server = http_.get()] { server->listen_after_bind(); });
    while (!http_->is_running()) std::this_thread::yield();
}

void GameServer::stop() {
    if (!http_) return;
    // The order matters: the flag releases held polls and late answers from their loops, the
    // library stops listening, and the cut wakes threads that wait for a next request. Without the
    // cut the join could last as long as the keep-alive time.
    stopping_ = true;
    http_->stop();
    cutConnections(port_);
    listener_.join();
    http_.reset();
}

void GameServer::send(const Value& message) {
    // Keeps the message from slipping in between a held poll's taking of lines and its writing of
    // them.
    const std::lock_guard lock(pushing_);
    rules_.run([this, text = writeJson(message)] { world_->push(readJson(text)); });
}

bool GameServer::hasPushes() {
    const std::lock_guard lock(pushing_);
    return lastPush_ == platform::Clock::now() || rules_.run([&] { return world_->hasPushes(); });
}

void GameServer::failNext(Fault fault, std::string action) {
    const std::lock_guard lock(mutex_);
    plans_.push_back({fault, std::move(action)});
}

void GameServer::failNth(Fault fault, int n) {
    const std::lock_guard lock(mutex_);
    // The number is absolute: after 7 counted requests, n = 2 plans for number 9, the second from
    // now.
    plans_.push_back({fault, {}, requests_ + n});
}

bool GameServer::hasFaults() {
    const std::lock_guard lock(mutex_);
    return !plans_.empty();
}

void GameServer::hearFrom(const std::string& player, std::string_view group, std::string_view action,
                          const Value& data) {
    const Value envelope{{"id", player}, {"type", group}, {"action", action}, {"data", data}};
    const std::lock_guard lock(pushing_);
    rules_.run([this, text = writeJson(envelope)] { world_->hearAside(readJson(text)); });
}

void GameServer::replaceNext(const Value& message) {
    const std::lock_guard lock(mutex_);
    replacement_ = writeJson(message);
}

bool GameServer::withdrawReplacement() {
    const std::lock_guard lock(mutex_);
    return !std::exchange(replacement_, {}).empty();
}

void GameServer::replaceIn(std::string& lines) {
    const std::lock_guard lock(mutex_);
    if (replacement_.empty()) return;
    // Relies on messages that begin with their action and end in \r\n; JSON escapes line breaks
    // within strings, so the first \r ends the message. Without a match the replacement waits for
    // a later answer.
    const std::size_t start = lines.find("{\"action\":\"" + std::string(actionOf(replacement_)) + '"');
    if (start != lines.npos) lines.replace(start, lines.find('\r', start) - start, std::exchange(replacement_, {}));
}

void GameServer::forgetFaults() {
    const std::lock_guard lock(mutex_);
    plans_.clear();
}

Value GameServer::state(const std::string& player) {
    // Written on the rule thread and read back on the caller's, so changes to the result do not
    // reach the player.
    return readJson(rules_.run([&] { return writeJson(world_->player(player).state()); }));
}

void GameServer::change(const std::string& player, const Value& members) {
    rules_.run([&, text = writeJson(members)] { world_->change(player, readJson(text)); });
}

std::vector<std::string> GameServer::takeComplaints() {
    const std::lock_guard lock(mutex_);
    return std::exchange(complaints_, {});
}

void GameServer::complain(const std::string& text) {
    constexpr std::size_t mostKept = 100;
    const std::lock_guard lock(mutex_);
    std::clog << text << std::endl;
    if (complaints_.size() < mostKept) complaints_.push_back(text);
}

void GameServer::answer(const httplib::Request& request, httplib::Response& response) {
    const std::string_view action = actionOf(request.body);
    // Polls pass 0, which matches no numbered plan, and are not counted; a plan by name can still
    // hit them.
    const std::optional<Fault> fault = takeFault(action, action == "long_pull" ? 0 : ++requests_);
    if (fault == Fault::requestLost) return cutConnections(port_, request.remote_port);
    if (fault == Fault::errorStatus) {
        response.status = 500;
        return;
    }
    // Such pages begin with anything, here with a byte order mark.
    if (fault == Fault::webPage)
        return response.set_content("\xEF\xBB\xBF<html>Welcome to our hotel!</html>", "text/html");

    Answer answer;
    try {
        // The faults above return before the rules have run. Those below leave the World changed,
        // though the client may see nothing of it.
        answer = rules_.run([&] { return world_->answer(request.body); });
    } catch (const std::exception& error) {
        complain("Refused the request \"" + std::string(actionOf(request.body)) + "\": " + error.what());
        response.status = 400;
        return;
    }

    if (isAloud_ && !answer.waits) printExchange(request.body, answer.lines);
    replaceIn(answer.lines);
    if (fault == Fault::answerLost) return cutConnections(port_, request.remote_port);
    if (answer.waits) return holdPoll(answer, request.remote_port, response);
    if (fault == Fault::answerCut) return sendHalf(answer.lines, response);
    if (fault == Fault::answerLate && !waitFor(lateSeconds)) return cutConnections(port_, request.remote_port);
    // Lost and cut answers have returned already, so the World is not told that they were sent.
    rules_.run([&] { world_->sent(answer); });
    if (fault == Fault::brokenMessage) answer.lines.insert(0, "{\"action\":\"drop\",\"data\":{\"dro\r\n");
    response.set_content(answer.lines, textType);
}

void GameServer::answerNews(const httplib::Request& request, httplib::Response& response) {
    // Counted like other requests, but without an action no plan by name can hit it, not even "*".
    const std::optional<Fault> fault = takeFault({}, ++requests_);
    if (fault == Fault::requestLost) return cutConnections(port_, request.remote_port);
    try {
        const std::optional<std::string> text = rules_.run([&] { return world_->answerNews(request.body); });
        if (fault == Fault::answerLost) return cutConnections(port_, request.remote_port);
        text ? response.set_content(*text, textType) : void(response.status = 403);
    } catch (const std::exception& error) {
        complain(std::string("The news centre refused a post: ") + error.what());
        response.status = 400;
    }
}

// The answer begins at once and ends when there are messages, or when the time is up. Nobody waits for a client that
// has abandoned it.
void GameServer::holdPoll(const Answer& poll, int connection, httplib::Response& response) {
    const std::int64_t end = platform::Clock::now() + std::int64_t(pollSeconds * 1000);
    const auto isOpen = [this](int other) { return !connections(port_, other).empty(); };
    // Copies what it uses, the poll included, because the library calls it after the handler has
    // returned.
    const auto provide = [=, this](std::size_t, httplib::DataSink& sink) {
        // waitFor(0) is one short pause between tries. It runs when the round's lock is released,
        // so that send() gets its turn.
        for (; !stopping_; waitFor(0)) {
            const std::lock_guard lock(pushing_);
            // Asked before the lines are taken, so that a poll found abandoned takes none.
            if (!sink.is_writable()) break;
            std::optional<std::string> lines = rules_.run([&] { return world_->pushes(poll, connection, isOpen); });
            if (!lines && platform::Clock::now() >= end) lines = "\r\n";
            if (lines) {
                sink.write(lines->data(), lines->size());
                sink.done();
                lastPush_ = platform::Clock::now();
                return true;
            }
        }
        return false;
    };
    response.set_chunked_content_provider(textType, provide);
}

bool GameServer::waitFor(double seconds) const {
    const std::int64_t end = platform::Clock::now() + std::int64_t(seconds * 1000);
    // A script runs faster than the clock on the wall, and must not wait for this.
    const std::chrono::milliseconds pause(platform::Clock::isDriven() ? 2 : 20);
    // Sleeps at least once, even for 0 seconds. The pause is real time, but the end is measured on
    // the game's clock.
    do std::this_thread::sleep_for(pause);
    while (!stopping_ && platform::Clock::now() < end);
    return !stopping_;
}

std::optional<Fault> GameServer::takeFault(std::string_view action, int number) {
    const std::lock_guard lock(mutex_);
    for (auto plan = plans_.begin(); plan != plans_.end(); ++plan) {
        const bool isNamed = !action.empty() && (plan->action == action || plan->action == "*");
        // A numbered plan goes by its number alone, the others by name. The first that fits, in
        // the order of planning, is spent.
        if (plan->number > 0 ? plan->number != number : !isNamed) continue;
        const Fault fault = plan->fault;
        plans_.erase(plan);
        return fault;
    }
    return {};
}

}  // namespace fern::sandbox
