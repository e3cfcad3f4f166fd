#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/base/Value.h"
#include "platform/run/Timer.h"
#include "platform/stage/Geometry.h"

namespace fern {

class GUIContainer;
class RisingTexts;

// One reward on its way to the player: it pops out of the world, is picked up half a second later, flies to its
// counter, and is applied there. `DropManager` holds it until then; one that it lets go of vanishes without effect.
class MobileDrop : public Object {
public:
    static constexpr double AUTOPICKUP_TIME = 500;      // milliseconds
    static constexpr double ANIMATION_INTERVAL = 0.13;  // seconds between the drops of one list

    struct Origin {
        Value reward;
        Point place;       // in the world
        int index, count;  // in its list
        std::string source;
        bool addResource;
        double rowMiddle;          // where the list comes to lie, in the world
        Ref<RisingTexts> texts;    // of the list
        std::int64_t heldFor = 0;  // milliseconds behind a window
    };

    static double width();  // that one takes up in its row, in the world
    static double secondsToPickUp(int count) { return AUTOPICKUP_TIME / 1000 + ANIMATION_INTERVAL * (count - 1); }

    static Ref<MobileDrop> createDrop(const Origin& origin);  // of the kind that the reward's type names
    explicit MobileDrop(const Origin& origin);
    ~MobileDrop() override;

    void addToLayer();

protected:
    void created() override;

    // --- In which the kinds differ
    virtual void setIcon();
    virtual double getAutoPickupTime() const { return AUTOPICKUP_TIME + ANIMATION_INTERVAL * 1000 * inQueue_; }
    virtual std::string getFloatingText() const { return {}; }
    virtual std::string_view getSfxId() const { return "anything_up"; }
    virtual std::string_view getCounter() const { return {}; }  // of the top bar; without one it flies to the stash
    virtual Point getDestinationPoint() const;                  // on the screen
    virtual double getDropPickupTime() const { return 0.7; }    // seconds of the flight
    virtual void apply() = 0;

    // --- What they share
    std::string rewardText(std::string_view field) const;  // named by its content row; empty when there is none
    void reportItem(const std::string& name, int count) const;
    static void takeEnergy(int amount, std::string_view source);

    const Value type_;
    const int amount_;  // never below 0
    const std::string source_;
    const bool addResource_;
    const Value reward_;
    const std::int64_t heldFor_;  // milliseconds behind a window
    const Ref<GUIContainer> renderer_;
    const Ref<RisingTexts> texts_;

private:
    static double getScale(double factor);
    void onZoomChanged();
    void dropOnMap();
    void pickUpDrop();
    void showText() const;
    void changeLayer();
    void dropPickupCompleted();

    const Point spot_;
    const int inQueue_, count_;
    const double rowMiddle_;
    double zoom_;
    Ref<platform::Timer> autopickup_;
};

}  // namespace fern
