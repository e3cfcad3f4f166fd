/*
 * Runs HttpRequest against a real HTTP server on this machine, which answers from its own thread
 * with echoes, errors, redirects, and large, slow or waiting replies. The fixture's listeners
 * write status, body and failure into heard, so answer() can return the outcome of a call as one
 * text such as "404 failed 404". Outcomes arrive when the test calls Loop::step(), not during
 * send(). The /poll route waits until publish() supplies news, so the fixture must publish
 * something before it can shut the server down.
 */
#include <gtest/gtest.h>
#include <httplib.h>

#include "platform/base/Errors.h"
#include "platform/io/HttpRequest.h"
#include "platform/run/Loop.h"

using namespace fern;
using namespace fern::platform;

namespace {

class HttpRequestTest : public testing::Test {
protected:
    HttpRequestTest() {
        // The proxy address points to a port where no server is expected, so a request to the
        // local server would fail if it went through it.
        setenv("http_proxy", "http://127.0.0.1:1", 1);  // is for other machines
        server.Post("/echo", [](const httplib::Request& request, httplib::Response& response) {
            response.set_content(request.get_header_value("Content-Type") + "|" +
                                     request.get_header_value("User-Agent") + "|" + request.get_header_value("ACCEPT") +
                                     "|" + request.body,
                                 "text/plain");
        });
        server.Get("/missing", [](const httplib::Request&, httplib::Response& response) { response.status = 404; });
        server.Get("/file", [](const httplib::Request&, httplib::Response& response) {
            response.set_redirect("file:///etc/hostname");
        });
        server.Get("/moved",
                   [](const httplib::Request&, httplib::Response& response) { response.set_redirect("/large"); });
        server.Post("/moved",
                    [](const httplib::Request&, httplib::Response& response) { response.set_redirect("/large"); });
        server.Get("/large", [](const httplib::Request&, httplib::Response& response) {
            response.set_content(std::string(3'000'000, 'x'), "text/plain");
        });
        server.Get("/trickle", [](const httplib::Request&, httplib::Response& response) {
            // Sends one byte every 100 ms for as long as the client takes them, so the answer
            // never falls silent and never ends by itself.
            response.set_chunked_content_provider("text/plain", [](std::size_t, httplib::DataSink& sink) {
                std::this_thread::sleep_for(std::chrono::milliseconds(100));
                return sink.write("x", 1);
            });
        });
        server.Get("/poll", [this](const httplib::Request&, httplib::Response& response) {
            std::unique_lock lock(mutex);
            // Testing news under the lock means that a publish() before the wait is not missed.
            // The news is never cleared, so later polls are answered at once.
            changed.wait(lock, [this] { return !news.empty(); });
            response.set_content(news, "text/plain");
        });
        server.set_keep_alive_max_count(1);  // or its end would wait for idle connections
        // Binding on this thread makes the port known before a test asks for url().
        port = server.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server.listen_after_bind(); });

        request->status.add(unowned([this](int status) { heard += std::to_string(status) + " "; }));
        request->completed.add(unowned([this](const Bytes& body) { heard.append(body.begin(), body.end()); }));
        request->failed.add(
            unowned([this](const HttpFailure& failure) { heard += "failed " + std::to_string(failure.code); }));
    }
    ~HttpRequestTest() override {
        // A handler may still be waiting in /poll, and the server's thread could not be joined
        // until it returns, so the news has to come first. The thread must be joined before the
        // members it uses are destroyed.
        publish("end");
        request->close();
        server.stop();
        thread.join();
    }

    void publish(const std::string& text) {
        const std::lock_guard lock(mutex);
        news = text;
        changed.notify_all();
    }
    std::string url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }
    // Also checks that nothing is heard before the loop runs. An ordinary call is expected to be
    // finished within one step; a call with longPoll may come back from it with nothing heard yet.
    std::string answer(const HttpCall& call) {
        heard.clear();
        request->send(call);
        EXPECT_EQ("", heard);
        Loop::step();
        return heard;
    }

    httplib::Server server;
    int port = 0;
    std::thread thread;
    std::mutex mutex;
    std::condition_variable changed;
    std::string news;
    const Ref<HttpRequest> request = make<HttpRequest>();
    std::string heard;
};

}  // namespace

