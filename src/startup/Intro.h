#pragma once

#include <string>
#include <vector>

#include "platform/base/Signal.h"

namespace fern {

// Placeholder: the comic of the beginning.
class Intro : public Object {
public:
    Signal<> started;    // its pictures are there
    Signal<> completed;  // or skipped

    explicit Intro(std::vector<std::string>) {}
    void start() {
        started.dispatch();
        completed.dispatch();
    }
};

}  // namespace fern
