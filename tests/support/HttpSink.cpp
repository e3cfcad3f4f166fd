#include "tests/support/HttpSink.h"

#include <httplib.h>
#include <thread>

namespace fern {

struct HttpSink::Server {
    httplib::Server http;
    int port = 0;
    std::thread thread;
};

HttpSink::HttpSink(int status) : server_(std::make_unique<Server>()) {
    server_->http.Post(".*", [this, status](const httplib::Request& request, httplib::Response& response) {
        const std::lock_guard lock(mutex_);
        posts_.push_back({request.path, request.body});
        response.status = status;
    });
    server_->http.set_keep_alive_max_count(1);  // else stopping waits for idle connections
    server_->port = server_->http.bind_to_any_port("127.0.0.1");
    server_->thread = std::thread([this] { server_->http.listen_after_bind(); });
    while (!server_->http.is_running()) std::this_thread::yield();
}

HttpSink::~HttpSink() {
    server_->http.stop();
    server_->thread.join();
}

std::string HttpSink::address() const { return "http://127.0.0.1:" + std::to_string(server_->port); }

std::vector<HttpSink::Post> HttpSink::posts() const {
    const std::lock_guard lock(mutex_);
    return posts_;
}

}  // namespace fern
