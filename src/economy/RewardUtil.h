#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "platform/base/Callback.h"
#include "platform/base/Value.h"
#include "platform/stage/Geometry.h"

namespace fern {

class GUIContainer;

// Rewards are records {type, amount}. The type is one of
//
//     "gold"                                        a resource
//     [id, "c_fishing" | "c_recipe" | "c_energy"]   a catch, a potion, an energy pack
//     [id, "c_special_offers", value]               an offer; the amount is its seconds
//     [id, inventory table, specific table]         something for the stash
//     ["roulette", label]                           one of the elements of a roulette
struct RewardUtil {
    // --- Lists of them

    static int getSelectedRewardAmount(std::string_view rewardName, const Value& rewards);
    static bool hasCurrency(const Value& rewards, std::string_view currency);
    static bool hasReward(const Value& rewards, std::string_view id);  // of any kind, also within a roulette

    // --- How one looks

    static bool isKnown(const Value& reward);  // it is a resource, which counts without a content row, too, or has one
    // A copy of its content row, or of a resource that has an `img` of its own; with `img_folder`, `img_property` (the
    // field that names the picture) and `img_size`.
    static Value getRewardData(const Value& reward);
    static std::string getRewardName(const Value& reward);
    static std::string getRewardImageName(const Value& reward);  // with its folder
    static bool hasRewardClip(const Value& reward);
    static std::string getRewardClipName(const Value& reward);
    static std::string getRewardClipAnimationName(const Value& reward);
    static std::string getClipAnimationName(std::string_view contentTable);  // at its best: at work, or ripe

    // --- Picking one up

    // On the screen: the counter of this type; else the given point, else the stash button.
    static Point getDestinationPoint(std::string_view type, std::optional<Point> defaultPosition = {});
    // A pop, a curved flight to a point in the widget's parent, and a fade. `getScale` turns a factor into a scale.
    static void animateDropPickUp(const Ref<GUIContainer>& renderer, double pickupTime, Point destination,
                                  double (*getScale)(double factor), const Callback<>& onComplete);
};

}  // namespace fern
