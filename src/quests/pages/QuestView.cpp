/*
 * Lays out one quest as a grid slot: the giver and their words on the left, the requirement rows
 * in the space that remains. The rows are made with the view, but placed and sized only when the
 * graphics are set up. Taking the slot down removes them from the stage and keeps the objects, and
 * disposal lets them go.
 */
#include "quests/pages/QuestView.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/widgets/Widgets.h"
#include "gui/windows/Speech.h"
#include "quests/pages/MobileQuestRequirementSlot.h"

namespace fern {

namespace {

constexpr double gap = 14;
constexpr double widePage = 1100;
constexpr double lowestRow = 134, highestRow = 172, highestCard = 270;
constexpr double dotsHeight = 20;

// Content may name the giver as it names their clip.
std::string pictureOfGiver(std::string name) {
    // Only the first match of each part is cut: "hero_baker1" gives "baker", while "hero_baker11"
    // gives "baker1".
    for (const std::string_view part : {"hero_", "1"})
        if (const std::size_t at = name.find(part); at != std::string::npos) name.erase(at, part.size());
    return name;
}

}  // namespace

QuestView::QuestView(const Value& questContent, const std::vector<Ref<CompletitionRequirement>>& requirements,
                     const Rectangle& page)
    : questContent_(questContent), page_(page) {
    for (const auto& requirement : requirements)
        questRequirements_.push_back(make<MobileQuestRequirementSlot>(requirement, questContent["id"].toText()));
}

QuestView::~QuestView() = default;

void QuestView::setupGraphics() {
    const double left = page_.width > widePage ? 340 : 328;
    addGiver(left);
    addRows({page_.x + left + 24, page_.y, page_.width - left - 24, page_.height - dotsHeight});
}

void QuestView::addGiver(double width) {
    const double middle = page_.x + width / 2;
    const std::string words = G::cnt->getLockit(questContent_["description_text_id"]);
    addSpeech(*this, {.words = words, .x = page_.x, .y = page_.y, .width = width}, middle);
    addImage("grass_shadow_ipad", {middle, 328});
    addImage(pictureOfGiver(questContent_["quest_giver_img"].toText()), {middle, 308});
}

// An even number stands in two columns where there is room; more than fit share the height.
void QuestView::addRows(const Rectangle& area) {
    const int count = int(questRequirements_.size());
    if (count == 0) return;
    // Two columns are chosen only for an even count, so this division leaves no row over.
    const int columns = page_.width > widePage && count % 2 == 0 ? 2 : 1, rows = count / columns;
    const double width = (area.width - gap * (columns - 1)) / columns;
    // With one column, 5 rows and an area 600 high, 108.8 fits each row. The height is held at
    // 134, so the scale is about 0.81, the pitch 122.8, and the rows fill the area exactly.
    const double fitting = (area.height - gap * (rows - 1)) / rows;
    const double height = std::clamp(fitting, lowestRow, columns == 1 ? highestRow : highestCard);
    const double scale = std::min(1.0, fitting / height), pitch = height * scale + gap;
    const double top = area.y + (area.height - pitch * rows + gap) / 2;
    for (int i = 0; i < count; ++i) {
        const auto& row = questRequirements_[std::size_t(i)];
        // The width is divided by the scale because the row is shrunk as a whole when added; on
        // the page it is again as wide as its column.
        row->setSize({width / scale, height});
        add(row, {area.x + width / 2 + (width + gap) * (i % columns), top + height * scale / 2 + pitch * (i / columns),
                  scale});
        row->init();
    }
}

void QuestView::destroySlot() {
    for (const auto& row : questRequirements_) {
        row->destroySlot();
        // A row has no parent if the graphics were never set up.
        if (row->parent()) removeChild(row);
    }
    GridSlot::destroySlot();
}

void QuestView::dispose() {
    GridSlot::dispose();
    // The list is emptied before the loop, so a second call finds no rows to dispose again.
    for (const auto& row : std::exchange(questRequirements_, {})) row->dispose();
}

}  // namespace fern
