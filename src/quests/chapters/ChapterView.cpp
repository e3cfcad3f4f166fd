/*
 * Lays out the page of a chapter from a `ChapterProgress` and the rectangle it may fill.
 * `setupGraphics` splits that rectangle into a framed picture on the left and a card of words on
 * the right, and passes places derived from them to the helpers for the bar, the milestone rows
 * and the buttons. The progress is a copy taken at construction, so the page shows one fixed
 * moment.
 */
#include "quests/chapters/ChapterView.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "gui/windows/MobilePopupManager.h"
#include "gui/windows/MobilePopupWindow.h"
#include "quests/chapters/ChapterThickSlot.h"

namespace fern {

namespace {

constexpr int chapterText = 214;
constexpr int okText = 159;
constexpr int shareText = 163;

constexpr double gap = 14, edge = 22;
constexpr double roomForButtons = 122;  // and for the dots
constexpr Point pictureSize{400, 360};

void retell(const Value& dialogId) { G::popwMgr->addPopupOnTop(PopupEnum::DIALOG_POPUP, {dialogId, Tables::DIALOGS}); }

// Without a current popup the tap does nothing.
void closeWindow() {
    if (const Ref<MobilePopupWindow> window = G::popwMgr->currentPopup()) window->handleClose();
}

}  // namespace

ChapterView::ChapterView(const ChapterProgress& progress, const Rectangle& page, std::string milestoneReachedId)
    : progress_(progress), page_(page), milestoneReachedId_(std::move(milestoneReachedId)) {}

void ChapterView::setupGraphics() {
    const Value& chapter = progress_.chapter;
    const double height = page_.height - roomForButtons;
    // The frame's width follows from the height so that the picture keeps its proportions inside
    // the edges: a height of 400 leaves 356, which gives 356 * 400 / 360 + 44, or about 440.
    const Rectangle frame{page_.x, page_.y, (height - 2 * edge) * pictureSize.x / pictureSize.y + 2 * edge, height};
    const Rectangle words{frame.right() + gap, page_.y, page_.right() - frame.right() - gap, height};

    addText("viniette", {-258, -308, 516, 44}, G::cnt->getLockit(chapterText),
            {.parameters = {chapter["chapter_number"]}, .vAlign = IText::MIDDLE});
    addStretched(*this, "board", frame);
    GUIAssets::drawImage(
        *add(make<GUIImage>(), {frame.center().x, frame.center().y, (height - 2 * edge) / pictureSize.y}),
        "quests/" + chapter["chapter_img"].toText(), true);
    addStretched(*this, "card", words);
    addText("heading", {words.x + gap, words.y + 12, words.width - 2 * gap, 56},
            G::cnt->getLockit(chapter["title_text_id"]), {.vAlign = IText::MIDDLE, .multiline = false});
    addProgress({words.center().x, words.y + 94});
    addMilestones({words.x + gap, words.y + 128, words.width - 2 * gap, words.height - 128 - gap});
    addButtons(frame.bottom() + gap);
}

void ChapterView::addProgress(Point place) {
    // A chapter without milestones is complete.
    const int total = std::max(1, progress_.milestones),
              done = progress_.isComplete() ? total : progress_.milestonesDone;
    // The maximum is at least 1, so a chapter without milestones shows 1 of 1, a full bar.
    add(make<GUIProgressBar>("progressbar_orange_ipad", 365, 28, done, 0, total), place);
    addText("progress_1", {place.x - 115, place.y - 17, 230, 34}, std::to_string(progress_.percent()) + "%",
            {.vAlign = IText::MIDDLE});
}

void ChapterView::addMilestones(const Rectangle& area) {
    constexpr double space = 8;
    // The last row needs no space after it, hence the added `space`. With 4 rows in a height of
    // 400 the pitch is 408 / 4 = 102, each row is 94 high, and the last ends at 306 + 94 = 400.
    const double pitch = std::min(158.0, (area.height + space) / std::max(1, progress_.milestones));
    for (int i = 0; i < progress_.milestones; ++i) {
        const Value& id = progress_.chapter["milestones"][i];
        const Value milestone = G::cnt->getData(Tables::MILESTONES, id);
        using enum ChapterThickSlot::State;
        // The count decides first: a milestone beyond those done stays open even if its id is the
        // one just reached.
        const auto state = i >= progress_.milestonesDone ? open : id == milestoneReachedId_ ? justReached : reached;
        add(make<ChapterThickSlot>(G::cnt->getLockit(milestone["text_id"]), state, Point{area.width, pitch - space},
                                   unowned(retell, milestone["dialog_id"])),
            {area.center().x, area.y + pitch * i + (pitch - space) / 2});
    }
}

void ChapterView::addButtons(double top) {
    constexpr double width = 330, height = 76, between = 34;
    // Beside a share button, ok starts at 17 and share ends at -17, which leaves the 34 between
    // them. Alone, ok starts at -165 and so is centred.
    const double ok = progress_.canShare() ? between / 2 : -width / 2;
    addButton("ok", "button_mobile_green_ipad", buttonPlace({ok, top, width, height}), G::cnt->getLockit(okText),
              unowned(closeWindow));
    if (!progress_.canShare()) return;
    addButton(progress_.isComplete() ? "share" : "share_milestone", "button_mobile_blue_ipad",
              buttonPlace({-width - between / 2, top, width, height}), G::cnt->getLockit(shareText),
              bind(this, &ChapterView::share));
}

void ChapterView::share() {
    // Sharing comes before the removal of the popup, because it reads `progress_`, a member of
    // this view.
    progress_.share();
    G::popwMgr->removeCurrentPopup();
}

}  // namespace fern
