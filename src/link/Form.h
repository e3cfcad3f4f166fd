#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Value.h"

namespace fern {

// What a piece of data from outside has to look like. The loose rules of `Value` hold: a number may come as its
// digits, a text as a number, and "undefined" is missing.
//
// What is wrong spoils the record or tuple that holds it, up to the next list, which goes on without that item, or up
// to the next `spare` member, which then reads as missing.
class Form {
public:
    struct Named;
    struct Verdict {
        bool isUsable;
        std::string fault;  // the first, for people; empty when there is none
    };

    static Form unread();
    static Form plain();  // of any kind, but no number, text or list in it is outsized
    static Form number(double least, double most);
    static Form text(std::size_t longest);
    static Form list(Form item, std::size_t longest, std::size_t shortest = 0);
    static Form wholeList(Form item, std::size_t longest);  // a wrong item spoils it
    static Form tuple(std::vector<Form> items);             // further items are plain
    static Form record(std::vector<Named> members);         // further members are plain and spare
    static Form record(std::vector<Named> members, Form further);
    static Form by(std::string_view member, std::vector<Named> cases, Form otherwise);  // what that member says

    Form optional() const;  // it may be missing
    Form spare() const;     // it may be missing, and is taken for missing when it is wrong
    Form that(std::function<bool(const Value&)> holds, std::string wanted) const;

    // Takes out of the data what is wrong and can be done without.
    Verdict sift(Value& data) const;

private:
    class Inspection;
    using Check = std::function<bool(Value& data, Inspection& inspection)>;
    explicit Form(Check check) : check_(std::move(check)) {}

    static bool isPlain(Value& data, Inspection& inspection);

    Check check_;
};

struct Form::Named {
    std::string_view name;
    Form form;
};

}  // namespace fern
