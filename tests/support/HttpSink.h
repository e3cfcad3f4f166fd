#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <vector>

namespace fern {

// A server on loopback that takes what is posted to it, and answers nothing of interest.
class HttpSink {
public:
    struct Post {
        std::string path;
        std::string body;
    };

    explicit HttpSink(int status = 200);
    ~HttpSink();

    std::string address() const;
    std::vector<Post> posts() const;

private:
    struct Server;
    std::unique_ptr<Server> server_;
    mutable std::mutex mutex_;
    std::vector<Post> posts_;
};

}  // namespace fern
