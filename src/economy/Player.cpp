/*
 * Keeps the player's amounts in one table by name. Gains and payments go through `add`, which
 * applies the limit, books the amount, informs quests and listeners, and reports to analytics,
 * while values from the server are set directly. A payment is checked as a whole before anything
 * is charged. The hero is built from the avatar in the player state, and his command list is
 * shared with the queue manager, so both are set up and taken down together.
 */
#include "economy/Player.h"

#include <algorithm>

#include "characters/heroes/Hero.h"
#include "core/analytics/Statistics.h"
#include "core/content/Content.h"
#include "core/G.h"
#include "core/time/TimeManager.h"
#include "economy/CostUtil.h"
#include "economy/EnergyUtil.h"
#include "economy/ExperienceUtil.h"
#include "economy/Stash.h"
#include "gui/PopupEnum.h"
#include "gui/windows/MobilePopupManager.h"
#include "link/ClientToServer.h"
#include "lumencore/Device.h"
#include "lumencore/material/MaterialManager.h"
#include "platform/base/Numbers.h"
#include "platform/base/Utf.h"
#include "publisher/OrboIntegration.h"
#include "quests/requirements/QuestRequirementDispatcher.h"
#include "social/Facebook.h"
#include "world/GameState.h"
#include "world/tasks/CommandList.h"
#include "world/tasks/QueueManager.h"

namespace fern {

namespace {
constexpr int defaultNickText = 4644;
}  // namespace

Player::Player() = default;
Player::~Player() = default;

// --- What the player has

int Player::getCharacteristic(std::string_view id) const { return std::max(status[id].toInt(), 0); }

bool Player::hasEnoughResources(const Value& costList) const {
    // Entries of the same resource have to be covered together: 5 in hand pay for neither 3 and 4
    // of it nor a single 7.
    const Value total = CostUtil::merged(costList);
    return std::ranges::all_of(total.items(),
                               [&](const Value& pair) { return hasEnough(pair[0].text(), pair[1].toInt()); });
}

// --- Changing it

void Player::add(std::string_view what, int value, std::string_view actionName, std::string_view orboStatisticSource,
                 std::string_view source) {
    const std::string id(what);
    const bool isEnergy = id == GameEnum::ENERGY;
    // In a friend's village the energy is that for helping, which nothing refills.
    if (value == 0 || (isEnergy && value > 0 && G::stateMgr->isInFriendMode())) return;

    // From here on the value is what fits, so quests, listeners and reports hear of the booked
    // gain and not of the one asked for. It can be 0 when the store is full.
    value = limited(id, value);
    // Works on the raw amount, so a debt is paid off first: -3 plus 5 gives 2. The sum is made in
    // 64 bits because two large ints could overflow.
    status.set(id, cutToInt(status[id].toInt64() + value));

    G::questReqDispatcher->update(QuestRequirementType::GET_RESOURCE, id, value);
    if (!isEnergy || value < 0) G::questReqDispatcher->update(QuestRequirementType::SPEND_RESOURCE, id, value);
    statusChanged.dispatch(id, value);
    if (value < 0 && !isEnergy) G::stash->removeFromStashGifts(id, value, Tables::RESOURCES);

    // Quests and listeners have heard of happiness by now; only the analytics below leave it out.
    if (id == GameEnum::HAPPINESS) return;
    if (!actionName.empty()) ResourceStatistic(id, actionName, value).dispatchStatistic();
    G::orboIntegration->reportResource(id, value, actionName, orboStatisticSource, source);
}

int Player::limited(std::string_view what, int gain) const {
    if (gain <= 0) return gain;
    const int limit = G::cnt->getData(Tables::RESOURCES, what)["limit"].toInt();
    // A limit of 0 or none means no limit. With a limit of 100, a gain of 10 on 95 becomes 5, and
    // on 110 it becomes 0, so what is already above the limit is not taken away.
    return limit > 0 ? int(std::clamp<std::int64_t>(limit - status[what].toInt64(), 0, gain)) : gain;
}

bool Player::checkAndCharge(const Value& costList, std::string_view forWhat, std::string_view orboStat,
                            std::string_view source) {
    const Value total = CostUtil::merged(costList);
    for (const Value& pair : total.items()) {
        const std::string_view id = pair[0].text();
        // Stricter than `hasEnough`: an amount that was never set or is below 0 fails even at a
        // price of 0.
        if (status.has(id) && status[id].toInt() >= pair[1].toInt()) continue;
        G::popwMgr->removeAllVisiblePopups();
        G::popwMgr->addAnswer(PopupEnum::OUT_OF_RESOURCE, {pair[0], pair[1]});
        return false;
    }
    const Value charged = costList.clone();  // a listener may let go of the list
    // Charges the list as given, so a resource listed twice is booked in two steps that add up to
    // the checked total.
    for (const Value& pair : charged.items()) add(pair[0].text(), -pair[1].toInt(), forWhat, orboStat, source);
    return true;
}

void Player::setCharacteristic(std::string_view what, int value) {
    status.set(what, value);
    statusChanged.dispatch(std::string(what), value);
}

void Player::setCharacteristics(const Value& characteristics) {
    for (const Value& characteristic : characteristics.items())
        setCharacteristic(characteristic["name"].text(), characteristic["amount"].toInt());
    // Has to wait until all amounts are in, since the threshold is looked up by the level, which
    // may stand anywhere in the list.
    G::xpUtil->setCurrentLevelXpNeeded();
    G::energyUtil->init();
}

void Player::clearCharacterisitcs() {
    status = Value::object();
    // Whoever watches the amounts must subscribe again afterwards, as ExperienceUtil does in
    // `initXpCheck`.
    statusChanged.removeAll();
    if (G::stash) G::stash->clear();
}

// --- The hero

void Player::initHero() {
    const std::string avatar = G::playerState["avatar"].toText();
    // A second call keeps the present hero, and without an avatar there is none yet. To switch
    // avatars, go through `recreateHero`.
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
        // Comes first because `animateCharacter` uses the hero without a test. The commands go
        // next, as they act on him, and he goes last.
        G::timeMgr->unregisterAnimatedCharacter(this);
        commandList->cancelQueue();
        G::queueMgr->removeCommandList(commandList);
        G::queueMgr->playersCommandList = commandList = nullptr;
        // The member is already null when `destroy` runs, so nothing called from there can reach
        // the old hero through the player.
        std::exchange(hero, nullptr)->destroy();
    }
    initHero();
}

void Player::animateCharacter() { hero->playIdleAnimation(); }

// --- Names

std::string Player::getPlayerNick() const {
    const std::string nick = G::playerState["nick"].toText();
    return nick.empty() ? G::cnt->getLockit(defaultNickText) : nick;
}

void Player::changePlayerNick(std::string_view nick) {
    const Value kept = trimmed(nick);  // one of blanks would show as none at all
    G::playerState.set("nick", kept);
    G::c2s->setNick(kept.text());
    G::questReqDispatcher->update(QuestRequirementType::DO_ACTION, "name_village");  // the village goes by it
    // Passes on the name as shown, so an empty nick arrives as the default text, whereas the
    // server got the empty one.
    if (G::facebook) G::facebook->setPlayerNick(getPlayerNick());
}

std::string Player::getPlayerCode() const {
    std::string code = G::playerState["code"].toText();
    // `std::tolower` is undefined for negative values, which a plain char may hold, hence the
    // cast.
    for (char& letter : code) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    return code;
}

}  // namespace fern
