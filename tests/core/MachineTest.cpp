/*
 * Checks the state machine behind things that grow, and the counter for work done in several
 * steps. Transitions either wait for a time or, with a timeout of 0, for a trigger, and may carry
 * a guard. The tests move a machine by letting village time pass, by advancing it by hand and by
 * triggering it, then compare its state and signals. Advancing returns the seconds that could not
 * be used.
 */
#include <gtest/gtest.h>

#include "core/G.h"
#include "core/machine/DFA.h"
#include "core/machine/MultistepComponent.h"
#include "core/time/TimeManager.h"
#include "tests/support/TestVillage.h"

using namespace fern;

namespace {

// A wheat field: seeds for 300 seconds, sprout for 600, then it waits for the harvest.
Ref<DFA> wheat() {
    const auto dfa = make<DFA>(std::vector<std::string>{"seeds", "sprout", "grown", "empty"});
    dfa->addTransition("sprouting", "seeds", "sprout", 300)
        .addTransition("growing", "sprout", "grown", 600)
        .addTransition("harvest", "grown", "empty", 0);
    return dfa;
}

}  // namespace

TEST(DFA, ChangesWithTimeAndWhenTriggered) {
    TestVillage village;
    const auto dfa = wheat();
    std::string changes;
    dfa->stateChanged.add(
        unowned([&](const std::string& from, const std::string& to) { changes += from + ">" + to + " "; }));

    EXPECT_EQ(5, dfa->advance(5));  // no state yet
    dfa->changeState("seeds");
    // The end covers the whole chain of timed transitions, 300 + 600 = 900, up to the state that
    // waits for a trigger.
    EXPECT_EQ(G::timeMgr->getCurrentTime() + 900, dfa->getTimeoutEnd());
    village.pass(298);
    EXPECT_EQ("seeds", dfa->getCurrentState());
    // At 298 seconds the field is still seeds, at 302 it has passed the 300.
    village.pass(4);
    EXPECT_EQ("sprout", dfa->getCurrentState());
    EXPECT_TRUE(dfa->awaitsTimeout());
    dfa->trigger();  // nothing waits for it
    village.pass(601);
    EXPECT_TRUE(dfa->awaitsTrigger());
    dfa->trigger();
    // The first change comes from an empty name, because the machine starts without a state.
    EXPECT_EQ(">seeds seeds>sprout sprout>grown grown>empty ", changes);
}

TEST(DFA, CatchesUp) {
    TestVillage village;
    // Seconds carry over from one state to the next until a trigger is needed: of 1000, seeds and
    // sprout use 900, and 100 are left in "grown". COMPLETE comes back unchanged, and FREEZE
    // leaves nothing.
    const struct {
        int seconds, left;
        const char* state;
    } cases[] = {{299, 0, "seeds"},
                 {300, 0, "sprout"},
                 {1000, 100, "grown"},
                 {DFA::COMPLETE, DFA::COMPLETE, "grown"},
                 {DFA::FREEZE, 0, "seeds"}};
    for (const auto& c : cases) {
        const auto dfa = wheat();
        dfa->changeState("seeds");
        EXPECT_EQ(c.left, dfa->advance(c.seconds)) << c.seconds;
        EXPECT_EQ(c.state, dfa->getCurrentState()) << c.seconds;
    }
}

TEST(DFA, SecondsGivenAndTakenCountFromTheStart) {
    TestVillage village;
    const auto dfa = wheat();
    dfa->changeState("seeds");
    village.pass(10);
    const std::int64_t now = G::timeMgr->getCurrentTime();
    EXPECT_EQ(0, dfa->advance(-30));
    // 10 seconds have passed and 30 are taken back, so the wait now begins 20 seconds from now and
    // lasts until 320.
    EXPECT_EQ(now + 320 + 600, dfa->getTimeoutEnd());
    // Moves the beginning to 10 seconds from now, which is still ahead.
    EXPECT_EQ(0, dfa->advance(10));  // a wait that begins in the future is not over
    EXPECT_EQ("seeds", dfa->getCurrentState());

    dfa->advance(DFA::FREEZE);
    EXPECT_FALSE(dfa->awaitsTimeout());
    EXPECT_EQ(0, dfa->getTimeoutEnd());
    village.pass(1000);
    EXPECT_EQ("seeds", dfa->getCurrentState());
    // Thawing counts from the same beginning: 1000 - 10 + 1 = 991 seconds, well over the 300 that
    // seeds need.
    dfa->advance(1);  // frozen time has passed all the same
    EXPECT_NE("seeds", dfa->getCurrentState());
}

TEST(DFA, TimeoutsCanChangeButNotTheirKind) {
    TestVillage village;
    const auto dfa = wheat();
    dfa->changeState("seeds");
    village.pass(50);
    // 50 seconds have passed, more than the new 20, but the change waits for the next frame and
    // does not happen inside this call.
    dfa->changeTransitionTimeout("sprouting", 20);  // long over
    EXPECT_EQ("seeds", dfa->getCurrentState());
    village.frame();
    EXPECT_EQ("sprout", dfa->getCurrentState());
    // A transition that waits for a trigger cannot be given a time, nor a timed one a 0, since 0
    // is what marks a trigger.
    EXPECT_THROW(dfa->changeTransitionTimeout("harvest", 5), Error);
    EXPECT_THROW(dfa->changeTransitionTimeout("growing", 0), Error);
    EXPECT_THROW(dfa->changeState("nowhere"), Error);
    EXPECT_EQ("sprout", dfa->getCurrentState());
}

