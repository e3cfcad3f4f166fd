#include "economy/Player.h"

#include "core/G.h"

namespace fern {

Point Player::heroPosition() const { return hero ? Point{double(hero->node->x()), double(hero->node->y())} : Point(); }

void Player::recreateHero() {
    if (hero) hero->destroy();
    const Value& avatar = G::playerState["avatar"];
    hero = avatar.toText().empty() ? nullptr : make<Hero>(avatar.toText());
    commandList = hero ? make<CommandList>() : nullptr;
}

}  // namespace fern
