#pragma once

#include <deque>

namespace fern {

// Keeps the last things that were pushed, the oldest at 0.
template<class T>
class CyclicList {
public:
    explicit CyclicList(std::size_t capacity) : capacity_(capacity) {}

    void push(T value) {
        if (items_.size() == capacity_) items_.pop_front();
        items_.push_back(std::move(value));
    }
    const T& at(std::size_t index) const { return items_.at(index); }
    std::size_t length() const { return items_.size(); }

private:
    std::size_t capacity_;
    std::deque<T> items_;
};

}  // namespace fern
