#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

namespace fern {

// A server on loopback: it gives the files that it was told, and keeps what is posted to it.
class HttpStub {
public:
    struct Post {
        std::string path;
        std::string body;
    };

    explicit HttpStub(int statusOfPosts = 200);
    ~HttpStub();

    std::string address() const;
    void serve(const std::string& path, std::string file);
    int requestsOf(const std::string& path) const;
    std::vector<Post> posts() const;

private:
    struct Server;
    std::unique_ptr<Server> server_;
    mutable std::mutex mutex_;
    std::map<std::string, std::string> files_;
    std::map<std::string, int> requests_;
    std::vector<Post> posts_;
};

}  // namespace fern