TEST(DFA, GuardsAreAskedAtTheDoor) {
    TestVillage village;
    const auto dfa = make<DFA>(std::vector<std::string>{"thirsty", "watered", "fruits"});
    // These are handles to shared objects: the machine raises the visit counter in the very object
    // that the guards read.
    const Value visits = dfa->getStateParams("thirsty"), steps{{"water_steps", 2}};
    const auto guard = [&](Comparison::Operator operation) {
        return Comparison(visits, DFA::STATE_VISIT_COUNTER, operation, steps, "water_steps");
    };
    dfa->addTransition("watering", "thirsty", "watered", 0, guard(Comparison::LESS))
        .addTransition("growing", "thirsty", "fruits", 0, guard(Comparison::MORE_OR_EQUAL))
        .addTransition("drying", "watered", "thirsty", 60);

    dfa->changeState("thirsty");
    // Guards are decided on entering the state, with 1 visit against 2 steps. Asked again at the
    // trigger, 1 against 1 would lead to "fruits".
    Value(steps).set("water_steps", 1);  // too late for this visit
    dfa->trigger();
    EXPECT_EQ("watered", dfa->getCurrentState());
    dfa->advance(60);
    // The second visit counts 2 against 1 step, so the other guard holds now.
    dfa->trigger();
    EXPECT_EQ("fruits", dfa->getCurrentState());

    // NOT_IN asks whether the key's text is missing among the object's keys, so it turns false
    // once "evergreen" is set.
    const ComparisonWithValue evergreen({{"key", "evergreen"}}, "key", Comparison::NOT_IN, visits);
    EXPECT_TRUE(evergreen.evaluate());
    Value(visits).set("evergreen", true);
    EXPECT_FALSE(evergreen.evaluate());
    EXPECT_THROW(ComparisonWithValue(visits, "a", 8, 1).evaluate(), Error);
}

TEST(DFA, MetaTriggersHappenOnce) {
    TestVillage village;
    const auto dfa = make<DFA>(std::vector<std::string>{"idle"});
    dfa->addMetaTrigger("idle", "level", 2);
    std::string changes;
    dfa->metaChanged.add(
        unowned([&](const std::string& state, const std::string& name, const Value& old, const Value& now) {
            changes += state + "." + name + " " + old.toText() + ">" + now.toText();
        }));
    // Triggering before there is any state is an error, not a silent no-op.
    EXPECT_THROW(dfa->trigger(), Error);
    // Entering the state again counts as a visit, but the second trigger finds the meta trigger
    // used up and signals nothing.
    for (int visit = 0; visit < 2; ++visit) {
        dfa->changeState("idle");
        dfa->trigger();
    }
    EXPECT_EQ("idle.level >2", changes);
    EXPECT_FALSE(dfa->awaitsTrigger());
    EXPECT_EQ(2, dfa->getStateParams("idle")["visitCounter"].toInt());
}

TEST(DFA, EndsAlsoWhenItOnlyWaits) {
    TestVillage village;
    const auto dfa = make<DFA>(std::vector<std::string>{"day", "night"});
    dfa->addTransition("dusk", "day", "night", 10).addTransition("dawn", "night", "day", 10);
    dfa->changeState("day");
    // Day and night follow each other without end and no state waits for a trigger, so both this
    // call and getTimeoutEnd() must stop by themselves.
    dfa->advance(DFA::COMPLETE);
    EXPECT_GT(dfa->getTimeoutEnd(), 0);

    // A listener may end the machine, and its owner with it.
    Ref<DFA> dying = wheat();
    dying->stateChanged.add(unowned([&] {
        // The exchange empties the owner's reference first, so a further signal would find nothing
        // to destroy. The reference taken out is dropped while changeState() is still running.
        if (dying) std::exchange(dying, nullptr)->destroy();
    }));
    // The call goes through a plain pointer because the reference becomes null in the middle of
    // it.
    DFA* const machine = dying.get();
    machine->changeState("seeds");
    EXPECT_FALSE(dying);
}

TEST(MultistepComponent, CountsQueuedSteps) {
    const auto chops = make<MultistepComponent>(0, 5);
    std::string signals;
    chops->stepCompleted.add(unowned([&] { signals += "step "; }));
    chops->stepChanged.add(unowned([&] { signals += "change "; }));
    chops->allStepsCompleted.add(unowned([&] { signals += "all "; }));

    for (int i = 0; i < 3; ++i) chops->queueStep(3);  // 3, the 2 that are left, and 0
    // The progress text already counts queued steps, before any of them is completed.
    EXPECT_EQ("5/5", chops->getProgressText());
    chops->handleStepCompleted();
    EXPECT_EQ(3, chops->currentStep);
    chops->handleStepCompleted();
    EXPECT_EQ("step change all ", signals);
    // Two of the three queued entries have been handled, and the one of 0 still waits, so the
    // component is not completed although the last signal has fired.
    EXPECT_FALSE(chops->isCompleted());

    chops->currentStep = 7;
    chops->queueStep();
    // A current step beyond the maximum of 5 is not cut down.
    EXPECT_EQ(7, chops->currentQueuedSteps());
    chops->setCurrentStep(2, false);
    // The waiting entry of 0 and the one just queued make 2; setting the step with false leaves
    // the queue alone.
    EXPECT_EQ(2u, chops->stepQueue.size());
}
