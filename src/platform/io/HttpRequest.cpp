/*
 * Runs HTTP requests on one shared libcurl multi handle and reports their results as signals.
 * `send` puts the call into a `Transfer`, which the request and the engine both hold. libcurl's
 * callbacks fill it, `work` marks it as finished, and `deliverResults` lets its request dispatch
 * the signals, so none is sent from inside `send`, `settle` or `setReachable`. Closing a request
 * clears the transfer's pointer back to it and takes the transfer out of the engine.
 */
#include "platform/io/HttpRequest.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <curl/curl.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <optional>

#include "platform/base/Errors.h"
#include "platform/run/BackgroundWork.h"

namespace fern::platform {

namespace {

constexpr long connectSeconds = 30;
constexpr long mostConnections = 32;
constexpr long mostRedirects = 5;

// The colon at the end keeps out longer host names that merely begin like these. An address
// without a port does not match either.
bool isThisMachine(std::string_view url) {
    return url.starts_with("http://127.0.0.1:") || url.starts_with("http://localhost:");
}

// Whether an interface leads anywhere but back to this machine.
bool isMachineConnected() {
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) return true;  // the system does not say
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> interfaces(first, freeifaddrs);
    // The loopback flag is in the mask but not in the expected value, so an interface counts only
    // if it is up, running and not loopback.
    for (const ifaddrs* each = first; each; each = each->ifa_next)
        if ((each->ifa_flags & (IFF_UP | IFF_RUNNING | IFF_LOOPBACK)) == (IFF_UP | IFF_RUNNING)) return true;
    return false;
}

// The length is given because the zero byte would otherwise end the set. A line break inside a
// header would begin another one.
bool isOneLine(std::string_view text) { return text.find_first_of(std::string_view("\r\n\0", 3)) == text.npos; }

}  // namespace

// One request on its way.
class HttpRequest::Transfer {
public:
    explicit Transfer(HttpRequest& request) : request(&request), easy_(curl_easy_init()) {
        if (!easy_) throw Error("The network library does not start.");
    }
    // By now the handle is off the multi handle, as libcurl requires before the cleanup: the
    // engine holds a share of each started transfer until `remove` has detached it.
    ~Transfer() {
        curl_slist_free_all(headers_);
        curl_easy_cleanup(easy_);
    }

    void prepare(const HttpCall& call) {
        isAwaited = !call.longPoll;
        largestAnswer_ = call.largestAnswer;
        // `provide` reads the body while the transfer runs, after the caller's `HttpCall` may be
        // gone, so it needs a copy. The address needs none, as libcurl copies text options itself.
        body_ = call.body;
        set(CURLOPT_PRIVATE, this);
        set(CURLOPT_WRITEFUNCTION, &Transfer::receive);
        set(CURLOPT_WRITEDATA, this);
        set(CURLOPT_URL, call.url.c_str());
        if (isThisMachine(call.url)) set(CURLOPT_PROXY, "");  // the network's proxy finds no way back here
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        set(CURLOPT_FOLLOWLOCATION, call.method == "GET" ? 1L : 0L);
        set(CURLOPT_MAXREDIRS, mostRedirects);
        set(CURLOPT_CONNECTTIMEOUT, connectSeconds);
        // Silence is normal for a long poll, so only the limit for connecting applies to it.
        if (!call.longPoll) {
            set(CURLOPT_LOW_SPEED_LIMIT, 1L);  // bytes a second
            set(CURLOPT_LOW_SPEED_TIME, long(call.patience));
            set(CURLOPT_TIMEOUT, long(call.longestTime));
        }
        set(CURLOPT_TCP_KEEPALIVE, 1L);  // notices a dead connection below a long-poll
        set(CURLOPT_NOSIGNAL, 1L);
        setMethod(call.method);
        setHeaders(call);
    }

    // An error of the library goes before the status: an answer that breaks off after a 200 is
    // still a failure. Only GET follows redirections, so a POST answered with 302 ends here as a
    // failure with code 302.
    void finish(CURLcode code) {
        curl_easy_getinfo(easy_, CURLINFO_RESPONSE_CODE, &status);
        if (code != CURLE_OK)
            failure = {int(code), curl_easy_strerror(code)};
        else if (status >= 300)
            failure = {int(status), "The server answered with status " + std::to_string(status) + "."};
        isFinished = true;
    }

    CURL* easy() const { return easy_; }