TEST_F(HttpRequestTest, SendsAndHearsOneOutcome) {
    EXPECT_EQ("200 application/x-www-form-urlencoded|Fern|*/*|{\"sid\":\"1+2=3&\"}",
              answer({url("/echo"),
                      "POST",
                      R"({"sid":"1+2=3&"})",
                      "application/x-www-form-urlencoded",
                      {{"ACCEPT", "*/*"}},
                      "Fern"}));
    EXPECT_FALSE(request->isOpen());
    EXPECT_EQ("404 failed 404", answer({url("/missing")}));
    // "200 " takes four characters and the body the rest. The redirect that was followed leaves no
    // status of its own.
    EXPECT_EQ(4u + 3'000'000, answer({url("/moved")}).size());
    // A redirected POST is not followed, so its own status 302 becomes the failure code.
    EXPECT_EQ("302 failed 302", answer({url("/moved"), "POST", "lost on the way"}));
    // A redirect may not leave HTTP for a local file, and neither may a direct request below. The
    // first number is the last status received, or 0 if no answer began.
    EXPECT_EQ("302 failed 1", answer({url("/file")}));
    EXPECT_EQ("0 failed 7", answer({"http://127.0.0.1:1/"}));
    EXPECT_EQ("0 failed 1", answer({"file:///etc/hostname"}));
    // The limit is one byte less than the body.
    EXPECT_EQ("200 failed 23", answer({.url = url("/large"), .largestAnswer = 2'999'999}));
    // /poll sends nothing at all, so patience runs out before there is a status. /trickle keeps
    // sending and would never exhaust it; only the limit on the whole time ends that call, after
    // its 200 was heard.
    EXPECT_EQ("0 failed 28", answer({.url = url("/poll"), .patience = 1}));
    EXPECT_EQ("200 failed 28", answer({.url = url("/trickle"), .longestTime = 1}));
    // A line break in the content type would start a header of its own. Such a call is refused by
    // send() itself and not reported through failed.
    EXPECT_THROW(request->send({url("/echo"), "POST", "", "a\r\nCookie: b"}), Error);

    // The switch belongs to the class, not to one request, so it must be set back or the tests
    // that follow would fail.
    HttpRequest::setNetworkReachable(false);
    EXPECT_EQ("0 failed 7", answer({url("/missing")}));
    HttpRequest::setNetworkReachable(true);
}

TEST_F(HttpRequestTest, AbandonsForANewRequest) {
    EXPECT_EQ("", answer({.url = url("/poll"), .longPoll = true}));
    EXPECT_TRUE(request->isOpen());
    // Sending again drops the open poll without a word: only the outcome of the new call is heard.
    EXPECT_EQ("404 failed 404", answer({url("/missing")}));

    request->send({.url = url("/poll"), .longPoll = true});
    publish("news");
    // A long poll does not hold up the loop, so it takes an unknown number of steps until the news
    // arrives.
    for (heard.clear(); heard.empty();) Loop::step();
    EXPECT_EQ("200 news", heard);

    // Closes the request from within its own status signal. The fixture's listener still notes the
    // 200, but neither a body nor a failure may follow.
    request->status.addOnce(unowned([this] { request->close(); }), 1);
    EXPECT_EQ("200 ", answer({url("/large")}));
}

TEST_F(HttpRequestTest, HandsOutWhatHasArrived) {
    std::size_t taken = 0;
    // takeArrived() hands over bytes that completed will not repeat. What was taken and what is
    // left must add up to the whole body, with the four characters of "200 " subtracted.
    request->progress.add(unowned([&] { taken += request->takeArrived().size(); }));
    const std::size_t rest = answer({url("/large")}).size() - 4;
    EXPECT_EQ(3'000'000u, taken + rest);
}
