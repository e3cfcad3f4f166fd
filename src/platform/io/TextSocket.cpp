/*
 * Uses libcurl to open a plain connection and send zero-ended texts without blocking. TextSocket
 * checks the address and owns a Connection, whose deliverResults has to be called again and again:
 * first it drives the connecting, later it sends what is waiting and looks whether the peer is
 * still there. Errors on the way are only noted in failure_, and deliverResults reports them once
 * it has closed the connection.
 */
#include "platform/io/TextSocket.h"

#include <curl/curl.h>

#include "platform/base/Errors.h"
#include "platform/run/BackgroundWork.h"

namespace fern::platform {

class TextSocket::Connection final : public BackgroundWork {
public:
    Connection(TextSocket& socket, const std::string& host, std::uint32_t port)
        : socket_(socket), multi_(curl_multi_init()), easy_(curl_easy_init()) {
        curl_easy_setopt(easy_, CURLOPT_URL, ("http://" + host + ":" + std::to_string(port)).c_str());
        // libcurl stops after connecting, so no HTTP request is sent. The empty proxy below also
        // overrules one set in the environment.
        curl_easy_setopt(easy_, CURLOPT_CONNECT_ONLY, 1L);
        curl_easy_setopt(easy_, CURLOPT_PROXY, "");
        curl_easy_setopt(easy_, CURLOPT_NOSIGNAL, 1L);
        curl_multi_add_handle(multi_, easy_);
    }
    ~Connection() override {
        curl_multi_remove_handle(multi_, easy_);
        curl_easy_cleanup(easy_);
        curl_multi_cleanup(multi_);
    }

    bool isConnected() const { return isConnected_; }

    // "hi" goes out as three bytes. What cannot be sent at once waits for the next deliverResults.
    void send(std::string_view text) {
        (waiting_ += text) += '\0';
        flush();
    }

    void deliverResults() override {
        const Ref<TextSocket> keep = &socket_;
        if (isConnected_) {
            flush();
            checkPeer();
        } else {
            connect();
        }
        // Listeners may close the socket, and this connection with it.
        if (failure_ != CURLE_OK) {
            // The failure is copied and the socket held by keep, because close destroys this
            // connection. Closing comes first, so that a listener can connect again without losing
            // the new connection.
            const Failure failure{int(failure_), curl_easy_strerror(failure_)};
            keep->close();
            keep->failed.dispatch(failure);
        } else if (std::exchange(hasNews_, false)) {
            keep->connected.dispatch();
        }
    }

private:
    void connect() {
        int count = 0;
        curl_multi_perform(multi_, &count);
        const CURLMsg* message = curl_multi_info_read(multi_, &count);
        if (!message || message->msg != CURLMSG_DONE) return;
        failure_ = message->data.result;
        isConnected_ = hasNews_ = failure_ == CURLE_OK;
    }

    void flush() {
        while (!waiting_.empty()) {
            std::size_t sent = 0;
            const CURLcode code = curl_easy_send(easy_, waiting_.data(), waiting_.size(), &sent);
            if (code != CURLE_OK && code != CURLE_AGAIN) failure_ = code;
            if (code != CURLE_OK) return;
            waiting_.erase(0, sent);
        }
    }

    // What the other side says is of no interest, only whether it is still there.
    void checkPeer() {
        char ignored[256];
        std::size_t count = 0;
        const CURLcode code = curl_easy_recv(easy_, ignored, sizeof ignored, &count);
        // Success with no bytes means that the peer has closed the connection. CURLE_OK would not
        // count as a failure, so it becomes a receive error.
        if (code != CURLE_AGAIN && (code != CURLE_OK || count == 0))
            failure_ = code == CURLE_OK ? CURLE_RECV_ERROR : code;
    }

    TextSocket& socket_;
    CURLM* multi_;
    CURL* easy_;
    std::string waiting_;
    bool isConnected_ = false;
    bool hasNews_ = false;
    CURLcode failure_ = CURLE_OK;
};

// Defined here, where Connection is complete, as unique_ptr has to be able to delete it.
TextSocket::TextSocket() = default;
TextSocket::~TextSocket() = default;

void TextSocket::connect(const std::string& host, std::uint32_t port) {
    // The host is pasted into an address, where a slash, colon or @ would change the meaning. A
    // refused address leaves the earlier connection alone, as it is replaced only after this
    // check.
    const bool isPlausible =
        host.find_first_not_of("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789.-") == host.npos &&
        !host.empty() && port > 0 && port < 65536;
    if (!isPlausible) throw Error("There can be no socket at \"" + host + "\", port " + std::to_string(port) + ".");
    connection_ = std::make_unique<Connection>(*this, host, port);
}

bool TextSocket::isConnected() const { return connection_ && connection_->isConnected(); }

void TextSocket::send(std::string_view text) {
    if (!isConnected()) throw Error("The socket is not connected.");
    connection_->send(text);
}

void TextSocket::close() { connection_.reset(); }

}  // namespace fern::platform
