/*
 * Shows one requirement as a row and keeps its bar, skip price and tick up to date. The
 * constructor subscribes to progress and offers, `init` builds the widgets, and `destroySlot`
 * drops them again while the subscriptions stay, until `dispose` ends those too. `progress_`
 * doubles as the mark that the widgets exist, and refreshes that arrive without it are ignored.
 * The height of the card decides whether the buttons go beside the task or below it.
 */
#include "quests/pages/MobileQuestRequirementSlot.h"

#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/GUIProgressBar.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Frames.h"
#include "publisher/offers/SpecialOffersManager.h"
#include "quests/pages/QuestRequirementComponentFactory.h"
#include "quests/requirements/CompletitionRequirement.h"
#include "quests/tutorial/TutorialStep.h"

namespace fern {

namespace {
constexpr double margin = 16;
constexpr double buttonWidth = 196, buttonHeight = 58;
constexpr double heightBelow = 64;  // of a button on a high card
}  // namespace

MobileQuestRequirementSlot::MobileQuestRequirementSlot(const Ref<CompletitionRequirement>& requirement,
                                                       std::string_view questId)
    : requirement_(requirement), questId_(questId) {
    requirement_->progressSignal.add(bind(this, &MobileQuestRequirementSlot::checkIfProgressChanged));
    G::offersMgr->changed.add(bind(this, &MobileQuestRequirementSlot::checkIfProgressChanged));
}

MobileQuestRequirementSlot::~MobileQuestRequirementSlot() = default;

void MobileQuestRequirementSlot::init() {
    if (isInitied()) return;
    // The component survives `destroySlot`, so a row that is built again keeps its actions and
    // just gets new button widgets.
    if (!reqComponent_)
        reqComponent_ = QuestRequirementComponentFactory::getQuestRequirementComponent(questId_, requirement_);
    setupGraphics();
    addButtons();
    // The refresh comes last, because it touches the bar, the buttons and the tick that the two
    // calls before it create.
    checkIfProgressChanged();
}

void MobileQuestRequirementSlot::setupGraphics() {
    const double left = -size_.x / 2, top = -size_.y / 2;
    // The picture is a square that fits between the margins: 102 on the default card of 134, and
    // 134 at most on a higher one.
    const double side = std::min(134.0, size_.y - 2 * margin);
    addStretched(*this, "card", {left, top, size_.x, size_.y});
    upperPart_ = addGroup();
    addStretched(*upperPart_, "inset_green", {left + margin, top + margin, side, side});
    const auto picture = upperPart_->add(make<GUIImage>(), {left + margin + side / 2, top + margin + side / 2});
    picture->setMaxSize(side - 16, side - 16);
    GUIAssets::drawImage(*picture, "quests/" + requirement_->thumbnail, true);

    const double textLeft = left + 2 * margin + side;
    // On the default card of 600 by 134 the text starts at -166 and gets 450 - 212 = 238. A high
    // card gives nothing away to the buttons.
    const double width = -left - margin - textLeft - (isHigh() ? 0 : buttonWidth + margin);
    task_ = upperPart_->addGroup();
    task_->addText("hint_2", {textLeft, top + 14, width, side - 48}, requirement_->text, {.vAlign = IText::MIDDLE});
    progress_ = task_->add(make<GUIProgressBar>("progressbar_quest", 176, 34, 0, 0, 1, "", "progress_1"),
                           {textLeft + width / 2, top + margin + side - 19});
}

void MobileQuestRequirementSlot::addButtons() {
    const Rectangle column = isHigh()
                                 ? Rectangle{-size_.x / 2 + margin, size_.y / 2 - margin - heightBelow, 0, heightBelow}
                                 : Rectangle{size_.x / 2 - margin - buttonWidth, -buttonHeight - 3, 0, 0};
    std::vector<Ref<GUIButton>> buttons;
    // Kept apart from the list, since its label is renewed on each refresh. It is null when the
    // requirement cannot be skipped.
    skipButton_ = reqComponent_->getSecondButton();
    for (const auto& button : {reqComponent_->getFirstButton(), skipButton_})
        if (button) buttons.push_back(button);

    buttons_ = addGroup();
    const double count = double(buttons.size());
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        // Below, the buttons share the width: on a card of 600, two get (600 - 48) / 2 = 276 each.
        // At the side, a single button moves down by 32 to span -29 to 29. Without buttons the
        // loop does not run, so a count of 0 divides nothing.
        const double width = (size_.x - margin * (count + 1)) / count,
                     shift = count == 1 ? (buttonHeight + 6) / 2.0 : 0;
        const Rectangle beside{column.x, column.y + shift + double(i) * (buttonHeight + 6), buttonWidth, buttonHeight};
        const Rectangle below{column.x + double(i) * (width + margin), column.y, width, column.height};
        buttons_->add(buttons[i], buttonPlace(isHigh() ? below : beside));
        buttons[i]->node->addListener(TutorialStep::HIDDEN, bind(this, &MobileQuestRequirementSlot::centerTask));
    }
    tick_ = addImage("thick_green_ipad", isHigh() ? Place(0, column.y + 32) : Place(column.x + buttonWidth / 2, 0));
}

void MobileQuestRequirementSlot::centerTask() {
    // A ticked row shows the tick where the buttons were, so that room is still needed.
    if (requirement_->showTick()) return;
    // The position is set rather than added to, so a second button being hidden does not move the
    // task further.
    isHigh() ? upperPart_->setY((heightBelow + margin) / 2) : task_->setX((buttonWidth + margin) / 2);
}

void MobileQuestRequirementSlot::checkIfProgressChanged() {
    if (!isInitied()) return;
    // A target of 0 counts as 1 to keep the bar's range valid, and progress beyond the target is
    // cut to a full bar.
    const double wanted = double(std::max<std::int64_t>(1, requirement_->targetCount));
    progress_->storeMaximum(wanted);
    progress_->setValue(std::min(wanted, double(requirement_->progress)), requirement_->getProgressText());
    if (skipButton_) skipButton_->setText(reqComponent_->labelOf(reqComponent_->second));
    buttons_->setVisible(!requirement_->showTick());
    tick_->setVisible(requirement_->showTick());
}

void MobileQuestRequirementSlot::destroySlot() {
    removeAllChildren(true);
    // From here on `isInitied` is false, which silences the signals and lets `init` build the row
    // again.
    progress_ = nullptr;
    skipButton_ = nullptr;
    upperPart_ = task_ = buttons_ = tick_ = nullptr;
}

void MobileQuestRequirementSlot::dispose() {
    // The listeners are named by the same object and method as in the constructor.
    requirement_->progressSignal.remove(bind(this, &MobileQuestRequirementSlot::checkIfProgressChanged));
    G::offersMgr->changed.remove(bind(this, &MobileQuestRequirementSlot::checkIfProgressChanged));
    reqComponent_ = nullptr;
    destroySlot();
    GUIContainer::dispose();
}

}  // namespace fern
