#pragma once

#include <cstdint>

#include "buildings/BehaviourCommon.h"

namespace fern {

class Dog;

// The dog's home. Once it has rested, a meal sends it out to dig until the server calls it back.
// Its saved data is [the dog's name, when it was last let out].
class Doghouse : public BehaviourCommon {
public:
    Doghouse();
    ~Doghouse() override;

    static Ref<Doghouse> ofTheVillage();  // empty until one is completed
    static Ref<Dog> dogOutside();         // the dog of that house; empty while it is at home

    Ref<Dog> dog;  // while it is out
    std::string dogName;
    std::int64_t lastDogAbilityUsage = 0;  // 0: it has never been out

    std::int64_t getEndOfRest() const;
    void skipCooldown();
    void dogsFirstArrival(const TileCoords& source);  // from its cage

    void init(Building& building) override;
    void onCompletion(Building& building) override;
    void setState(const Value& state) override;
    void destroy() override;
    bool checkIfHaveToWalkForAction() const override { return false; }
    void performBuildingAction() override;
    bool isPlayersActionAvailable() const override { return false; }
    void onFriendAction() override {}
    bool canStash() const override { return false; }

private:
    bool isResting() const;
    void checkDogState();
    void changeName(const std::string& newName);
    void showDog() const;

    void useBone();
    void resumeOuting();
    void letTheDogOut();
    void createDog();
    void dogIsBack();
};

}  // namespace fern
