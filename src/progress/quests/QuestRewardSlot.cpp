/*
 * Draws one reward as a paper card with a picture, a sash and the amount. The shape of the
 * reward's type decides where the picture comes from.
 */
#include "progress/quests/QuestRewardSlot.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/LockitUtil.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/Widgets.h"

namespace fern {

namespace {

// The type is a resource, or [item, stash table, specific table]. Empty for an item that has no picture here.
std::string pictureOf(const Value& type) {
    const auto picture = [&](const char* folder, std::string_view table, const char* field) {
        // A list carries its row id first; a plain type is the id itself.
        return folder + G::cnt->getData(table, type.isList() ? type[0] : type)[field].toText();
    };
    // Has to come first, because the checks below look at the second entry of a list.
    if (!type.isList()) return picture("resources/", Tables::RESOURCES, "img");
    if (type[1] == Tables::STASH_BUILDINGS) return picture("thumbnails/", Tables::BUILDINGS, "img");
    if (type[1] == Tables::STASH_DECORATIONS) return picture("thumbnails/", Tables::DECORATIONS, "img");
    // Plants name their own table in the third entry, and their picture goes by id instead of img.
    if (type[1] == Tables::STASH_PLANTS) return picture("thumbnails/", type[2].text(), "id");
    if (type[1] == Tables::SPECIAL_OFFERS) return picture("resources/", Tables::SPECIAL_OFFERS, "icon");
    // With an empty name the constructor leaves the picture out and still shows the amount.
    return {};
}

// That of an offer is how long it lasts.
std::string amountOf(const Value& reward) {
    if (reward["type"][1] == Tables::SPECIAL_OFFERS) return LockitUtil::getFormattedTimeText(reward["amount"].toInt());
    return reward["amount"].toText();
}

}  // namespace

QuestRewardSlot::QuestRewardSlot(const Value& reward) {
    addImage("paper_vertical_ipad", {0, 0, 1.2, 1.1});
    if (const std::string picture = pictureOf(reward["type"]); !picture.empty())
        GUIAssets::drawImage(*add(make<GUIImage>(), {0, -36}), picture, true);
    addImage("quest_reward_sash", {-50, 72});
    // The same sash mirrored by an x scale of -1, so that the two halves meet in the middle.
    addImage("quest_reward_sash", {50, 72, -1, 1});
    addText("amount_2", {-76, 44, 152, 50}, amountOf(reward), {.vAlign = IText::MIDDLE, .multiline = false});
}

}  // namespace fern
