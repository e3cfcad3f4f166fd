#pragma once

#include <cstdlib>
#include <string>
#include <string_view>

#include "core/analytics/BaseStatistic.h"

// The kinds of analytics records.
namespace fern {

class PopupWindow;

// What the player asked the server for, or did beside that.
class ActionStatistic : public BaseStatistic {
public:
    explicit ActionStatistic(std::string_view actionName, const Value& additional = {})
        : BaseStatistic("actions", {{"type", actionName}}, additional) {}
};

// A resource gained, or spent when the amount is negative.
class ResourceStatistic : public BaseStatistic {
public:
    ResourceStatistic(std::string_view type, std::string_view source, int amount, const Value& additional = {})
        : BaseStatistic("resources",
                        {{"type", type},
                         {"source", source},
                         {"amount", std::abs(std::int64_t(amount))},
                         {"direction", amount < 0 ? 0 : 1}},
                        additional) {}
};

class WindowShowStatistic : public BaseStatistic {
public:
    explicit WindowShowStatistic(std::string_view windowName, const Value& additional = {})
        : BaseStatistic("window_show", {{"type", windowName}}, additional) {}
};

class WindowCloseStatistic : public BaseStatistic {
public:
    WindowCloseStatistic(std::string_view windowName, int secondsOpen, const Value& additional = {})
        : BaseStatistic("window_close", {{"type", windowName}, {"open_time", secondsOpen}}, additional) {}
};

class LoginDataStatistic : public BaseStatistic {
public:
    LoginDataStatistic(std::string_view name, const Value& additional)
        : BaseStatistic("login_data", {{"type", name}}, additional) {}
};

// A tap on a button, named BUTTON@WINDOW.
class InterfaceClickStatistic : public BaseStatistic {
public:
    explicit InterfaceClickStatistic(std::string_view name, const Value& additional = {})
        : BaseStatistic("interface_click", {{"type", name}}, additional) {}
};

struct Statistics {
    // What a window adds to records of its buttons: a window of the display list, else the current one.
    static Value getAdditionals(const PopupWindow* window = nullptr);
};

}  // namespace fern
