/*
 * Shares numbered jobs among threads that live as long as the program. Each call of `inParallel`
 * becomes a batch, from which the caller and the workers take one index after another until none
 * is left. One mutex guards all counters and the queue, and is released only while a job runs.
 */
#include "sandbox/packer/Parallel.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <exception>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

namespace fern::packer {
namespace {

struct Batch {
    std::size_t count;
    // Only a reference: it stays valid because `run` returns no earlier than the last job does.
    const std::function<void(std::size_t)>& job;
    std::size_t next = 0;
    std::size_t done = 0;
    std::exception_ptr error;
};

class Workers {
public:
    Workers() {
        auto cores = std::max(1u, std::thread::hardware_concurrency());
        // Starts at 1 because the calling thread works too: 8 cores make 7 threads. The count of
        // cores may be reported as 0, hence the `max`.
        for (unsigned i = 1; i < cores; ++i) {
            threads_.emplace_back([this](const std::stop_token& stop) { work(stop); });
        }
    }

    void run(std::size_t count, const std::function<void(std::size_t)>& job) {
        auto batch = std::make_shared<Batch>(Batch{count, job});
        std::unique_lock lock(mutex_);
        batches_.push_front(batch);  // an inner batch before the outer ones that wait for it
        changed_.notify_all();
        while (batch->next < batch->count) runOne(*batch, lock);
        // The caller takes jobs itself before it waits, so a job that starts an inner batch gets
        // on even when all workers are busy.
        changed_.wait(lock, [&] { return batch->done == batch->count; });
        std::erase(batches_, batch);
        if (batch->error) std::rethrow_exception(batch->error);
    }

private:
    void work(const std::stop_token& stop) {
        std::unique_lock lock(mutex_);
        while (changed_.wait(lock, stop, [&] { return waiting() != nullptr; })) {
            auto batch = waiting();
            runOne(*batch, lock);
        }
    }

    std::shared_ptr<Batch> waiting() const {
        auto found = std::find_if(batches_.begin(), batches_.end(), [](auto& b) { return b->next < b->count; });
        return found == batches_.end() ? nullptr : *found;
    }

    void runOne(Batch& batch, std::unique_lock<std::mutex>& lock) {
        auto index = batch.next++;
        lock.unlock();
        std::exception_ptr error;
        try {
            batch.job(index);
        } catch (...) {
            error = std::current_exception();
        }
        lock.lock();
        // Keeps the first error only; the remaining jobs of the batch still run.
        if (error && !batch.error) batch.error = error;
        if (++batch.done == batch.count) changed_.notify_all();
    }

    std::mutex mutex_;
    std::condition_variable_any changed_;
    std::deque<std::shared_ptr<Batch>> batches_;
    // Declared last, so destroyed first: the threads are stopped and joined while the mutex and
    // the queue still exist.
    std::vector<std::jthread> threads_;
};

}  // namespace

void inParallel(std::size_t count, const std::function<void(std::size_t)>& job) {
    static Workers workers;
    if (count > 0) workers.run(count, job);
}

}  // namespace fern::packer
