#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern::platform {

struct HttpCall {
    std::string url;
    std::string method = "GET";
    std::string body = {};  // sent unchanged
    std::string contentType = {};
    std::vector<std::pair<std::string, std::string>> headers = {};
    std::string userAgent = {};
    int patience = 60;                    // a silence of so many seconds is a failure
    int longestTime = 120;                // the whole answer is here after so many seconds, or it is a failure, too
    std::size_t largestAnswer = 4 << 20;  // and so are more bytes
    bool longPoll = false;                // answered whenever the server has something to say: nobody waits for it
};

struct HttpFailure {
    int code;  // the network library's, or the HTTP status
    std::string text;
};

// One request at a time. A new one abandons the one under way, and nothing is heard of it again; so does the end of
// this object. Results come between frames. A status of 400 or more is a failure, and so is the
// redirection of something posted, which would arrive nowhere.
class HttpRequest : public Object {
public:
    Signal<int> status;        // comes before the completion or failure that it belongs to; 0 when unknown
    Signal<> progress;         // more of the body has arrived
    Signal<Bytes&> completed;  // brings what `takeArrived` has left of the body; it may be moved from
    Signal<const HttpFailure&> failed;

    HttpRequest();
    ~HttpRequest() override;

    void send(const HttpCall& call);
    void close();  // ends it without a signal
    bool isOpen() const { return transfer_ != nullptr; }
    bool isAnswered() const;  // the whole answer is here, and `completed` will tell of it
    Bytes takeArrived();      // what has arrived since the last call, while the request runs

    // Without a network, open and new requests fail.
    static void setNetworkReachable(bool reachable);
    static bool isNetworkReachable();

    // Sleeps until something comes over the network or another thread calls `wake`, at most for so long.
    static void sleep(double milliseconds);
    static void wake();

private:
    friend class HttpEngine;
    class Transfer;
    void deliver();

    std::shared_ptr<Transfer> transfer_;
};

}  // namespace fern::platform
