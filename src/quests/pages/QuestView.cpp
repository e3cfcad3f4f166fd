#include "quests/pages/QuestView.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "quests/pages/MobileQuestRequirementSlot.h"

namespace fern {

namespace {

constexpr double rowsTop = -259;
constexpr double rowPitch = 170;
constexpr double rowsThatFit = 3;

// Content may name the giver as it names their clip.
std::string pictureOfGiver(std::string name) {
    for (const std::string_view part : {"hero_", "1"})
        if (const std::size_t at = name.find(part); at != std::string::npos) name.erase(at, part.size());
    return name;
}

}  // namespace

QuestView::QuestView(const Value& questContent, const std::vector<Ref<CompletitionRequirement>>& requirements)
    : questContent_(questContent) {
    for (const auto& requirement : requirements)
        questRequirements_.push_back(make<MobileQuestRequirementSlot>(requirement, questContent["id"].toText()));
}

QuestView::~QuestView() = default;

void QuestView::setupGraphics() {
    addImage("grass_ground_ipad", {-314, 290, -1.92, 1.48});
    addImage("grass_stand", {-304, 245});
    addImage(pictureOfGiver(questContent_["quest_giver_img"].toText()), {-313, 220});
    addText("hint_2", {-443, -331, 944, 66}, G::cnt->getLockit(questContent_["description_text_id"]),
            {.vAlign = IText::MIDDLE});
    addRows();
}

// More than fit share the same height.
void QuestView::addRows() {
    const double scale = rowsThatFit / std::max(rowsThatFit, double(questRequirements_.size()));
    double y = rowsTop + rowPitch * scale / 2;
    for (const auto& row : questRequirements_) {
        add(row, {224, y, scale})->init();
        y += rowPitch * scale;
    }
}

void QuestView::destroySlot() {
    for (const auto& row : questRequirements_) {
        row->destroySlot();
        if (row->parent()) removeChild(row);
    }
    GridSlot::destroySlot();
}

void QuestView::dispose() {
    GridSlot::dispose();
    for (const auto& row : std::exchange(questRequirements_, {})) row->dispose();
}

}  // namespace fern
