/*
 * Takes one reward through a chain of steps that start one another. createDrop picks the kind,
 * created starts the pickup timer and the fall, and the timer leads to pickUpDrop, which ends the
 * fall, writes the text and sends the picture off. After the flight, dropPickupCompleted tells the
 * manager and passes on apply, which each kind defines. Until the pickup renderer_ lies on
 * dropLayer in world coordinates, and from then on it lies on fxLayer in screen coordinates
 * divided by zoom_.
 */
#include "economy/drops/MobileDrop.h"

#include <algorithm>
#include <cmath>

#include "core/content/Content.h"
#include "core/G.h"
#include "economy/drops/DropManager.h"
#include "economy/drops/MobileEnergyDrop.h"
#include "economy/drops/MobileFishingDrop.h"
#include "economy/drops/MobileOfferDrop.h"
#include "economy/drops/MobilePotionDrop.h"
#include "economy/drops/MobileResourceDrop.h"
#include "economy/drops/MobileStashDrop.h"
#include "economy/drops/RisingTexts.h"
#include "economy/Player.h"
#include "economy/RewardUtil.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/GUIImage.h"
#include "hud/MobileUIScale.h"
#include "link/ClientToServer.h"
#include "media/Layers.h"
#include "media/SoundEffectManager.h"
#include "platform/base/Chance.h"
#include "platform/run/Tween.h"
#include "publisher/OrboIntegration.h"
#include "publisher/OrboStatisticsEvents.h"
#include "publisher/OrboStatisticsResourceSource.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "world/camera/Camera.h"
#include "world/GameState.h"
#include "world/map/TransformationUtil.h"

