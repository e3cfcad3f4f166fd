#include "platform/base/Object.h"

namespace fern {

namespace {
// Keeps references that a destructor hands out from destroying the object a second time.
constexpr int dying = 1 << 30;
}  // namespace

Object::~Object() {
    --livingCount_;
    if (!watch_) return;
    watch_->object = nullptr;
    if (--watch_->watchers == 0) delete watch_;
}

const Property* Object::property(std::string_view) const { return nullptr; }

void Object::destroyNow() const {
    refs_ = dying;
    if (watch_) {
        watch_->object = nullptr;
        ++watchedDeaths_;
    }
    delete this;
}

Object::Watch* Object::watch() const {
    if (!watch_) watch_ = new Watch{refs_ < dying ? const_cast<Object*>(this) : nullptr, 1};
    return watch_;
}

}  // namespace fern
