#include "quests/chapters/ChapterView.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/PopupEnum.h"
#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/MobilePopupManager.h"
#include "gui/windows/MobilePopupWindow.h"
#include "platform/base/Utf.h"
#include "quests/chapters/ChapterThickSlot.h"

namespace fern {

namespace {

constexpr int chapterText = 214;
constexpr int okText = 159;
constexpr int shareText = 163;

void closeWindow() {
    if (const Ref<MobilePopupWindow> window = G::popwMgr->currentPopup()) window->handleClose();
}

void retell(const Value& dialogId) { G::popwMgr->addPopupOnTop(PopupEnum::DIALOG_POPUP, {dialogId, Tables::DIALOGS}); }

}  // namespace

ChapterView::ChapterView(const Value& chapter, std::string milestoneReachedId)
    : progress_(chapter), milestoneReachedId_(std::move(milestoneReachedId)) {}

void ChapterView::setupGraphics() {
    const Value& chapter = progress_.chapter;
    addImage("chapter_illustration_border_ipad", {-228, 22, 0.99});
    GUIAssets::drawImage(*add(make<GUIImage>(), {-228, 22}), "quests/" + chapter["chapter_img"].toText(), true);
    addProgress();
    addText("viniette", {-222, -338, 516, 44}, G::cnt->getLockit(chapterText),
            {.parameters = {chapter["chapter_number"]}, .vAlign = IText::MIDDLE});
    addText("capitals", {-420, -246, 912, 58}, toUpper(G::cnt->getLockit(chapter["title_text_id"])),
            {.vAlign = IText::MIDDLE});
    addButtons();
    addMilestones();
}

void ChapterView::addProgress() {
    // A chapter without milestones is complete.
    const int total = std::max(1, progress_.milestones),
              done = progress_.isComplete() ? total : progress_.milestonesDone;
    add(make<GUIProgressBar>("progressbar_orange_ipad", 365, 28, done, 0, total), {240, -130});
    addText("progress_1", {126, -147, 229, 34}, std::to_string(progress_.percent()) + "%", {.vAlign = IText::MIDDLE});
}

void ChapterView::addButtons() {
    addButton("ok", "button_mobile_green_ipad", {progress_.canShare() ? 235 : 36, 279}, G::cnt->getLockit(okText),
              unowned(closeWindow));
    if (!progress_.canShare()) return;
    addButton(progress_.isComplete() ? "share" : "share_milestone", "button_mobile_blue_ipad", {-165, 279},
              G::cnt->getLockit(shareText), bind(this, &ChapterView::share));
}

// More than four share the same height.
void ChapterView::addMilestones() {
    const double scale = 4.0 / std::max(4, progress_.milestones);
    for (int i = 0; i < progress_.milestones; ++i) {
        const Value& id = progress_.chapter["milestones"][i];
        const Value milestone = G::cnt->getData(Tables::MILESTONES, id);
        const auto state = i >= progress_.milestonesDone ? ChapterThickSlot::open
                           : id == milestoneReachedId_   ? ChapterThickSlot::justReached
                                                         : ChapterThickSlot::reached;
        add(make<ChapterThickSlot>(G::cnt->getLockit(milestone["text_id"]), state,
                                   unowned(retell, milestone["dialog_id"])),
            {254, -52 + 79 * scale * i, scale});
    }
}

void ChapterView::share() {
    progress_.share();
    G::popwMgr->removeCurrentPopup();
}

}  // namespace fern
