#pragma once

#include <string>

#include "platform/base/Value.h"

namespace fern {

// A condition on members of shared data. They are read when it is evaluated; a missing one is
// neither less nor more than anything.
class Comparison {
public:
    enum Operator {
        INVALID = -1,
        LESS,
        LESS_OR_EQUAL,
        MORE,
        MORE_OR_EQUAL,
        EQUAL,
        NOT_EQUAL,
        IN,      // the left value is the name of a member of the right one
        NOT_IN,  // it is not
    };

    Comparison(Value lhs, std::string lfield, int operation, Value rhs, std::string rfield)
        : lhs_(std::move(lhs)), lfield_(std::move(lfield)), operation_(operation), rhs_(std::move(rhs)),
          rfield_(std::move(rfield)) {}

    bool evaluate() const;

private:
    Value lhs_;
    std::string lfield_;
    int operation_;
    Value rhs_;
    std::string rfield_;
};

class ComparisonWithValue : public Comparison {
public:
    ComparisonWithValue(Value lhs, std::string lfield, int operation, Value value)
        : Comparison(std::move(lhs), std::move(lfield), operation, {{"value", std::move(value)}}, "value") {}
};

}  // namespace fern
