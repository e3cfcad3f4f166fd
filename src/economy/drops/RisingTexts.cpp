/*
 * Shows the texts of a list of rewards as lines that rise together above the spot. takesMore lets
 * a further list join until the first addLine, which calls rise to fix the place and show the
 * whole. rise goes through shown_ and has lists nearby fade, then waits for them.
 */
#include "economy/drops/RisingTexts.h"

#include <algorithm>
#include <cmath>

#include "core/G.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/widgets/GUIFloatingText.h"
#include "gui/widgets/GUIImage.h"
#include "gui/widgets/GUITextField.h"
#include "hud/MobileUIScale.h"
#include "media/Layers.h"
#include "platform/run/Clock.h"
#include "platform/run/Tween.h"
#include "platform/stage/Stage.h"
#include "world/map/TransformationUtil.h"

namespace fern {

namespace {
constexpr int lineHeight = GUIFloatingText::lineHeight;
}

RisingTexts::RisingTexts(Point spot, int lines) : spot_(spot), lineCount_(lines) { setMouseEnabled(false); }

bool RisingTexts::takesMore(Point spot, int lines) {
    constexpr int most = 4;  // which fit above a head
    // The place is worked out from lineCount_ when the first line comes, so the count must not
    // change afterwards. With 3 lines, 1 more fits and 2 are refused.
    if (numChildren() > 0 || distance(spot, spot_) > 1 || lineCount_ + lines > most) return false;
    lineCount_ += lines;
    return true;
}

void RisingTexts::addLine(const std::string& text, const std::string& picture) {
    constexpr int side = 27, longest = 500;
    // Must come before the new line is added, since having no children is what marks the first
    // one.
    if (numChildren() == 0) rise();
    // Older lines move up and the new one takes the bottom, at 0.
    for (const Ref<GUIContainer>& line : children()) line->setY(line->y() - lineHeight);
    const Ref<GUIContainer> line = addGroup();
    const auto field = line->addText("floating_text", {side + 6, 0, longest, lineHeight}, text,
                                     {.hAlign = IText::LEFT, .multiline = false});
    makeRoom(side + 6 + field->getProperTextWidth());
    if (picture.empty()) return;
    const auto image = line->add(make<GUIImage>(), {side / 2, lineHeight / 2});
    image->setMaxSize(side, side);
    GUIAssets::drawImage(*image, picture, true);
}

// Below the top bar all the way up, beside the quests, and clear of the bars of work that show there. A list that is
// too long for that stands beside the head.
void RisingTexts::takePlace() {
    constexpr double toTheLeft = 80, aboveAHead = 140, closeToAHead = 75, besideAHead = 50;
    constexpr double reach = 130, aboveABar = 74, countOfSteps = 33, besideABar = 76 + countOfSteps;
    const double size = G::uiScale->getMapTextScale();
    const Point edge = TransformationUtil::stageToWorld({0, 0});
    const auto [left, top] =
        TransformationUtil::stageToWorld({G::uiScale->getQuestColumnWidth(), G::uiScale->getTopPanelHeight()});
    const double ownHeight = GUIFloatingText::riseHeight + size * lineHeight * (lineCount_ - 1);
    // Smaller y is higher up. The list needs its own height below the top bar, but a spot that is
    // itself above that edge gets a limit relative to the spot.
    const double highest = spot_.y > top ? top + ownHeight : spot_.y - 2 * aboveAHead;

    Point place{spot_.x - toTheLeft, std::max(spot_.y - aboveAHead, highest)};
    // With a limit of 250, a spot at 500 puts the list at 360, above the head. A spot at 300 would
    // put it at 250, only 50 above, so it moves beside the head.
    if (place.y > spot_.y - closeToAHead) place = {spot_.x + besideAHead, highest};
    const lumencore::Node& bars = *G::layers->ingameGuiLayer;
    for (int i = 0; i < bars.numChildren(); ++i) {
        const Point bar{double(bars.getChild(i)->x()), double(bars.getChild(i)->y())};
        if (bar.x - spot_.x > reach || spot_.x - bar.x > reach + countOfSteps) continue;
        if (std::abs(bar.y - place.y) > reach) continue;
        // Goes above the bar if the limit allows, else to its right. min and max keep what earlier
        // bars demanded.
        if (bar.y - aboveABar >= highest)
            place.y = std::min(place.y, bar.y - aboveABar);
        else
            place.x = std::max(place.x, bar.x + besideABar);
    }
    // Keeps clear of the quests only when the spot is on the screen or at most 80 left of it.
    if (spot_.x > edge.x - toTheLeft) place.x = std::max(place.x, left);
    setPosition(place.x, place.y);
    setScale(size);
}

// Left of the side menu.
void RisingTexts::makeRoom(double width) {
    const double screen = G::stage->fullScreenWidth(), menu = G::uiScale->getSideMenuWidth();
    if (std::min(spot_.x, double(x())) > TransformationUtil::stageToWorld({screen, 0}).x) return;  // nobody sees them
    setX(std::min(double(x()), TransformationUtil::stageToWorld({screen - menu, 0}).x - scaleX() * width));
}

void RisingTexts::rise() {
    constexpr double nearby = 300;
    double wait = 0;
    // Lists that are gone must be dropped first, as the loop uses peek without a check.
    std::erase_if(shown_, [](const WeakRef<RisingTexts>& other) { return !other.alive(); });
    for (const WeakRef<RisingTexts>& other : shown_)
        if (distance(other.peek()->spot_, spot_) < nearby) wait = std::max(wait, other.peek()->makeWay());
    // Joins after the loop, or it would make way for itself.
    shown_.push_back(this);
    begin_ = platform::Clock::now() + std::int64_t(1000 * wait);

    takePlace();
    G::layers->textLayer->addChild(node);
    GUIFloatingText::rise(this, wait);
}

// Returns the seconds until this list has faded. One that began 0.5 s ago stays for 0.9 s more and
// returns 1.2. Later calls do not start a second fade, they only return what remains.
double RisingTexts::makeWay() {
    constexpr double toRead = 1.4, fading = 0.3;
    const double left = double(begin_ - platform::Clock::now()) / 1000 + toRead;
    if (!std::exchange(isMakingWay_, true))
        platform::Tween::to(this, fading, {{"alpha", 0}}, {.delay = std::max(left, 0.0)});
    return std::max(left + fading, 0.0);
}

void RisingTexts::dispose() {
    node->detachFromParent();
    GUIContainer::dispose();
}

}  // namespace fern
