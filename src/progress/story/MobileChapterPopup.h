#pragma once

#include "gui/windows/MobilePopupWindow.h"
#include "quests/chapters/ChapterProgress.h"

namespace fern {

// The book of the story: a page for every chapter so far, opened at the current one.
class MobileChapterPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileChapterPopup(std::string milestoneReachedId);

private:
    void build();  // when it is shown

    const std::string milestoneReachedId_;
    std::vector<ChapterProgress> chapters_;  // as they were when the window was due, however long it waits
};

}  // namespace fern
