#include "world/sprites/SpriteManager.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "world/GameState.h"
#include "world/map/TransformationUtil.h"

namespace fern {

void SpriteManager::init() {
    sprites_.clear();
    const Value inactive = G::cnt->getParameter("inactive_sprites");
    for (const Value& entry : inactive.items()) guarded([&] { addInactive(entry); });
    if (G::stateMgr->isInFriendMode()) return;
    const Value own = G::playerState["sprites"];
    for (const Value& record : own.items()) guarded([&] { addInteractive(record); });
}

void SpriteManager::addInactive(const Value& entry) {
    const Point place = TransformationUtil::tileCoordsToWorld(entry[1].toInt(), entry[2].toInt());
    make<Sprite>(entry[0].toText())->node->setPosition(place.x, place.y);
}

void SpriteManager::addInteractive(const Value& record) {
    const auto sprite = make<InteractiveSprite>(record);  // fails when the content does not know it
    Ref<InteractiveSprite>& place = sprites_[record["uid"].toUnsigned()];
    if (place) place->destroy();
    place = sprite;
}

void SpriteManager::remove(unsigned uid) {
    const auto found = sprites_.find(uid);
    if (found == sprites_.end()) return;
    found->second->destroy();
    sprites_.erase(found);

    Value records = G::playerState["sprites"];
    for (std::size_t i = 0; i < records.size(); ++i)
        if (records[i]["uid"].toUnsigned() == uid) return records.eraseAt(i);
}

void SpriteManager::reset() {
    for (const auto& [uid, sprite] : std::exchange(sprites_, {})) sprite->destroy();
}

}  // namespace fern
