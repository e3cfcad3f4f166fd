#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <future>
#include <memory>
#include <mutex>
#include <thread>

namespace fern::sandbox {

// The thread that runs the server's rules and owns all of its values, which never travel between threads. What comes
// and goes is plain data.
class RuleThread {
public:
    RuleThread() : thread_([this] { work(); }) {}
    ~RuleThread() {
        add(nullptr);
        thread_.join();
    }

    // Waits for the result; what the job throws is thrown here.
    template<class F>
    auto run(F&& job) {
        // The result can be there a moment before the task has ended.
        const auto task = std::make_shared<std::packaged_task<std::invoke_result_t<F&>()>>(std::ref(job));
        auto result = task->get_future();
        add([task] { (*task)(); });
        return result.get();
    }

private:
    void add(std::function<void()> job) {
        const std::lock_guard lock(mutex_);
        jobs_.push_back(std::move(job));
        changed_.notify_one();
    }
    void work() {
        while (true) {
            std::unique_lock lock(mutex_);
            changed_.wait(lock, [this] { return !jobs_.empty(); });
            const std::function<void()> job = std::move(jobs_.front());
            jobs_.pop_front();
            lock.unlock();
            if (!job) return;
            job();
        }
    }

    std::mutex mutex_;
    std::condition_variable changed_;
    std::deque<std::function<void()>> jobs_;
    std::thread thread_;
};

}  // namespace fern::sandbox
