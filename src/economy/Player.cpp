#include "economy/Player.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "world/tasks/QueueManager.h"

namespace fern {

void Player::add(std::string_view what, int value, std::string_view, std::string_view) {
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

void Player::initHero() {
    const std::string avatar = G::playerState["avatar"].toText();
    if (hero || avatar.empty()) return;
    guarded(
        [&] { hero = make<Hero>(avatar, Hero::PLAYER, avatar, G::device->materialMgr->materialBasicAlphaDefault); });
    if (!hero) return;  // whose avatar is unknown chooses again
    G::queueMgr->playersCommandList = commandList = make<CommandList>(hero);
    hero->setIdleAnimationsList(G::cnt->getParameter(avatar + "_idle_animations"));
    G::timeMgr->registerAnimatedCharacter(this);
}

void Player::recreateHero() {
    if (hero) {
        G::timeMgr->unregisterAnimatedCharacter(this);
        commandList->cancelQueue();
        G::queueMgr->removeCommandList(commandList);
        G::queueMgr->playersCommandList = commandList = nullptr;
        std::exchange(hero, nullptr)->destroy();
    }
    initHero();
}

}  // namespace fern
