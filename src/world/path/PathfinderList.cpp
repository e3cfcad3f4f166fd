#include "world/path/PathfinderList.h"

#include <algorithm>

namespace fern {

void PathfinderList::push(PathfinderNode* node) {
    if (sorted_.size() < SORTED_SIZE || node->f < sorted_.front()->f)
        addWithSorting(node);
    else
        overflow_.push_back(node);
}

// The whole list is put in order, since nodes get better while they wait and those from the overflow come as they are.
// Among equals the newest is the best.
void PathfinderList::addWithSorting(PathfinderNode* newest) {
    sorted_.push_back(newest);
    for (std::size_t next = sorted_.size() - 1; next-- > 0;) {
        PathfinderNode* const node = sorted_[next];
        std::size_t place = next;
        for (; place + 1 < sorted_.size() && sorted_[place + 1]->f > node->f; ++place)
            sorted_[place] = sorted_[place + 1];
        sorted_[place] = node;
    }
}

PathfinderNode* PathfinderList::pop() {
    if (sorted_.empty()) {
        const std::size_t end = std::min(overflowStart_ + SORTED_SIZE, overflow_.size());
        for (std::size_t i = end; i > overflowStart_; --i) sorted_.push_back(overflow_[i - 1]);
        overflowStart_ = end;
    }
    if (sorted_.empty()) return nullptr;
    PathfinderNode* const best = sorted_.back();
    sorted_.pop_back();
    return best;
}

void PathfinderList::clear() {
    sorted_.clear();
    overflow_.clear();
    overflowStart_ = 0;
}

}  // namespace fern
