#pragma once

#include <atomic>
#include <filesystem>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "platform/base/Value.h"
#include "sandbox/server/RuleThread.h"
#include "sandbox/server/ServerSettings.h"

namespace httplib {
class Server;
struct Request;
struct Response;
}  // namespace httplib

namespace fern::sandbox {

class World;
struct Answer;

// What can happen to a request on its way. It is carried out whenever an answer was on its way already.
enum class Fault {
    requestLost,   // the connection ends before the request is carried out
    answerLost,    // it ends without a byte of the answer
    answerCut,     // it ends in the middle of the answer
    answerLate,    // the answer takes ten seconds
    errorStatus,   // the server fails, and carries out nothing
    webPage,       // the network answers in the server's place, with its page for guests
    brokenMessage  // the answer begins with a damaged line
};

// The game server's stand-in: HTTP on loopback in threads of its own, on the game's clock.
//
// It answers envelopes at "/" and gives the files of the content folder below "/content/". It is also the news centre,
// at "/news", and has the faces of the social network's users at "/graph/ID/picture".
class GameServer {
public:
    explicit GameServer(ServerSettings settings);
    ~GameServer();

    void start();  // at the same address each time; throws when its folders or its port are of no use
    void stop();   // ends every connection as it stands
    std::string address() const;

    // Pushes a message {action, data} to everyone who plays, as soon as they listen.
    void send(const Value& message);
    bool hasPushes();  // the player who came last has yet to hear something
    // The next request with this action ("*" is any), or for this file of the content folder, suffers the fault.
    void failNext(Fault fault, std::string action);
    void failNth(Fault fault, int n);               // from now on, whatever it is; polls do not count
    int requestCount() const { return requests_; }  // polls apart
    bool hasFaults();                               // that no request has met
    void forgetFaults();
    void speakAloud() { isAloud_ = true; }  // prints each request with the beginning of its answer
    // The next answer that holds a message with the action of this one holds this one in its place.
    void replaceNext(const Value& message);
    bool withdrawReplacement();  // false when it has been sent

    // A request of a player whose game does not run here. Nobody reads the answer.
    void hearFrom(const std::string& player, std::string_view group, std::string_view action, const Value& data);

    // The player's state as it is kept now; members can be set, also before the player's first visit.
    Value state(const std::string& player);
    void change(const std::string& player, const Value& members);

    // What has gone wrong since the last call: requests without a rule, refused ones, damaged files.
    std::vector<std::string> takeComplaints();

private:
    struct Planned {
        Fault fault;
        std::string action;
        int number = 0;  // of the request, in place of its action
    };

    void answer(const httplib::Request& request, httplib::Response& response);
    void answerNews(const httplib::Request& request, httplib::Response& response);
    void holdPoll(const Answer& poll, int connection, httplib::Response& response);
    bool waitFor(double seconds) const;  // of game time; false when the server stops meanwhile
    std::optional<Fault> takeFault(std::string_view action, int number = 0);
    void replaceIn(std::string& lines);
    void complain(const std::string& text);

    const ServerSettings settings_;
    int port_;
    RuleThread rules_;
    std::unique_ptr<World> world_;  // belongs to the rule thread
    std::unique_ptr<httplib::Server> http_;
    std::thread listener_;
    std::atomic<bool> stopping_ = false;
    std::atomic<bool> isAloud_ = false;
    std::atomic<int> requests_ = 0;
    std::mutex pushing_;          // so that a message is either in its mailbox or on the wire, however slow a thread is
    std::int64_t lastPush_ = -1;  // what leaves between two frames of the game arrives with the next one

    std::mutex mutex_;  // of what follows
    std::vector<Planned> plans_;
    std::string replacement_;
    std::vector<std::string> complaints_;
};

}  // namespace fern::sandbox
