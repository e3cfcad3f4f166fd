#pragma once

#include <string>
#include <string_view>

#include "platform/stage/Geometry.h"

namespace fern::sandbox {

// One line of a play script, taken word by word. What is missing or senseless ends in an Error.
class Line {
public:
    explicit Line(std::string_view text);  // without its comment

    bool isEmpty() const { return rest_.empty(); }
    std::string_view peekWord() const;
    std::string takeWord(const char* what);
    double takeNumber(const char* what);
    double takeNumberOr(double otherwise);  // the line may end here
    Point takePoint(const char* what);      // "X,Y"
    std::string takeRest(const char* what);
    void end() const;  // throws when something is left

private:
    std::string_view rest_;
};

// "12,34" as a point; nothing for any other text.
bool readPoint(std::string_view text, Point& point);
bool readNumber(std::string_view text, double& number);
std::string withSpaces(std::string_view word);  // in place of its underscores

}  // namespace fern::sandbox
