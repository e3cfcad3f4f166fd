#pragma once

#include <cstdint>
#include <string>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

class Packet;

// One line of what a quest or an achievement asks for. It counts the reported actions that concern it, or the seconds,
// and says once that it is done. Before the tutorial is over only those of achievements count.
class CompletitionRequirement : public Object {
public:
    static constexpr std::int64_t PAID = -1;  // the progress of a resource that has been handed over

    CompletitionRequirement(std::string_view reqType, const Value& data, bool restore, bool isAchievment);
    ~CompletitionRequirement() override;

    const std::string type;
    const std::string requirementObject;  // an id, the name of a group, or "INACTIVE" for any
    const std::string parameter;
    const std::string text;
    const std::string thumbnail;
    const std::string skipCostPacketName;
    std::int64_t targetCount;  // of "time_passed" both are times of the server
    std::int64_t progress = 0;
    Signal<> doneSignal;
    Signal<> progressSignal;

    void checkProgress(const std::string& objectId, int value);
    // Counts again what can be read from the village: buildings, land, and resources to hand over.
    void updateProgressWhenNeeded();
    // Takes the `count` that the server keeps: what is still missing.
    void actualiseProgress(const Value& count);
    bool advanceAndCheckIfCompleted(std::int64_t gain);
    void skipRequirement();
    void clean();

    // A resource to hand over is complete while the player holds enough, but done only when it is paid.
    bool isCompleted() const;
    bool isPaidSpend() const;
    bool showTick() const;
    bool canSkip4Hearts() const;
    bool isTimeQuest() const;
    std::string getProgressText() const;
    const Ref<Packet>& skipPacket();

private:
    void listen(bool restore);
    void onSingleAction(const std::string& action, int value);
    void onHeroWorked(const std::string& heroId, const std::string& productionId);
    void onSecond();
    void followHeldAmount();
    bool matches(const std::string& objectId) const;
    void signalDone();
    void finishByCount();

    const bool isAchievment_;
    const std::int64_t begunAt_;  // by the clock
    bool done_ = false;
    Ref<Packet> skipPacket_;
};

}  // namespace fern
