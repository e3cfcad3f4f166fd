#include "world/sprites/InteractiveSprite.h"

#include "core/content/Content.h"
#include "core/G.h"

namespace fern {

InteractiveSprite::InteractiveSprite(const Value& record)
    : Sprite(G::cnt->getData(Tables::SPRITE, record["id"])["symbol_id"].toText()) {
    const Value place = record["placement_behaviour"]["coord"];
    node->setPosition(place[0].toReal(), place[1].toReal());
}

}  // namespace fern
