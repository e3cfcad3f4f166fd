/*
 * Puts a replaceable picture into a group over a frame image. Listeners and bounds go to the
 * frame, so touches and size do not depend on the picture shown.
 */
#include "hud/quests/QuestBadge.h"

#include "gui/pictures/GUIAssets.h"

namespace fern {

QuestBadge::QuestBadge(std::string_view frameName) : frame(addImage(frameName)), holder_(addGroup()) {
    holder_->setMouseEnabled(false);
}

QuestBadge::~QuestBadge() = default;

void QuestBadge::showPicture(std::string_view path) {
    // Empties the holder first, so that a second call replaces the picture instead of stacking
    // another on it.
    holder_->removeAllChildren(true);
    const auto picture = holder_->add(make<GUIImage>(), {0, -2});
    picture->setMaxSize(66, 66);
    GUIAssets::drawImage(*picture, path, true);
}

void QuestBadge::addListener(lumencore::EventType type, const lumencore::Listener& listener) {
    frame->addListener(type, listener);
}

void QuestBadge::removeListener(lumencore::EventType type, const lumencore::Listener& listener) {
    frame->removeListener(type, listener);
}

std::optional<Rectangle> QuestBadge::getBounds() const { return frame->getBounds(); }

}  // namespace fern
