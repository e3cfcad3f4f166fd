#pragma once

#include <string_view>
#include <vector>

#include "platform/base/Value.h"

namespace fern {

// Shows how far a value has come within a range: as a bar or a ring, in the scene or on the display list.
class IProgressBar {
public:
    // An empty text leaves the label as it is.
    virtual void setValue(double value, std::string_view text = {}, const std::vector<Value>& parameters = {}) = 0;
    void incrementValue(unsigned amount = 1) { setValue(value() + amount); }
    virtual void setMin(double min) = 0;
    virtual void setMax(double max) = 0;
    virtual void setText(std::string_view text) = 0;
    virtual void setBarWidth(int width) = 0;

    virtual double value() const = 0;
    virtual double maximum() const = 0;
    // These show with the next `update`.
    virtual void storeValue(double value) = 0;
    virtual void storeMaximum(double max) = 0;
    virtual void update() = 0;

    virtual bool getVisible() const = 0;
    virtual void setVisible(bool visible) = 0;
    virtual int x() const = 0;
    virtual int y() const = 0;
    virtual void setX(double x) = 0;
    virtual void setY(double y) = 0;
    virtual double height() const = 0;

protected:
    ~IProgressBar() = default;
};

// A bar of the style S is made of the pictures S_bg and S_fill.
struct ProgressbarStyle {
    static constexpr std::string_view WORK = "progressbar_work";
    static constexpr std::string_view COLLECTOR = "progressbar_collector";
    static constexpr std::string_view ORANGE = "progressbar_orange_ipad";
    static constexpr std::string_view YELLOW = "progressbar_yellow";
    static constexpr std::string_view EXPANSION_FIGHT = "progressbar_expansion_fight";
    static constexpr std::string_view MINIGAME = "progressbar_mini_game";
    static constexpr std::string_view CIRCLE_FIGHT = "circle_progressbar";  // the ring
};

}  // namespace fern
