#pragma once

#include <string_view>

#include "gui/widgets/GUIContainer.h"

namespace fern {

namespace platform {
class Tween;
}

// One milestone on the page of a chapter: a box, ticked once it is reached, and its text beside it.
class ChapterThickSlot : public GUIContainer {
public:
    enum State { open, reached, justReached };

    ChapterThickSlot(std::string_view text, State state, Point size,
                     const Callback<>& tapped);  // an open one does not call back
    ~ChapterThickSlot() override;

private:
    void addTick(bool growsIn);
    void onPressed();
    void onReleased();

    Ref<GUIContainer> box_;
    Ref<platform::Tween> press_;
};

}  // namespace fern
