/*
 * Builds checks for trees of Value. A Form holds one function, check_, and the factories here
 * combine the functions of smaller forms into larger ones. sift() runs the check, which changes
 * the data in place: lists lose faulty items, and spare values are emptied. An Inspection travels
 * along, keeps the path to the current spot, words the first fault and counts them all, so even a
 * usable verdict can carry a fault.
 */
#include "link/Form.h"

#include <algorithm>
#include <cmath>

#include "platform/io/Formats.h"

namespace fern {

namespace {

constexpr double largestPlainNumber = 1e15;
constexpr std::size_t longestPlainText = 4096;
constexpr std::size_t longestPlainList = 1000;
constexpr std::size_t deepest = 24;

std::string describe(const Value& value) {
    constexpr std::size_t longestQuoted = 40;
    if (value.isMissing()) return "missing";
    if (value.isList()) return "a list of " + std::to_string(value.size());
    if (value.isObject()) return "an object";
    if (value.text().size() > longestQuoted) return "a text of " + std::to_string(value.text().size()) + " bytes";
    return value.isText() ? writeJson(value) : value.toText();
}

}  // namespace

// One walk through the data: where it stands, and what it has found.
class Form::Inspection {
public:
    struct Step {
        std::string_view name;
        std::size_t index = 0;  // of an item, which has no name
    };

    template<class Look>
    bool enter(Step step, Value& data, const Look& look) {
        path_.push_back(step);
        const bool isUsable = look(data, *this);
        path_.pop_back();
        return isUsable;
    }

    bool reject(const Value& found, std::string_view wanted) {
        // Only the first fault is put in words, such as "data.items[3].name is missing, but has to
        // be a text of at most 64 bytes"; later ones are just counted. Returning false lets a
        // check end with this call.
        if (faults_++ == 0) first_ = place() + " is " + describe(found) + ", but has to be " + std::string(wanted);
        return false;
    }

    std::size_t depth() const { return path_.size(); }
    std::string fault() const {
        return faults_ > 1 ? first_ + " (" + std::to_string(faults_) + " faults in all)" : first_;
    }

private:
    std::string place() const {
        constexpr std::size_t longestName = 40;
        std::string text = "data";
        for (const Step& step : path_)
            text += step.name.empty() ? "[" + std::to_string(step.index) + "]"
                                      : "." + std::string(step.name.substr(0, longestName));
        return text;
    }

