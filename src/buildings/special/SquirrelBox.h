#pragma once

#include "core/GameEnum.h"
#include "platform/run/Timer.h"
#include "world/WorldObject.h"

namespace fern {

class Hero;

// A box in which squirrels, or a skunk, wait to be freed. When they have earned the player an extra reward, the box
// turns into the gift that brings it.
class SquirrelBox : public WorldObject {
public:
    enum class Phase { closed, freed, opened, falling, landed, bursting };  // a freed box waits to hear its kind

    // The kind is a row of "c_parameters", or "gift". The rewards are the resource that was chosen, if any.
    SquirrelBox(std::string_view boxId, const Value& rewards, int column, int row);
    ~SquirrelBox() override;

    static Ref<WorldObject> createFromSaved(int column, int row, const Value& objectInfo);
    static Ref<lumencore::Node> getPreviewNode(const Value& state, int dt);

    void setProperId(std::string_view boxId);  // as the server has decided
    Phase phase() const { return phase_; }
    const Value& rewards() const { return rewards_; }

    std::string_view getClassName() const override { return ObjectType::SQUIRREL_BOX; }
    void onClick() override;
    void performAction(const Value& boostData = {}) override;
    bool isPlayersActionAvailable() const override { return true; }
    Value getExtraCommandParameters() const override { return {{"id", data["id"]}}; }
    void destroy() override;

private:
    void created() override;
    void showSign();

    // --- The box

    void setupBox();
    void playRandomIdle();
    void startRandomIdle();
    void stopRandomIdle();
    void onFreeingStarted();
    void onFreeingCancelled();
    void releaseSquirrels();
    void openBox();
    void letOut(const std::string& animal, const std::string& animation);

    // --- The gift

    void offerChoice();
    void saveChoice(const std::string& resourceId);
    void setSquirrelGift();
    void land();
    void collectExtraReward();

    Value rewards_;
    Phase phase_ = Phase::closed;
    bool gotProperId_ = false;
    int animalCount_ = 0;
    WeakRef<Hero> hero_;  // who has begun to free them
    Ref<platform::Timer> nextIdle_ = make<platform::Timer>(0);
    const Ref<lumencore::Node> animals_ = make<lumencore::Node>();
};

}  // namespace fern
