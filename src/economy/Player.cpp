#include "economy/Player.h"

#include "core/G.h"

namespace fern {

void Player::add(std::string_view what, int value, std::string_view) {
    setCharacteristic(what, getCharacteristic(what) + value);
}

void Player::setCharacteristic(std::string_view what, int value) {
    status.set(what, value);
    statusChanged.dispatch(std::string(what), value);
}

void Player::setCharacteristics(const Value& characteristics) {
    status = Value::object();
    for (const Value& characteristic : characteristics.items())
        status.set(characteristic["name"].text(), characteristic["amount"].toInt());
}

void Player::clearCharacterisitcs() {
    status = Value::object();
    statusChanged.removeAll();
}

Point Player::heroPosition() const { return hero ? Point{double(hero->node->x()), double(hero->node->y())} : Point(); }

void Player::recreateHero() {
    if (hero) hero->destroy();
    const Value& avatar = G::playerState["avatar"];
    hero = avatar.toText().empty() ? nullptr : make<Hero>(avatar.toText());
    commandList = hero ? make<CommandList>() : nullptr;
}

}  // namespace fern
