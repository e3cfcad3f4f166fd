/*
 * Turns reward descriptions into what the interface needs: sums, names, images, clips and the
 * flight to a counter. The type of a reward is either a plain resource id or a list of id, kind
 * and content table. `pictureOf` maps it to a table, a folder and an image field, and
 * `getRewardData` joins these with the content row, from which name and image are then read. A
 * picked-up reward flies to the point that `getDestinationPoint` finds.
 */
#include "economy/RewardUtil.h"

#include <algorithm>

#include "core/content/Content.h"
#include "core/G.h"
#include "core/ObjectUtil.h"
#include "core/text/GameTextUtil.h"
#include "hud/bottom/MobileBottomPanel.h"
#include "hud/MobileGUI.h"
#include "hud/top/MobileTopPanel.h"
#include "platform/base/Numbers.h"
#include "platform/run/Tween.h"

namespace fern {

using platform::Ease;
using platform::Tween;

namespace {

// Tells where the image of a reward comes from. An empty `kind` marks a type that is not among the
// special kinds below, and `getRewardData` relies on that.
struct Picture {
    std::string_view kind;   // the second element of the type
    std::string_view table;  // of its row
    std::string_view folder;
    std::string_view property = "img";
    int size = 165;
};
// Kinds for which the general rule for lists does not fit. A stash building, for example, has its
// row in the buildings table, and a special offer keeps its image under "icon".
constexpr Picture pictures[] = {{Tables::FISHING, Tables::FISHING, "resources/"},
                                {Tables::SPECIAL_OFFERS, Tables::SPECIAL_OFFERS, "resources/", "icon"},
                                {Tables::STASH_BUILDINGS, Tables::BUILDINGS, "thumbnails/"},
                                {Tables::RECIPE, Tables::RECIPE, "quests/", "img", 110},
                                {Tables::ENERGY, Tables::ENERGY, "resources/"}};

Picture pictureOf(const Value& type) {
    if (!type.isList()) return {{}, Tables::RESOURCES, "resources/"};
    // A kind listed above decides the table by itself. For any other the third element of the type
    // names it.
    const auto known = std::ranges::find(pictures, type[1].text(), &Picture::kind);
    return known != std::end(pictures) ? *known : Picture{{}, type[2].text(), "thumbnails/"};
}

const Value& idOf(const Value& type) { return type.isList() ? type[0] : type; }

bool names(const Value& type, std::string_view id) {
    if (idOf(type) == id) return true;
    if (type[0] != "roulette") return false;
    // A roulette counts as naming everything it can yield. Its elements are compared by id only,
    // so a roulette inside a roulette is not opened.
    const Value roulette = G::cnt->getData(Tables::ROULETTE, type[1], {}, "label");
    return std::ranges::any_of(roulette["elements"].items(),
                               [&](const Value& element) { return idOf(element[0]) == id; });
}

}  // namespace

// --- Lists of them

int RewardUtil::getSelectedRewardAmount(std::string_view rewardName, const Value& rewards) {
    // Summed in 64 bits, so that many large amounts cannot overflow before the cut to int.
    std::int64_t sum = 0;
    for (const Value& reward : rewards.items())
        if (reward["type"] == rewardName) sum += reward["amount"].toInt();
    return cutToInt(sum);
}

bool RewardUtil::hasCurrency(const Value& rewards, std::string_view currency) {
    // Unlike `hasReward`, this compares the plain type only, so neither list types nor the
    // contents of a roulette match.
    return std::ranges::any_of(rewards.items(), [&](const Value& reward) { return reward["type"] == currency; });
}

bool RewardUtil::hasReward(const Value& rewards, std::string_view id) {
    return std::ranges::any_of(rewards.items(), [&](const Value& reward) { return names(reward["type"], id); });
}

// --- How one looks

bool RewardUtil::isKnown(const Value& reward) {
    const Value& type = reward["type"];
    // A plain id only has to be non-empty, and its row is not looked up. A list type needs a row
    // in the table from which its data would come.
    return type.isText() ? !type.text().empty() : G::cnt->hasRow(pictureOf(type).table, idOf(type));
}

Value RewardUtil::getRewardData(const Value& reward) {
    const Value& type = reward["type"];
    const Picture picture = pictureOf(type);
    // A plain reward that brings its own image stands in for the content row, so it must carry the
    // other fields, such as `name_text_id`, as well.
    const bool describesItself = !type.isList() && reward.has("img");
    Value data = ObjectUtil::merge(
        {describesItself ? reward : G::cnt->getData(picture.table, idOf(type)),
         {{"img_folder", picture.folder}, {"img_property", picture.property}, {"img_size", picture.size}}});
    // Recipes keep their name under another key. Copying it lets `getRewardName` read one key for
    // all kinds.
    if (picture.kind == Tables::RECIPE) data.set("name_text_id", data["text_id"]);
    // A row without an image goes by its id, so a row "oak" ends up as "thumbnails/oak".
    if (type.isList() && picture.kind.empty() && data["img"].isMissing()) data.set("img", data["id"]);
    return data;
}

std::string RewardUtil::getRewardName(const Value& reward) {
    const Value& type = reward["type"];
    if (type.isText() && !reward.has("img")) return GameTextUtil::getNameFor(type.text(), reward["amount"].toInt());
    return G::cnt->getLockit(getRewardData(reward)["name_text_id"]);
}

std::string RewardUtil::getRewardImageName(const Value& reward) {
    const Value data = getRewardData(reward);
    // Two lookups: `img_property` names the field that holds the image, so for a special offer
    // this reads "icon".
    return data["img_folder"].toText() + data[data["img_property"].text()].toText();
}

bool RewardUtil::hasRewardClip(const Value& reward) { return !getRewardClipAnimationName(reward).empty(); }

std::string RewardUtil::getRewardClipName(const Value& reward) {
    const Value& type = reward["type"];
    return type.isList() ? G::cnt->getData(type[2].text(), type[0])["symbol_id"].toText() : "";
}

std::string RewardUtil::getRewardClipAnimationName(const Value& reward) {
    // A plain type has no third element, so the table name is empty, no animation matches, and
    // `hasRewardClip` answers false.
    return getClipAnimationName(reward["type"][2].text());
}

std::string RewardUtil::getClipAnimationName(std::string_view contentTable) {
    static constexpr std::pair<std::string_view, const char*> animations[] = {{Tables::BUILDINGS, "work"},
                                                                              {Tables::DECORATIONS, "1"},
                                                                              {Tables::CROPS, "3"},
                                                                              {Tables::FRUIT_TREE, "3"},
                                                                              {Tables::GROWABLE, "1"}};
    for (const auto& [table, animation] : animations)
        if (contentTable == table) return animation;
    return {};
}

// --- Picking one up

Point RewardUtil::getDestinationPoint(std::string_view type, std::optional<Point> defaultPosition) {
    // The first name the top panel knows wins: "gold" is tried as "gold" and then as
    // "gold_proper".
    for (const std::string& name : {std::string(type), std::string(type) + "_proper"})
        if (const auto counter = G::gui->topPanel->getElementBounds(name)) return counter->center();
    // The caller's position goes before the stash button, which is the last resort.
    return defaultPosition ? *defaultPosition : G::gui->bottomPanel->getStashButtonBounds().center();
}

void RewardUtil::animateDropPickUp(const Ref<GUIContainer>& renderer, double pickupTime, Point destination,
                                   double (*getScale)(double), const Callback<>& onComplete) {
    const Point start{double(renderer->x()), double(renderer->y())};
    // The curve bends at three quarters of the way across, 100 from the starting height towards
    // the destination. From (100, 500) to (500, 50) the bend lies at (400, 400).
    const Point bend{start.x + 0.75 * (destination.x - start.x), start.y + (destination.y < start.y ? -100 : 100)};
    // `getScale` turns a factor into the real scale, with 1 for the resting size, so the caller
    // sets the size and the pulse follows it.
    renderer->setScale(getScale(1));

    const auto flight = platform::Timeline::create({.onComplete = onComplete});
    flight->append(Tween::to(renderer, 0.15, {{"scale", getScale(1.2)}}));
    flight->append(Tween::to(renderer, 0.15, {{"scale", getScale(1)}}));
    // The two appended tweens fill the time from 0 to 0.3, and the flight starts just after them.
    flight->insert(Tween::along(renderer, pickupTime, {bend, destination}, {.ease = Ease::quintOut}), 0.31);
    // Timed to end with the flight: for a pickup time of 0.5 the fade runs from 0.6 to 0.81 and
    // the flight from 0.31 to 0.81. A change to one of these numbers needs the others adjusted.
    flight->insert(Tween::to(renderer, 0.21, {{"alpha", 0}}), pickupTime + 0.1);
}

}  // namespace fern
