/*
 * Runs jobs one by one on a single thread and keeps their callbacks until deliverResults is
 * called. Both sides share one list under a mutex: add appends at the back, the thread works on
 * the first unfinished job, and delivery takes finished ones from the front.
 */
#include "platform/run/Worker.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "platform/base/Errors.h"
#include "platform/run/BackgroundWork.h"

namespace fern::platform {

namespace {

constexpr int idleSeconds = 10;  // by then the game has let go of the last result, and the thread may sleep

class Queue final : public BackgroundWork {
public:
    static Queue& instance() {
        static Queue queue;
        return queue;
    }

    ~Queue() override {
        {
            const std::lock_guard lock(mutex_);
            isEnding_ = true;
        }
        // A running job is waited for; jobs not yet begun are dropped, since the thread checks
        // isEnding_ first.
        changed_.notify_all();
        thread_.join();
    }

    void add(std::function<void()> work, std::function<void()> done) {
        {
            const std::lock_guard lock(mutex_);
            jobs_.push_back({std::move(work), std::move(done)});
        }
        changed_.notify_all();
    }

    void deliverResults() override {
        // Counted once, so jobs that finish during these callbacks wait for the next call. No lock
        // is held here, so a callback may add work.
        for (std::size_t left = countFinished(); left > 0; --left) guarded(takeFinished().done);
    }

    void settle() override {
        std::unique_lock lock(mutex_);
        changed_.wait(lock, [&] { return finished_ == jobs_.size(); });
    }

private:
    struct Job {
        std::function<void()> work;
        std::function<void()> done;
    };

    // Jobs stay where they are while they run, so that their callbacks live and die on the game's thread.
    void runJobs() {
        std::unique_lock lock(mutex_);
        while (true) {
            const auto isWanted = [&] { return isEnding_ || finished_ < jobs_.size(); };
            for (int second = 0; second < idleSeconds && !isWanted(); ++second) {
                lock.unlock();
                Worker::whenIdle();
                lock.lock();
                changed_.wait_for(lock, std::chrono::seconds(1), isWanted);
            }
            changed_.wait(lock, isWanted);
            if (isEnding_) return;
            // The reference outlives the unlock because a deque keeps its other elements in place
            // when one is added at the back or removed from the front. With one of three jobs
            // finished this is index 1; if that one is taken meanwhile, both job and count shift
            // down together.
            const auto& work = jobs_[finished_].work;
            lock.unlock();
            try {
                work();
            } catch (...) {
                // The result stays empty, which its receiver is told.
            }
            lock.lock();
            ++finished_;
            changed_.notify_all();
            // The mutex is still held here, so whenDone must not add work.
            Worker::whenDone();
        }
    }

    std::size_t countFinished() {
        const std::lock_guard lock(mutex_);
        return finished_;
    }

    Job takeFinished() {
        const std::lock_guard lock(mutex_);
        Job first = std::move(jobs_.front());
        jobs_.pop_front();
        --finished_;
        return first;
    }

    std::mutex mutex_;
    std::condition_variable changed_;
    std::deque<Job> jobs_;  // the finished ones first
    std::size_t finished_ = 0;
    bool isEnding_ = false;
    // Declared last, so that everything runJobs uses exists before the thread starts.
    std::thread thread_{&Queue::runJobs, this};
};

}  // namespace

void Worker::add(std::function<void()> work, std::function<void()> done) {
    Queue::instance().add(std::move(work), std::move(done));
}

}  // namespace fern::platform
