/*
 * Builds a server-placed figure from its record and its content row, and ties it to what a tap
 * does. create() looks up the row and the place first, so that a figure without a place is never
 * constructed. created() then picks the behaviour, which in turn decides whether a sign hangs over
 * the figure.
 */
#include "world/sprites/InteractiveSprite.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "hud/indicators/WorldHudIndicator3d.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "world/effects/AnimationFx.h"
#include "world/sprites/SpriteOfferChestBehaviour.h"
#include "world/sprites/SpritePlacementBehaviour.h"

namespace fern {

namespace {

// A name that is neither of the two, or none at all, gives the plain behaviour.
Ref<SpriteBehaviour> behaviourOf(InteractiveSprite& sprite) {
    const Value& behaviour = sprite.data["behaviour"];
    if (behaviour["name"].text() == "pop") return make<SpritePopBehaviour>(sprite, behaviour["data"]);
    if (behaviour["name"].text() == "random_offer_chest")
        return make<SpriteOfferChestBehaviour>(sprite, behaviour["data"]);
    return make<SpriteBehaviour>(sprite);
}

}  // namespace

Ref<InteractiveSprite> InteractiveSprite::create(const Value& record) {
    const Value row = G::cnt->getData(Tables::SPRITE, record["id"], {"behaviour"});
    if (!row["symbol_id"].isText()) throw Error("The content has no sprite \"" + record["id"].toText() + "\".");
    const unsigned uid = record["uid"].toUnsigned();
    // Without a place the result is null, which the caller has to test; a missing row throws
    // instead.
    const std::optional<Point> place = SpritePlacementBehaviour::findPlace(uid, record["placement_behaviour"]);
    return place ? make<InteractiveSprite>(uid, row, *place) : nullptr;
}

InteractiveSprite::InteractiveSprite(unsigned uid, const Value& row, Point place)
    : Sprite(row["symbol_id"].toText(), G::device->materialMgr->materialBasicAlphaDefault), data(row), uid_(uid) {
    node->setPosition(place.x, place.y);
}

InteractiveSprite::~InteractiveSprite() = default;

void InteractiveSprite::created() {
    Sprite::created();
    clip->callAfterLoad(bind(this, &InteractiveSprite::startEffects));
    // Before setupIndicator(), which asks the behaviour for the clip of the sign.
    behaviour_ = behaviourOf(*this);
    setupIndicator();
}

void InteractiveSprite::startEffects() {
    // The clip may finish loading after the figure is gone; effects started then would have missed
    // the disable() in destroy().
    if (destroyed()) return;
    fx_ = make<AnimationFx>();
    fx_->setParent(node, clip);
    fx_->enable();
}

void InteractiveSprite::setupIndicator() {
    if (!behaviour_->showIndicator()) return;
    Sprite::setupIndicator();
    getHudIndicator()->show(behaviour_->getIndicatorClipName());
}

void InteractiveSprite::destroy() {
    // Still empty when the figure goes before its clip has loaded.
    if (fx_) fx_->disable();
    Sprite::destroy();
}

}  // namespace fern