namespace fern {

using platform::Ease;
using platform::Tween;

namespace {

constexpr int iconSize = 68;  // the pictures are made for cards, and would hide the hero and their own texts
constexpr double arcSeconds = 14 / 30.0;

// After its arc a drop bounces.
struct Bounce {
    double at, seconds, y;
    platform::EaseFunction ease;
};
// Each y counts from where the step before ended: -65 + 70 - 15 + 15 leaves the drop 5 below the
// end of its arc. The first step ends at 41/60 s and the second begins at 47/60 s, so the drop
// hangs at the top for 0.1 s.
constexpr Bounce bounces[] = {{arcSeconds, 13 / 60.0, -65, Ease::sineOut},
                              {47 / 60.0, 13 / 60.0, 70, Ease::sineIn},
                              {1, 0.1, -15, Ease::linear},
                              {1.1, 0.1, 15, Ease::linear}};

// All the while it is stretched and squashed, to these factors of its size.
struct Squash {
    double at, seconds, x, y;
    platform::EaseFunction ease = Ease::linear;
};
// An entry of 0 seconds sets the shape at once, and the entry after it, with the same start, eases
// it back. The factors refer to the normal size and do not multiply up, so the last entry restores
// it.
constexpr Squash squashes[] = {{0.1, 0, 0.58, 1.4},         {0.1, 4 / 30.0, 1, 1, Ease::quintOut},
                               {7 / 30.0, 0, 1, 0.85},      {7 / 30.0, 2 / 30.0, 1, 1},
                               {11 / 30.0, 0.1, 1.33, 0.7}, {17 / 30.0, 0.1, 0.8, 1.1},
                               {41 / 60.0, 0.1, 1, 1},      {0.8, 0.15, 1, 0.5},
                               {0.95, 0.15, 1, 1}};

}  // namespace

// A plain type is a resource. Otherwise it is a list with the id first and the content table
// second; a table without a kind of its own ends up in the stash.
Ref<MobileDrop> MobileDrop::createDrop(const Origin& origin) {
    const Value& type = origin.reward["type"];
    if (!type.isList()) return make<MobileResourceDrop>(origin);
    if (type[1] == Tables::FISHING) return make<MobileFishingDrop>(origin);
    if (type[1] == Tables::SPECIAL_OFFERS) return make<MobileOfferDrop>(origin);
    if (type[1] == Tables::RECIPE) return make<MobilePotionDrop>(origin);
    if (type[1] == Tables::ENERGY) return make<MobileEnergyDrop>(origin);
    return make<MobileStashDrop>(origin);
}

// A negative amount becomes 0 here, so the kinds need not check for it.
MobileDrop::MobileDrop(const Origin& origin)
    : type_(origin.reward["type"]), amount_(std::max(origin.reward["amount"].toInt(), 0)), source_(origin.source),
      addResource_(origin.addResource), reward_(origin.reward), heldFor_(origin.heldFor),
      renderer_(make<GUIContainer>()), texts_(origin.texts), spot_(origin.place), inQueue_(origin.index),
      count_(origin.count), rowMiddle_(origin.rowMiddle), zoom_(G::camera->currentZoom()) {
    renderer_->setPosition(origin.place.x, origin.place.y);
    // Stays hidden until its turn in the list comes, when the fall shows it.
    renderer_->setVisible(false);
    renderer_->setScale(getScale(1));
    G::camera->zoomChanged.add(bind(this, &MobileDrop::onZoomChanged));
}

// The virtual calls are made here because, in the constructor, they would not reach the overrides
// of the kinds. The timer starts first, so the pickup does not hang on the icon or the fall.
void MobileDrop::created() {
    autopickup_ = make<platform::Timer>(getAutoPickupTime(), 1);
    autopickup_->completed.add(bind(this, &MobileDrop::pickUpDrop));
    autopickup_->start();
    guarded([this] { setIcon(); });  // the reward counts even when nothing shows it
    dropOnMap();
}

// The renderer may be on either layer or on none, so its parent is asked for instead of naming a
// layer.
MobileDrop::~MobileDrop() {
    Tween::killOf(renderer_.get());
    if (lumencore::Node* layer = renderer_->node->parent()) layer->removeChild(renderer_->node);
}

// --- On the map

// On the screen it has the same size at every zoom.
double MobileDrop::getScale(double factor) { return factor / G::camera->currentZoom() * G::uiScale->bottomPanelScale; }

// At zoom 2 and a panel scale of 1 this is 31 in the world, which is 62 on the screen again.
double MobileDrop::width() { return getScale(62); }

void MobileDrop::onZoomChanged() {
    const double zoom = G::camera->currentZoom();
    // zoom_ takes the new value in any case, since the flight divides by it; the scale is set only
    // when the value differs.
    if (std::exchange(zoom_, zoom) != zoom) renderer_->setScale(getScale(1));
}

void MobileDrop::setIcon() {
    const auto icon = make<GUIImage>();
    icon->setMaxSize(iconSize, iconSize);
    GUIAssets::drawImage(*icon, RewardUtil::getRewardImageName(reward_), true);
    renderer_->addChild(icon);
}

void MobileDrop::addToLayer() { G::layers->dropLayer->addChild(renderer_->node); }

// Side by side below the spot, so that none covers another or their texts.
void MobileDrop::dropOnMap() {
    constexpr double peak = -90, low = 70;
    // Three drops lie -1, 0 and 1 widths from the middle of the row, four lie -1.5 to 1.5. Taking
    // off spot_.x makes it an offset, which the relative tweens need.
    const double dx = rowMiddle_ - spot_.x + width() * (inQueue_ - (count_ - 1) / 2.0);
    // One random number shifts both points of the arc, so the drops of a row lie unevenly while
    // each arc keeps its shape.
    const double dy = std::floor(Chance::between(0, 14));
    G::sndEffectMgr->playEffect("item_drop");

    // The third drop has index 2 and starts after 0.26 s. The pickup time of most kinds grows by
    // the same step, so each of those falls equally long.
    const auto fall = platform::Timeline::create(
        {.delay = ANIMATION_INTERVAL * inQueue_, .onStart = bind(renderer_, &GUIContainer::setVisible, true)});
    const std::vector<Point> arc = {{0.6 * dx, peak + dy}, {dx, low + dy}};
    fall->insert(Tween::along(renderer_, arcSeconds, arc, {.ease = Ease::sineInOut}, Tween::relative), 0);
    for (const Bounce& step : bounces)
        fall->insert(Tween::to(renderer_, step.seconds, {{"y", step.y, Tween::relative}}, {.ease = step.ease}),
                     step.at);
    for (const Squash& step : squashes)
        fall->insert(Tween::to(renderer_, step.seconds, {{"scaleX", getScale(step.x)}, {"scaleY", getScale(step.y)}},
                               {.ease = step.ease}),
                     step.at);
}

// --- In flight

void MobileDrop::pickUpDrop() {
    // A stash drop is picked up after 0.5 s whatever its index. The fifth would not start to fall
    // before 0.52 s, so it is still hidden at this point.
    renderer_->setVisible(true);
    // The arc takes 0.47 s and the pickup usually comes at 0.5 s, so this cuts the bounces short.
    // It must precede changeLayer, or the fall would go on shifting the renderer by world
    // distances during the flight.
    Tween::killOf(renderer_.get());
    showText();
    changeLayer();
    G::dropMgr->dropRemoved();
    G::sndEffectMgr->playEffect(getSfxId());

    const Point destination = getDestinationPoint();
    // The destination is on the screen, but fxLayer is zoomed, so it is divided in the same way as
    // the position in changeLayer.
    RewardUtil::animateDropPickUp(renderer_, getDropPickupTime(), {destination.x / zoom_, destination.y / zoom_},
                                  getScale, bind(this, &MobileDrop::dropPickupCompleted));
}

void MobileDrop::showText() const {
    const std::string text = getFloatingText();
    if (!text.empty()) texts_->addLine(text, RewardUtil::getRewardImageName(reward_));
}

// The layer of effects zooms with the world, but does not move with it.
void MobileDrop::changeLayer() {
    // Read the place before it is overwritten below. With zoom 2, a drop seen at 300 is set to
    // 150, which the zoomed layer shows at 300.
    const Point onScreen = TransformationUtil::worldToStage({double(renderer_->x()), double(renderer_->y())});
    G::layers->dropLayer->removeChild(renderer_->node);
    renderer_->setPosition(onScreen.x / zoom_, onScreen.y / zoom_);
    G::layers->fxLayer->addChild(renderer_->node);
}

Point MobileDrop::getDestinationPoint() const { return RewardUtil::getDestinationPoint(getCounter()); }

// The manager hears of the arrival before apply is handed over. The dispatcher also gets the time
// that the reward was held behind a window.
void MobileDrop::dropPickupCompleted() {
    G::dropMgr->dropArrived(*this);
    renderer_->dispose();
    G::questReqDispatcher->reportLate(heldFor_, bind(this, &MobileDrop::apply));
}

// --- What the kinds share

std::string MobileDrop::rewardText(std::string_view field) const {
    // A row without this field gives an empty text, for which showText adds no line.
    const Value textId = RewardUtil::getRewardData(reward_)[field];
    return textId.isSet() ? G::cnt->getLockit(textId) : "";
}

// Gifts are tested first, and only earned items carry the player's level. A source that is neither
// reports nothing.
void MobileDrop::reportItem(const std::string& name, int count) const {
    if (OrboStatisticsEvents::isGiftSource(source_))
        G::orboIntegration->report("item_receive_as_gift", {name, count});
    else if (OrboStatisticsEvents::isEarnSource(source_))
        G::orboIntegration->report("item_earn", {name, count, G::player->getCharacteristic(GameEnum::LEVEL)});
}

// Energy is the server's to count. In a friend's village the counter shows another.
void MobileDrop::takeEnergy(int amount, std::string_view source) {
    if (!G::stateMgr->isInFriendMode()) G::c2s->requestEnergyInfo();
    G::orboIntegration->reportResource(GameEnum::ENERGY, amount, source,
                                       OrboStatisticsResourceSource::ofDropSource(source));
}

}  // namespace fern
