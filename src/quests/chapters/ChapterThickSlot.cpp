#include "quests/chapters/ChapterThickSlot.h"

#include "gui/widgets/Widgets.h"
#include "platform/run/Tween.h"

namespace fern {

using platform::Timeline;
using platform::Tween;

ChapterThickSlot::ChapterThickSlot(std::string_view text, State state, const Callback<>& tapped)
    : box_(addGroup({-204, 0})) {
    const Ref<GUIContainer> paper = box_->addImage("paper_emboss_ipad", {0, 0, 0.4});
    if (state != open) addTick(state == justReached);
    const Ref<GUIContainer> label =
        addText("hint_2", {-160, -33, 397, 66}, text, {.hAlign = IText::LEFT, .vAlign = IText::MIDDLE});
    label->setMouseEnabled(true);

    for (const Ref<GUIContainer>& part : {paper, label}) {
        part->addListener("touchBegin", bind(this, &ChapterThickSlot::onPressed));
        part->addListener("touchEnd", bind(this, &ChapterThickSlot::onReleased));
        if (state != open) part->addListener("touchTap", bind(this, [tapped] { tapped(); }));
    }
}

ChapterThickSlot::~ChapterThickSlot() = default;

void ChapterThickSlot::addTick(bool growsIn) {
    const Ref<GUIImage> tick = box_->addImage("thick_green_ipad", {0, 0, 1.1});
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