    std::vector<Step> path_;
    std::string first_;
    int faults_ = 0;
};

// The data may have been altered even when the verdict is unusable, since a list drops its faulty
// items before it counts the rest.
Form::Verdict Form::sift(Value& data) const {
    Inspection inspection;
    const bool isUsable = check_(data, inspection);
    return {isUsable, inspection.fault()};
}

// --- Single values

Form Form::unread() {
    return Form([](Value&, Inspection&) { return true; });
}

Form Form::plain() { return Form(isPlain); }

bool Form::isPlain(Value& data, Inspection& inspection) {
    // The root of the whole data has depth 0, so a value 24 steps below it passes and one at 25
    // fails. This also bounds the recursion below.
    if (data.text().size() > longestPlainText || data.size() > longestPlainList || inspection.depth() > deepest ||
        (data.isNumber() && std::abs(data.toReal()) > largestPlainNumber))
        return inspection.reject(data, "of a sensible size");

    for (std::size_t i = 0; i < data.items().size(); ++i)
        if (!inspection.enter({.index = i}, data.edit()[i], isPlain)) return false;
    for (const auto [name, member] : data.members())
        if (Value inner = member; !inspection.enter({name}, inner, isPlain)) return false;
    return true;
}

Form Form::number(double least, double most) {
    return Form([=](Value& data, Inspection& inspection) {
        // What cannot be read as a number becomes NAN, which fails both comparisons and so needs
        // no test of its own.
        const double value = data.toReal(NAN);
        return (least <= value && value <= most) ||
               inspection.reject(data, "a number from " + Value(least).toText() + " to " + Value(most).toText());
    });
}

Form Form::text(std::size_t longest) {
    return Form([=](Value& data, Inspection& inspection) {
        return data.isNumber() || (data.isText() && !data.isMissing() && data.text().size() <= longest) ||
               inspection.reject(data, "a text of at most " + std::to_string(longest) + " bytes");
    });
}

// --- Values that hold others

Form Form::list(Form item, std::size_t longest, std::size_t shortest) {
    return Form([=](Value& data, Inspection& inspection) {
        if (!data.isList() || data.size() < shortest || data.size() > longest)
            return inspection.reject(data, "a list of " + std::to_string(shortest) + " to " + std::to_string(longest));
        std::size_t index = 0;
        std::vector<Value> kept;
        // The index counts the items as they were sent, so a fault names the original position
        // even after others were dropped.
        for (Value& one : data.edit())
            if (inspection.enter({.index = index++}, one, item.check_)) kept.push_back(one);
        data.edit() = std::move(kept);
        // With a shortest of 2, five items of which three are faulty still pass with two left;
        // four faulty ones leave one, and the whole list fails.
        return data.size() >= shortest;
    });
}

Form Form::wholeList(Form item, std::size_t longest) {
    return Form([all = list(item, longest)](Value& data, Inspection& inspection) {
        // Taken before the check, because list() removes faulty items: three sent and two kept is
        // a failure here, where list() alone could accept it.
        const std::size_t sent = data.size();
        return all.check_(data, inspection) && data.size() == sent;
    });
}

Form Form::tuple(std::vector<Form> items) {
    return Form([=](Value& data, Inspection& inspection) {
        if (!data.isList() || data.size() > longestPlainList) return inspection.reject(data, "a short list");
        for (std::size_t i = 0; i < std::max(items.size(), data.size()); ++i) {
            // Takes the place of an item that was not sent. With three forms and two items, the
            // third form sees a missing value and passes only if it allows that, as optional()
            // does. Items beyond the forms have to be plain.
            Value absent;
            Value& item = i < data.size() ? data.edit()[i] : absent;
            const bool isUsable = i < items.size() ? inspection.enter({.index = i}, item, items[i].check_)
                                                   : inspection.enter({.index = i}, item, isPlain);
            if (!isUsable) return false;
        }
        return true;
    });
}

// Members without a form of their own are held to plain(), and spare() empties an unfit one
// instead of losing the record.
Form Form::record(std::vector<Named> members) { return record(std::move(members), plain().spare()); }

Form Form::record(std::vector<Named> members, Form further) {
    return Form([=](Value& data, Inspection& inspection) {
        if (data.isList() && data.size() == 0) data = Value::object();  // not every language tells the two apart
        if (!data.isObject() || data.size() > longestPlainList) return inspection.reject(data, "an object");

        const auto siftMember = [&](std::string_view name, const Form& form) {
            Value member = data[name];
            if (!inspection.enter({name}, member, form.check_)) return false;
            // Written back because the form worked on a copy, in which it may have dropped or
            // emptied something. A member that was not sent is not added.
            if (data.has(name)) data.set(name, member);
            return true;
        };
        for (const Named& member : members)
            if (!siftMember(member.name, member.form)) return false;
        for (const auto [name, value] : data.members())
            if (std::ranges::find(members, name, &Named::name) == members.end() && !siftMember(name, further))
                return false;
        return true;
    });
}

Form Form::by(std::string_view member, std::vector<Named> cases, Form otherwise) {
    return Form([=](Value& data, Inspection& inspection) {
        const auto chosen = std::ranges::find(cases, data[member].toText(), &Named::name);
        // The chosen form checks the whole data, not just the member that selected it.
        return (chosen == cases.end() ? otherwise : chosen->form).check_(data, inspection);
    });
}

// --- More or less strict

Form Form::optional() const {
    return Form(
        [check = check_](Value& data, Inspection& inspection) { return data.isMissing() || check(data, inspection); });
}

Form Form::spare() const {
    // For a list [1, "x", 3], a spare number form keeps three items with the second emptied, while
    // the bare number form leaves [1, 3]. The fault is recorded either way.
    return Form([check = check_](Value& data, Inspection& inspection) {
        if (!data.isMissing() && !check(data, inspection)) data = {};
        return true;
    });
}

Form Form::that(std::function<bool(const Value&)> holds, std::string wanted) const {
    return Form([check = check_, holds, wanted](Value& data, Inspection& inspection) {
        // The condition is asked only about data that has passed the check, so it can rely on what
        // that form ensures.
        return check(data, inspection) && (holds(data) || inspection.reject(data, wanted));
    });
}

}  // namespace fern
