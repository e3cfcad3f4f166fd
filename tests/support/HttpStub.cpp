#include "tests/support/HttpStub.h"

#include <httplib.h>
#include <thread>

namespace fern {

struct HttpStub::Server {
    httplib::Server http;
    int port = 0;
    std::thread thread;
};

HttpStub::HttpStub(int statusOfPosts) : server_(std::make_unique<Server>()) {
    server_->http.Post(".*", [this, statusOfPosts](const httplib::Request& request, httplib::Response& response) {
        const std::lock_guard lock(mutex_);
        posts_.push_back({request.path, request.body});
        response.status = statusOfPosts;
        if (const auto file = files_.find(request.path); file != files_.end())
            response.set_content(file->second, "text/plain");
    });
    server_->http.Get(".*", [this](const httplib::Request& request, httplib::Response& response) {
        const std::lock_guard lock(mutex_);
        ++requests_[request.path];
        if (const auto file = files_.find(request.path); file != files_.end())
            response.set_content(file->second, "application/octet-stream");
        else
            response.status = 404;
    });
    server_->http.set_keep_alive_max_count(1);  // else stopping waits for idle connections
    server_->port = server_->http.bind_to_any_port("127.0.0.1");
    server_->thread = std::thread([this] { server_->http.listen_after_bind(); });
    while (!server_->http.is_running()) std::this_thread::yield();
}

HttpStub::~HttpStub() {
    server_->http.stop();
    server_->thread.join();
}

std::string HttpStub::address() const { return "http://127.0.0.1:" + std::to_string(server_->port); }

void HttpStub::serve(const std::string& path, std::string file) {
    const std::lock_guard lock(mutex_);
    files_[path] = std::move(file);
}

int HttpStub::requestsOf(const std::string& path) const {
    const std::lock_guard lock(mutex_);
    const auto count = requests_.find(path);
    return count == requests_.end() ? 0 : count->second;
}

std::vector<HttpStub::Post> HttpStub::posts() const {
    const std::lock_guard lock(mutex_);
    return posts_;
}

}  // namespace fern
