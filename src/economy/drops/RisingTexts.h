#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/PerGame.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

// A column of texts that rises above a head and fades, such as the names of rewards that fall together. The next one
// nearby waits until this one has been read. Its tweens hold it once it has a line.
class RisingTexts : public GUIContainer {
public:
    explicit RisingTexts(Point spot, int lines = 1);  // at most

    bool takesMore(Point spot, int lines);  // until the first has shown, from what falls to the same spot
    void addLine(const std::string& text, const std::string& picture = {});  // below the others

private:
    void rise();
    void takePlace();
    void makeRoom(double width);  // of a line
    double makeWay();             // for the next list; gives the seconds until it is gone
    void dispose() override;

    inline static std::vector<WeakRef<RisingTexts>>& shown_ = perGame<std::vector<WeakRef<RisingTexts>>>();

    const Point spot_;
    int lineCount_;
    std::int64_t begin_ = 0;  // milliseconds
    bool isMakingWay_ = false;
};

}  // namespace fern
