#include "quests/pages/MobileQuestRequirementSlot.h"

#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Widgets.h"
#include "quests/pages/QuestRequirementComponentFactory.h"
#include "quests/requirements/CompletitionRequirement.h"

namespace fern {

MobileQuestRequirementSlot::MobileQuestRequirementSlot(const Ref<CompletitionRequirement>& requirement,
                                                       std::string_view questId)
    : requirement_(requirement), questId_(questId) {
    requirement_->progressSignal.add(bind(this, &MobileQuestRequirementSlot::checkIfProgressChanged));
}

MobileQuestRequirementSlot::~MobileQuestRequirementSlot() = default;

void MobileQuestRequirementSlot::init() {
    if (isInitied()) return;
    if (!reqComponent_)
        reqComponent_ = QuestRequirementComponentFactory::getQuestRequirementComponent(questId_, requirement_);
    setupGraphics();
    buttons_ = addGroup();
    const double height = scaleY() < 1 ? 0.885 : 0.787;  // in a small row they still have to take a finger
    if (const auto first = reqComponent_->getFirstButton()) buttons_->add(first, {190, -37, 0.575, height});
    if (const auto second = reqComponent_->getSecondButton()) buttons_->add(second, {190, 37, 0.575, height});
    checkIfProgressChanged();
}

void MobileQuestRequirementSlot::setupGraphics() {
    addImage("paper_mobile_horizontal_ipad", {0, 0, 1.47, 2.9});
    const auto picture = add(make<GUIImage>(), {-219, -5});
    picture->setMaxSize(112, 124);
    GUIAssets::drawImage(*picture, "quests/" + requirement_->thumbnail, true);
    addText("hint_black", {-157, -74, 252, 98}, requirement_->text, {.vAlign = IText::MIDDLE});
    requirementText_ = addText("condition_undone", {-157, 17, 252, 52}, {}, {.vAlign = IText::MIDDLE});
}

void MobileQuestRequirementSlot::checkIfProgressChanged() {
    if (!isInitied()) return;
    requirementText_->setStyle(requirement_->isCompleted() ? "condition_done" : "condition_undone");
    requirementText_->setText(requirement_->getProgressText());
    if (requirement_->showTick()) buttons_->setVisible(false);
}

void MobileQuestRequirementSlot::destroySlot() {
    removeAllChildren(true);
    requirementText_ = nullptr;
    buttons_ = nullptr;
}

void MobileQuestRequirementSlot::dispose() {
    requirement_->progressSignal.remove(bind(this, &MobileQuestRequirementSlot::checkIfProgressChanged));
    reqComponent_ = nullptr;
    destroySlot();
    GUIContainer::dispose();
}

}  // namespace fern
