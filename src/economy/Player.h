#pragma once

#include <string>
#include <string_view>

#include "characters/heroes/ICharacterAnimation.h"
#include "core/GameEnum.h"
#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

class CommandList;
class Hero;

// The player: every resource, currency and counter as a named amount (a characteristic), the hero, and the nick.
//
// Nothing is sent when an amount changes. The server books each action by its own rules; this copy follows at once so
// that counters and prices need not wait for it.
class Player : public Object, public ICharacterAnimation {
public:
    Value status = Value::object();                 // amounts by name; they may be below 0
    Signal<const std::string&, int> statusChanged;  // its name; by how much `add` changed it, or what the server set
    Ref<Hero> hero;                                 // stands on the map once the player has chosen an avatar
    Ref<CommandList> commandList;                   // what the hero still has to do

    Player();
    ~Player() override;

    // --- What the player has. An amount that is below 0 or was never set reads as 0.

    int getCharacteristic(std::string_view id) const;
    std::string getCharacteristicString(std::string_view id) const { return std::to_string(getCharacteristic(id)); }
    bool hasAny(std::string_view id) const { return getCharacteristic(id) > 0; }
    bool hasEnough(std::string_view id, int required) const { return getCharacteristic(id) >= required; }
    bool hasEnoughResources(const Value& costList) const;
    int limited(std::string_view what, int gain) const;  // a gain, as far as there is room for it

    // --- Changing it. The last three arguments are for analytics: the game's name of the action (none: no record), and
    //     the publisher's code and item.

    // A gain stops at the resource's limit. A loss is never refused: ask first, or use `checkAndCharge`.
    void add(std::string_view what, int value, std::string_view actionName = {},
             std::string_view orboStatisticSource = {}, std::string_view source = {});
    // All of a cost list or nothing. Who is short of something is shown how to get it.
    bool checkAndCharge(const Value& costList, std::string_view forWhat = {}, std::string_view orboStat = {},
                        std::string_view source = {});

    // As the server says: no limit, and no reports.
    void setCharacteristic(std::string_view what, int value);
    void setCharacteristics(const Value& characteristics);  // a list of {name, amount}
    void clearCharacterisitcs();                            // empties the stash, too, and forgets all listeners

    // --- The hero

    void initHero();
    void recreateHero();
    void animateCharacter() override;

    // --- Names

    std::string getPlayerNick() const;
    void changePlayerNick(std::string_view nick);
    std::string getPlayerCode() const;  // the code with which others invite the player
};

}  // namespace fern
