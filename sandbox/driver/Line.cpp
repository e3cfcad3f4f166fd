/*
 * Cuts one line of a play script into words, numbers and points, from left to right. The
 * constructor drops the comment and the outer blanks. Each take call then removes what it read
 * together with the blanks behind it, so the calls must come in the order of the words. rest_ is
 * only a view, so the script's text has to outlive the Line.
 */
#include "sandbox/driver/Line.h"

#include <charconv>

#include "platform/base/Errors.h"
#include "platform/base/Utf.h"

namespace fern::sandbox {

namespace {

constexpr std::string_view blanks = " \t\r";

// A # counts only at the start or after a blank: "a#b" stays whole, while "a #b" becomes "a ".
std::string_view withoutComment(std::string_view text) {
    for (std::size_t mark = text.find('#'); mark != text.npos; mark = text.find('#', mark + 1))
        if (mark == 0 || blanks.find(text[mark - 1]) != blanks.npos) return text.substr(0, mark);
    return text;
}

}  // namespace

// The whole text must be the number. "12x" fails, but number has been set to 12 by then.
bool readNumber(std::string_view text, double& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

// After a failure point.x may already be overwritten, as with "1,b".
bool readPoint(std::string_view text, Point& point) {
    const std::size_t comma = text.find(',');
    return comma != text.npos && readNumber(text.substr(0, comma), point.x) &&
           readNumber(text.substr(comma + 1), point.y);
}

Line::Line(std::string_view text) : rest_(trimmed(withoutComment(text))) {}

std::string_view Line::peekWord() const { return rest_.substr(0, rest_.find_first_of(blanks)); }

std::string Line::takeWord(const char* what) {
    if (rest_.empty()) throw Error(std::string("The line lacks ") + what + ".");
    const std::string word(peekWord());
    rest_ = trimmed(rest_.substr(word.size()));
    return word;
}

double Line::takeNumber(const char* what) {
    const std::string word = takeWord(what);
    double number = 0;
    if (!readNumber(word, number)) throw Error("\"" + word + "\" is no number for " + what + ".");
    return number;
}

double Line::takeNumberOr(double otherwise) { return isEmpty() ? otherwise : takeNumber("a number"); }

Point Line::takePoint(const char* what) {
    const std::string word = takeWord(what);
    Point point;
    if (!readPoint(word, point)) throw Error("\"" + word + "\" is not " + what + " in the form X,Y.");
    return point;
}

std::string Line::takeRest(const char* what) {
    if (rest_.empty()) throw Error(std::string("The line lacks ") + what + ".");
    return std::string(std::exchange(rest_, {}));
}

void Line::end() const {
    if (!rest_.empty()) throw Error("The line goes on after its end: \"" + std::string(rest_) + "\".");
}

std::string withSpaces(std::string_view word) {
    std::string text(word);
    std::ranges::replace(text, '_', ' ');
    return text;
}

}  // namespace fern::sandbox
