#pragma once

#include "characters/heroes/Hero.h"

namespace fern {

// Something that a worker does, once, and that takes its time. It ends by completing or by being cancelled.
class AsyncCommand : public Object {
public:
    virtual void setHero(const Ref<Hero>& hero) { hero_ = hero; }
    void setCompleteCallback(const Callback<AsyncCommand*>& callback) { callback_ = callback; }

    virtual void execute() = 0;  // may complete before it returns
    virtual void cancel() = 0;   // also when it never began

protected:
    void complete() { callback_(this); }

    Ref<Hero> hero_;  // empty until it is on a worker's list

private:
    Callback<AsyncCommand*> callback_;
};

}  // namespace fern
