#include "economy/Player.h"

#include "core/G.h"

namespace fern {

void Player::add(std::string_view what, int value, std::string_view) {
    setCharacteristic(what, Value(std::int64_t(getCharacteristic(what)) + value).toInt());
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
    if (const Ref<Hero> old = std::exchange(hero, nullptr)) old->destroy();
    const std::string avatar = G::playerState["avatar"].toText();
    if (!avatar.empty()) guarded([&] { hero = make<Hero>(avatar); });  // whose avatar is unknown chooses again
    commandList = hero ? make<CommandList>() : nullptr;
}

}  // namespace fern
