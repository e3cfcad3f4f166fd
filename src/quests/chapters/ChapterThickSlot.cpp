/*
 * Builds one milestone row of a chapter page: an inset line, a paper box at its left end and the
 * text beside it. The constructor adds the parts and then the touch listeners, which sit on both
 * the line and the paper. Either of them plays the press and release animation, while the tap
 * callback is attached just for rows that are not open.
 */
#include "quests/chapters/ChapterThickSlot.h"

#include <algorithm>

#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "platform/run/Tween.h"

namespace fern {

using platform::Timeline;
using platform::Tween;

ChapterThickSlot::ChapterThickSlot(std::string_view text, State state, Point size, const Callback<>& tapped) {
    const double left = -size.x / 2, boxMiddle = left + 48;
    const auto line = addStretched(*this, state == open ? "inset" : "inset_green", {left, -size.y / 2, size.x, size.y});
    box_ = addGroup({boxMiddle, 0});
    // The box shrinks with a low row: a height of 44 gives 36 / 144 = 0.25, and from 65.6 upwards
    // it stays at 0.4.
    const Ref<GUIContainer> paper = box_->addImage("paper_emboss_ipad", {0, 0, std::min(0.4, (size.y - 8) / 144)});
    if (state != open) addTick(state == justReached);
    addText("ink", {boxMiddle + 40, -size.y / 2, size.x - 96, size.y}, text,
            {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});

    for (const Ref<GUIContainer>& part : {Ref<GUIContainer>(line), paper}) {
        part->addListener("touchBegin", bind(this, &ChapterThickSlot::onPressed));
        part->addListener("touchEnd", bind(this, &ChapterThickSlot::onReleased));
        if (state != open) part->addListener("touchTap", bind(this, [tapped] { tapped(); }));
    }
}

ChapterThickSlot::~ChapterThickSlot() = default;

void ChapterThickSlot::addTick(bool growsIn) {
    const Ref<GUIImage> tick = box_->addImage("thick_green_ipad", {0, 0, 1.1});
    // The tick lies over the paper, which carries the listeners, so it must not take the touches
    // itself.
    tick->setMouseEnabled(false);
    if (!growsIn) return;
    tick->setAlpha(0);
    const Ref<Timeline> steps = Timeline::create();
    steps->append(Tween::to(tick, 1, {{"alpha", 1}, {"scale", 2}}));
    steps->append(Tween::to(tick, 0.5, {{"scale", 1}}));
}

void ChapterThickSlot::onPressed() {
    box_->setScale(1);
    press_ = Tween::to(box_, 0.1, {{"scale", 1.15}});
}

void ChapterThickSlot::onReleased() {
    if (press_) press_->reverse();
}

}  // namespace fern
