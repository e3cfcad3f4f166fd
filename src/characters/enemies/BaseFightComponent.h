#pragma once

#include "platform/stage/Geometry.h"
#include "world/tasks/QueueableComponent.h"

namespace fern {

namespace lumencore {
class Node;
}
namespace platform {
class SoundChannel;
}
class Opponent;

// A fight, step by step: a weapon flies, a cloud hides the opponent for three swings, and then the step is counted,
// charged and reported. The steps that are done are the damage.
class BaseFightComponent : public QueueableComponent {
public:
    Signal<> stepStarted;
    Signal<> stepCancelled;  // all queued steps are cancelled with it

    int healthLeft() const { return multistepComponent->maxSteps - multistepComponent->currentStep; }
    bool stepInProgress() const { return bool(cloud_); }

    void performCommand(const Ref<IQueueableComponentBehaviour>& behaviour) override;
    void cancelCommand() override;
    void destroy() override;

protected:
    // Under which names the others hear of it.
    struct Reports {
        std::string_view defeat;  // the type of requirement that counts a victory
        std::string_view hit;     // the action that the event bus hears of at each step
    };

    BaseFightComponent(Opponent& target, int health, int maxHealth, const Reports& reports);
    ~BaseFightComponent() override;

    Value getBaseCost() const override;
    Value getBaseCommandData() const override;
    std::string getFightResource() const;  // the weapon of the running step

    virtual Point getWeaponTarget() const = 0;
    virtual Ref<lumencore::Node> makeCloud() const = 0;  // already placed where the opponent stands
    virtual void setFightersVisible(bool visible) = 0;
    virtual int damage() const;        // of the running step
    virtual void onStepCounted() = 0;  // called before the step is charged

private:
    Ref<Opponent> opponent() const;
    void startFighting();
    void onFrame();
    void completeStep();
    void endFighting();

    const Reports reports_;
    Ref<lumencore::Node> cloud_;
    Ref<platform::SoundChannel> sound_;
};

}  // namespace fern