    HttpRequest* request;  // null once it has been abandoned
    bool isAwaited = true;
    bool isFinished = false;
    long status = 0;
    HttpFailure failure{0, {}};
    Bytes arrived;
    bool hasNews = false;  // bytes that `progress` has not told of

private:
    template<class T>
    void set(CURLoption option, T value) {
        // libcurl takes the value as a variadic argument and cannot convert it. The caller has to
        // pass the exact type that the option expects, hence the `long` constants and the casts.
        if (const CURLcode code = curl_easy_setopt(easy_, option, value); code != CURLE_OK)
            throw Error(std::string("The request cannot be made: ") + curl_easy_strerror(code), int(code));
    }

    void setMethod(const std::string& method) {
        if (method == "GET" && body_.empty()) return;
        set(CURLOPT_POST, 1L);
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(body_.size()));
        // When a kept connection dies without an answer, the library sends a body of its own again, though the server
        // may have carried the request out. A body that can be read only once goes out only once.
        set(CURLOPT_READFUNCTION, &Transfer::provide);
        set(CURLOPT_READDATA, this);
        // Replaces only the word in the request line. A PUT, or a GET that has a body, is
        // otherwise sent like a POST.
        if (method != "POST") set(CURLOPT_CUSTOMREQUEST, method.c_str());
    }

    void setHeaders(const HttpCall& call) {
        addHeader("Expect", "");  // would cost a round trip before larger bodies
        if (!call.contentType.empty()) addHeader("Content-Type", call.contentType);
        if (!call.userAgent.empty()) set(CURLOPT_USERAGENT, call.userAgent.c_str());
        for (const auto& [name, value] : call.headers) addHeader(name, value);
        set(CURLOPT_HTTPHEADER, headers_);
    }

    // libcurl leaves out a header of its own when the list names it without a value.
    void addHeader(const std::string& name, const std::string& value) {
        if (!isOneLine(name) || !isOneLine(value)) throw Error("A header of a request has to be one line.");
        headers_ = curl_slist_append(headers_, (name + ": " + value).c_str());
    }

    // A body of 10 bytes read into a buffer of 4 goes out as 4, 4 and 2. The next call copies 0,
    // which tells libcurl that the body has ended.
    static std::size_t provide(char* bytes, std::size_t, std::size_t count, Transfer* self) {
        const std::size_t copied = self->body_.copy(bytes, count, self->sent_);
        self->sent_ += copied;
        return copied;
    }

    static std::size_t receive(const char* bytes, std::size_t, std::size_t count, Transfer* self) {
        // An answer of exactly the limit still passes. What `takeArrived` has handed out no longer
        // counts, because the sum is of the bytes held now.
        if (self->arrived.size() + count > self->largestAnswer_) return 0;  // ends the transfer as a failure
        self->arrived.insert(self->arrived.end(), bytes, bytes + count);
        self->hasNews = true;
        return count;
    }

    CURL* easy_;
    curl_slist* headers_ = nullptr;
    std::string body_;
    std::size_t sent_ = 0;
    std::size_t largestAnswer_ = 0;
};

// All requests under way. The run loop drives them.
class HttpEngine final : public BackgroundWork {
public:
    using Transfer = HttpRequest::Transfer;

    static HttpEngine& instance() {
        static auto* engine = new HttpEngine;  // outlives every request
        return *engine;
    }

    // Only a network that was expressly set unreachable stops a request here. It is listed all the
    // same, so that its failure is told at the next `deliverResults`.
    void start(std::shared_ptr<Transfer> transfer) {
        if (isReachable_.value_or(true))
            curl_multi_add_handle(multi_, transfer->easy());
        else
            transfer->finish(CURLE_COULDNT_CONNECT);
        transfers_.push_back(std::move(transfer));
    }

    void remove(const std::shared_ptr<Transfer>& transfer) {
        curl_multi_remove_handle(multi_, transfer->easy());
        std::erase(transfers_, transfer);
    }

    bool isReachable() const { return isReachable_ ? *isReachable_ : isMachineConnected(); }
    // Transfers that are cut off stay listed, and their requests hear of it at the next
    // `deliverResults`.
    void setReachable(bool reachable) {
        isReachable_ = reachable;
        if (reachable) return;
        for (const auto& transfer : transfers_) {
            if (transfer->isFinished) continue;
            curl_multi_remove_handle(multi_, transfer->easy());
            transfer->finish(CURLE_COULDNT_CONNECT);
        }
    }

    void deliverResults() override {
        work();
        // Listeners change `transfers_` during the loop, so it runs over a copy, which also keeps
        // the transfers alive. One that was closed meanwhile has no request any more and is passed
        // over.
        told_ = transfers_;  // listeners send and close
        for (const std::shared_ptr<Transfer>& transfer : told_)
            if (transfer->request) Ref<HttpRequest>(transfer->request)->deliver();
        told_.clear();
        work();  // what they ask for leaves at once
    }

