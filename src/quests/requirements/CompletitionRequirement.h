#pragma once

#include <cstdint>
#include <string>

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern {

class Packet;

// One line of what a quest or an achievement asks for. It follows its own progress, and says once that it is done.
// Before the tutorial is over only those of achievements count.
class CompletitionRequirement : public Object {
public:
    CompletitionRequirement(std::string_view reqType, const Value& data, bool restore, bool isAchievment);
    ~CompletitionRequirement() override;

    const std::string type;
    const std::string requirementObject;  // an id, the name of a group, or "INACTIVE" for any
    const std::string parameter;
    const std::string text;
    const std::string thumbnail;
    const std::string skipCostPacketName;
    std::int64_t targetCount;  // of a wait, both are times of the server
    std::int64_t progress = 0;
    Signal<> doneSignal;
    Signal<> progressSignal;

    void checkProgress(const std::string& objectId, int value);
    // Counts again what stands in the village, and what the player holds.
    void updateProgressWhenNeeded();
    // Takes the `count` that the server keeps: what is still missing.
    void actualiseProgress(const Value& count);
    bool advanceAndCheckIfCompleted(std::int64_t gain);
    void skipRequirement();
    void clean();

    // A resource to hand over is complete while the player holds enough, but done only when it is paid.
    bool isCompleted() const { return progress >= targetCount; }
    bool showTick() const;
    bool canSkip4Hearts() const;
    bool isCountedAtHome() const { return counting_ == VILLAGE; }  // a visit does not see how far it is
    bool isTimeQuest() const { return counting_ == CLOCK; }
    std::string getProgressText() const;
    const Ref<Packet>& skipPacket();

private:
    // Where its progress comes from.
    enum Counting {
        REPORTS,  // the sum of the actions that are reported
        VILLAGE,  // what stands there; a report is only the moment to look again
        HELD,     // what the player has of a resource, until that is handed over for a quest
        CLOCK,    // the server's time
    };

    bool isForFriend() const { return parameter.ends_with("_friend"); }  // it is done in a friend's village
    Counting chooseCounting() const;
    int countInVillage() const;
    void listen();
    void onSingleAction(const std::string& action, int value);
    void onHeroWorked(const std::string& heroId, const std::string& productionId);
    void onSecond();
    void setProgress(std::int64_t count);
    void gain(std::int64_t count);
    bool matches(const std::string& objectId) const;
    void signalDone();
    void finishByCount();

    const bool isAchievment_;
    const Counting counting_;
    const std::int64_t begunAt_;  // by the clock
    bool done_ = false;
    bool isPaid_ = false;  // the resource has been handed over
    Ref<Packet> skipPacket_;
};

}  // namespace fern
