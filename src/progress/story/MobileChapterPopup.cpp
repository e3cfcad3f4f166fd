/*
 * Shows the chapters reached so far as pages to swipe through. The constructor only selects and
 * orders them; the frame, the grid and the pages are made by build(), once the window is shown.
 */
#include "progress/story/MobileChapterPopup.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/lists/GUISwipedGridContainer.h"
#include "gui/lists/PaginationDots.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "quests/chapters/ChapterView.h"
#include "quests/QuestManager.h"

namespace fern {

Ref<MobilePopupWindow> MobileChapterPopup::create(const Value& arguments) {
    return make<MobileChapterPopup>(arguments[0].toText());
}

MobileChapterPopup::MobileChapterPopup(std::string milestoneReachedId)
    : milestoneReachedId_(std::move(milestoneReachedId)) {
    // A vector of its own, so that the sorting leaves the table's order alone. If the current
    // chapter is 3, rows numbered 4, 1, 3, 2 become the pages 1, 2, 3.
    std::vector<Value> rows = G::cnt->getTable(Tables::CHAPTER).edit();
    std::ranges::stable_sort(rows, {}, [](const Value& row) { return row["chapter_number"].toInt(); });
    for (const Value& row : rows)
        if (row["chapter_number"].toInt() <= G::questMgr->chapterInfo()["chapter_number"].toInt())
            chapters_.emplace_back(row);
    center();
    showed.addOnce(bind(this, &MobileChapterPopup::build));
}

void MobileChapterPopup::build() {
    addBoardFrame(*this, {.closeButton = false});
    const auto grid = add(make<GUISwipedGridContainer>(1, 1, 0, 0, getEffectivePopupWidth()));
    // Added after the grid, which is as wide as the window and would otherwise lie over the
    // button.
    addCloseButton(*this);
    for (const ChapterProgress& chapter : chapters_)
        grid->addSlot(make<ChapterView>(chapter, getPage(*this), milestoneReachedId_));
    // Without a chapter there is no page to go to.
    if (grid->lastPage() >= 0) grid->gotoPage(grid->lastPage());
    PaginationDots::addBelow(*this, *grid, 350);
}

}  // namespace fern