    // A slow server holds driven time up once, not at every frame.
    void settle() override {
        const auto end = std::chrono::steady_clock::now() + longestWait;
        const auto isAwaited = [](const auto& transfer) { return transfer->isAwaited && !transfer->isFinished; };
        while (work(), std::ranges::any_of(transfers_, isAwaited)) {
            if (std::chrono::steady_clock::now() > end) {
                // Later calls no longer wait for these transfers, though they go on running. A
                // request sent afterwards is waited for again.
                for (const auto& transfer : transfers_) transfer->isAwaited = false;
                return;
            }
            curl_multi_poll(multi_, nullptr, 0, 20, nullptr);
        }
    }

    // Rounded up, because 0.3 milliseconds would otherwise become 0 and not sleep at all.
    void sleep(double milliseconds) { curl_multi_poll(multi_, nullptr, 0, int(std::ceil(milliseconds)), nullptr); }
    void wake() { curl_multi_wakeup(multi_); }

private:
    static constexpr std::chrono::seconds longestWait{3};
    static constexpr int mostTurns = 16;

    HttpEngine() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi_ = curl_multi_init();
        curl_multi_setopt(multi_, CURLMOPT_MAX_TOTAL_CONNECTIONS, mostConnections);
    }

    // Connecting and sending need several turns, of which one frame should hold as many as can go on at once.
    void work() {
        // Both start at 1 so that the first turn runs. The loop ends when no transfer is left,
        // when no socket is ready, or after 16 turns.
        int running = 1, active = 1;
        for (int turn = 0; turn < mostTurns && running > 0 && active > 0; ++turn) {
            curl_multi_perform(multi_, &running);
            curl_multi_poll(multi_, nullptr, 0, 0, &active);
        }

        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(multi_, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            // Copied first, because the message is no longer valid once its handle has been
            // removed.
            const CURLcode code = message->data.result;
            Transfer* transfer = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
            curl_multi_remove_handle(multi_, message->easy_handle);
            transfer->finish(code);
        }
    }

    CURLM* multi_;
    std::optional<bool> isReachable_;  // holds in place of what the system says
    std::vector<std::shared_ptr<Transfer>> transfers_;
    std::vector<std::shared_ptr<Transfer>> told_;
};

HttpRequest::HttpRequest() { HttpEngine::instance(); }
HttpRequest::~HttpRequest() { close(); }

void HttpRequest::send(const HttpCall& call) {
    // If `prepare` throws, the old request is already gone and no new one is open.
    close();
    auto transfer = std::make_shared<Transfer>(*this);
    transfer->prepare(call);
    transfer_ = transfer;
    HttpEngine::instance().start(std::move(transfer));
}

void HttpRequest::close() {
    if (!transfer_) return;
    // `told_` may still hold this transfer while listeners run, and the null pointer keeps
    // `deliverResults` from calling this request for it.
    transfer_->request = nullptr;
    HttpEngine::instance().remove(std::exchange(transfer_, nullptr));
}

bool HttpRequest::isAnswered() const { return transfer_ && transfer_->isFinished && transfer_->failure.code == 0; }

Bytes HttpRequest::takeArrived() { return transfer_ ? std::exchange(transfer_->arrived, {}) : Bytes(); }

void HttpRequest::setNetworkReachable(bool reachable) { HttpEngine::instance().setReachable(reachable); }
void HttpRequest::sleep(double milliseconds) { HttpEngine::instance().sleep(milliseconds); }
void HttpRequest::wake() { HttpEngine::instance().wake(); }
bool HttpRequest::isNetworkReachable() { return HttpEngine::instance().isReachable(); }

void HttpRequest::deliver() {
    const std::shared_ptr<Transfer> transfer = transfer_;
    if (!transfer->isFinished) {
        // However many pieces have come since the last round, they make one signal. The flag is
        // cleared first, so bytes that arrive later are announced again.
        if (std::exchange(transfer->hasNews, false)) progress.dispatch();
        return;
    }

    status.dispatch(int(transfer->status));
    if (transfer_ != transfer) return;  // a listener closed it, or sent anew
    // The body is taken and the request closed before the last signal, so a listener can call
    // `send` at once. The local pointer keeps the failure readable.
    Bytes body = takeArrived();
    close();
    if (transfer->failure.code != 0)
        failed.dispatch(transfer->failure);
    else
        completed.dispatch(body);
}

}  // namespace fern::platform
