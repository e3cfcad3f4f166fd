/*
 * Runs a set of loaders as one. Each child waits in `pending_`; its complete or error event leads
 * to `childDone`, which takes it off, and the batch finishes when that list becomes empty. With
 * `stopOnError` a failure instead sets `stopped_`, and later child events are ignored until `load`
 * clears it.
 */
#include "lumencore/loading/BatchedLoader.h"

namespace fern::lumencore {

BatchedLoader::BatchedLoader(Device& device, std::string name, std::string url, const Listener& onComplete)
    : Loader(device, std::move(name), std::move(url), onComplete) {
    outlivesContext = true;
}

void BatchedLoader::addChildren(const std::vector<Ref<Loader>>& children) {
    for (const Ref<Loader>& child : children) {
        child->outlivesContext = true;
        pending_.push_back(child);
        children_[child->name()] = child;
    }
    // All children are pending before the first one starts: with two that finish inside `load`,
    // starting the first too early would empty the list and complete the batch.
    if (!started_) return;
    for (const Ref<Loader>& child : children) startChild(*child);
}

Ref<Loader> BatchedLoader::getChild(const std::string& name) const {
    const auto found = children_.find(name);
    return found == children_.end() ? nullptr : found->second;
}

void BatchedLoader::load() {
    start();
    started_ = true;
    stopped_ = false;
    const std::vector<Ref<Loader>> starting = pending_;  // children may be done before their `load` returns
    for (const Ref<Loader>& child : starting) startChild(*child);
}

void BatchedLoader::startChild(Loader& child) {
    child.addSingleTimeListener(COMPLETE, bind(this, &BatchedLoader::onChildComplete));
    child.addSingleTimeListener(ERROR, bind(this, &BatchedLoader::onChildError));
    child.load();
}

void BatchedLoader::onChildComplete(std::string_view name) {
    if (stopped_) return;
    childDone(name);
}

void BatchedLoader::onChildError(std::string_view name) {
    if (stopped_) return;
    if (!stopOnError) return childDone(name);

    // The failed child stays pending, so the next `load` starts it again.
    stopped_ = true;
    dispatch(ERROR, std::string_view(this->name()));
}

void BatchedLoader::childDone(std::string_view name) {
    const auto done =
        std::find_if(pending_.begin(), pending_.end(), [&](auto& child) { return child->name() == name; });
    if (done == pending_.end()) return;
    const Ref<Loader> child = *done;
    pending_.erase(done);
    if (child->isCompleted()) dispatch(CHILD_COMPLETE, std::string_view(child->name()));
    // Checked after the event, as a listener may have added children.
    if (pending_.empty()) finish();
}

}  // namespace fern::lumencore
