#pragma once

#include "gui/windows/MobilePopupWindow.h"

namespace fern {

// The book of the story: a page for every chapter so far, opened at the current one.
class MobileChapterPopup : public MobilePopupWindow {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileChapterPopup(std::string milestoneReachedId);

private:
    void build();  // when it is shown, so that its pages tell how things stand then

    const std::string milestoneReachedId_;
    const int chapterNumber_;
};

}  // namespace fern
