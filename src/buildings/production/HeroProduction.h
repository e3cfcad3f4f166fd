#pragma once

#include <string>

#include "platform/base/Value.h"

namespace fern {

class Building;
class DFA;

// The job of the hero of one hut.
class HeroProduction : public Object {
public:
    HeroProduction(Building& hut, std::string hero);  // the hut has its machine already
    ~HeroProduction() override;

    static Ref<HeroProduction> ofHero(std::string_view hero);  // none without a completed hut

    const std::string heroId;
    Value activeProduction;  // the row of the job that runs or is done; nothing while idle

    bool isIdle() const;                                    // ask before a job is charged
    void offerJobs();                                       // opens the window of jobs, if the hero is idle
    void startProduction(const std::string& productionId);  // the job is paid for already
    // "idle", "working" with {id, start_time}, or "ready_to_collect" with {id}.
    void setState(const Value& stateData);

private:
    const WeakRef<Building> building_;
    const Ref<DFA> machine_;
};

}  // namespace fern
