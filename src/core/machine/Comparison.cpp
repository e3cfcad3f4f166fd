/*
 * Looks both members up afresh on each call, then compares them as numbers for the four orderings
 * and as values for equality, or takes the left one as a member name.
 */
#include "core/machine/Comparison.h"

#include <limits>

#include "platform/base/Errors.h"

namespace fern {

bool Comparison::evaluate() const {
    // Each ordering with NaN is false, so neither LESS nor MORE_OR_EQUAL holds when toReal falls
    // back on it.
    constexpr double missing = std::numeric_limits<double>::quiet_NaN();
    const Value &left = lhs_[lfield_], &right = rhs_[rfield_];

    switch (operation_) {
    case INVALID:
        return false;
    case LESS:
        return left.toReal(missing) < right.toReal(missing);
    case LESS_OR_EQUAL:
        return left.toReal(missing) <= right.toReal(missing);
    case MORE:
        return left.toReal(missing) > right.toReal(missing);
    case MORE_OR_EQUAL:
        return left.toReal(missing) >= right.toReal(missing);
    case EQUAL:
        return left == right;
    case NOT_EQUAL:
        return !(left == right);
    case IN:
        return right.has(left.toText());
    case NOT_IN:
        return !right.has(left.toText());
    // operation_ is a plain int, so numbers outside the enum can get here.
    default:
        throw Error("Operator " + std::to_string(operation_) + " undefined");
    }
}

}  // namespace fern
