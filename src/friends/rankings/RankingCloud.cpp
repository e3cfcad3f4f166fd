/*
 * Raises a small cloud over a card, lets it stand and fades it out. Both show functions get an
 * empty group from raise() and fill it; hide() removes it, whether the fade has ended or another
 * card takes over. The shared weak reference leaves ownership to the card, so a cloud that went
 * with its card is simply not found.
 */
#include "friends/rankings/RankingCloud.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "friends/rankings/RankingLook.h"
#include "gui/widgets/Widgets.h"
#include "platform/run/Tween.h"

namespace fern {

using platform::Tween;

namespace {

constexpr int pointsText = 6321;

constexpr double standingSeconds = 1;
constexpr double fadingSeconds = 0.5;
constexpr double height = 50, middle = -30;  // above the place to which its tail points

}  // namespace

void RankingCloud::show(const FriendData& player, GUIContainer& card, Point place) {
    const Ref<GUIContainer> cloud = raise(card, place);
    if (!cloud) return;
    cloud->addImage("achi_cloud_2", {-133, -height});
    RankingLook::addWithIcon(*cloud, {0, middle}, "hint_2",
                             G::cnt->getLockit(pointsText) + " " + RankingLook::pointsText(player));
}

void RankingCloud::showHappiness(int amount, GUIContainer& card, Point place) {
    const Ref<GUIContainer> cloud = raise(card, place);
    if (!cloud) return;
    cloud->addImage("achi_cloud_2", {-66, -height, 0.5, 1});
    RankingLook::addWithIcon(*cloud, {0, middle}, "hint_3", std::to_string(amount), "hud_icon_happiness");
}

Ref<GUIContainer> RankingCloud::raise(GUIContainer& card, Point place) {
    Ref<GUIContainer> cloud = cloud_.lock();
    const bool isNew = !cloud || cloud->parent() != &card;
    if (isNew) {
        hide();
        cloud_ = cloud = card.addGroup(place);
        cloud->setMouseEnabled(false);
    }
    // A repeated tap stops the running fade and starts the full second anew. Null is returned
    // then, so that the contents are not added twice.
    Tween::killOf(cloud.get());
    cloud->setAlpha(1);
    Tween::to(cloud, fadingSeconds, {{"alpha", 0}},
              {.delay = standingSeconds, .onComplete = bind(cloud, [] { hide(); })});
    return isNew ? cloud : nullptr;
}

void RankingCloud::hide() {
    // The shared reference is emptied before anything is disposed, so a nested call finds nothing
    // to do.
    const Ref<GUIContainer> cloud = std::exchange(cloud_, nullptr).lock();
    if (!cloud) return;
    Tween::killOf(cloud.get());
    if (cloud->parent()) cloud->parent()->disposeChild(cloud);
}

}  // namespace fern
