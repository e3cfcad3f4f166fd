/*
 * Keeps two sets of figures: wild animals from the content, and the player's own sprites by uid.
 * init() clears both and fills them again, the second only outside a visit. Animals are checked
 * anew when unlocks or fog change, since their visibility depends on the land. Removing an own
 * sprite also drops its record from the player state, or the next init() would bring it back.
 */
#include "world/sprites/SpriteManager.h"

#include "characters/land/SingleExpansion.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "economy/locks/UnlockManager.h"
#include "world/GameManager.h"
#include "world/GameState.h"
#include "world/map/Tile.h"
#include "world/map/TransformationUtil.h"

namespace fern {

namespace {

// Nobody sees it while the land where it lives lies under clouds, or something stands in its place.
class WildAnimal : public Sprite {
public:
    using Sprite::Sprite;

private:
    void created() override {
        Sprite::created();
        node->addListener("touchTap", bind(this, &WildAnimal::duck));
    }

    // Paths do not hide an animal, any other collider on its tile does. Land that belongs to no
    // expansion counts as clear.
    bool shouldBeVisible() const override {
        const Ref<Tile> tile = getTile();
        if (tile->collider && tile->collider->data["sequential_type"] != "path") return false;
        const Ref<SingleExpansion> land = TransformationUtil::getExpansionUnderTile(*tile);
        return !land || !land->isUnderClouds();
    }
};

}  // namespace

void SpriteManager::init() {
    reset();
    G::unlockMgr->unlocksChanged.add(bind(this, &SpriteManager::refreshInactive));
    G::gameMgr->expansionUnfogged.add(bind(this, &SpriteManager::refreshInactive));
    const Value inactive = G::cnt->getParameter("inactive_sprites");
    // Each entry is guarded by itself, so one that throws does not keep the rest from being added.
    for (const Value& entry : inactive.items()) guarded([&] { addInactive(entry); });
    if (G::stateMgr->isInFriendMode()) return;
    const Value own = G::playerState["sprites"];
    for (const Value& record : own.items()) guarded([&] { addInteractive(record); });
}

void SpriteManager::addInactive(const Value& entry) {
    const Point place = TransformationUtil::tileCoordsToWorld({.row = entry[1].toInt(), .column = entry[2].toInt()});
    inactiveSprites_.push_back(make<WildAnimal>(entry[0].toText()));
    inactiveSprites_.back()->node->setPosition(place.x, place.y);
    // Visibility follows from the tile under the node, so it has to be worked out again once the
    // node has been moved there.
    inactiveSprites_.back()->refresh();
}

void SpriteManager::refreshInactive() {
    for (const Ref<Sprite>& sprite : inactiveSprites_) sprite->refresh();
}

void SpriteManager::addInteractive(const Value& record) {
    const auto sprite = InteractiveSprite::create(record);
    // Returning before the map is touched keeps empty references out of it, which reset() and
    // others would call.
    if (!sprite) return;
    Ref<InteractiveSprite>& place = sprites_[record["uid"].toUnsigned()];
    // A record with a known uid replaces the figure on the map; without this the old one would
    // stay in the layer with nobody holding it.
    if (place) place->destroy();
    place = sprite;
}

void SpriteManager::remove(unsigned uid) {
    // The entry leaves the map before the figure is destroyed. The record is dropped even if no
    // figure was found, as happens when the map had no place for it.
    if (const auto taken = sprites_.extract(uid)) taken.mapped()->destroy();
    forget(uid);
}

void SpriteManager::forget(unsigned uid) {
    Value records = G::playerState["sprites"];
    // Stops at the first match, since erasing shifts the records behind it.
    for (std::size_t i = 0; i < records.size(); ++i)
        if (records[i]["uid"].toUnsigned() == uid) return records.eraseAt(i);
}

void SpriteManager::reset() {
    // The members are emptied first, so the loop runs over a list that nothing called from
    // destroy() can change.
    for (const auto& [uid, sprite] : std::exchange(sprites_, {})) sprite->destroy();
    for (const Ref<Sprite>& sprite : std::exchange(inactiveSprites_, {})) sprite->destroy();
}

}  // namespace fern
