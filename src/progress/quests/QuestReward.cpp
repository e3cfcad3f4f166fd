#include "progress/quests/QuestReward.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/text/GameTextUtil.h"
#include "economy/RewardUtil.h"
#include "progress/CelebrationPopup.h"

namespace fern {

namespace {

// The type is a resource, or [item, stash table, specific table]. Empty for an item that has no picture here.
std::string pictureOf(const Value& type) {
    const auto picture = [&](const char* folder, std::string_view table, const char* field) {
        return folder + G::cnt->getData(table, type.isList() ? type[0] : type)[field].toText();
    };
    if (!type.isList()) return picture("resources/", Tables::RESOURCES, "img");
    if (type[1] == Tables::STASH_BUILDINGS) return picture("thumbnails/", Tables::BUILDINGS, "img");
    if (type[1] == Tables::STASH_DECORATIONS) return picture("thumbnails/", Tables::DECORATIONS, "img");
    if (type[1] == Tables::STASH_PLANTS) return picture("thumbnails/", type[2].text(), "id");
    if (type[1] == Tables::SPECIAL_OFFERS) return picture("resources/", Tables::SPECIAL_OFFERS, "icon");
    return {};
}

// That of an offer is how long it lasts.
std::string amountOf(const Value& reward) {
    if (reward["type"][1] == Tables::SPECIAL_OFFERS) return GameTextUtil::getFormatedTime(reward["amount"].toReal());
    return reward["amount"].toText();
}

}  // namespace

void QuestReward::addCard(GUIContainer& parent, const Rectangle& area, const Value& reward) {
    CelebrationPopup::addRewardCard(parent, area, pictureOf(reward["type"]), RewardUtil::getRewardName(reward),
                                    amountOf(reward));
}

}  // namespace fern
