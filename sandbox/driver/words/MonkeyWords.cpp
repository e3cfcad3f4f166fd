/*
 * Lets a script hand the game to an automatic player for a while; both monkeys are sent home at
 * the end.
 */
#include "sandbox/driver/Mishaps.h"
#include "sandbox/driver/Monkey.h"
#include "sandbox/driver/Pupil.h"
#include "sandbox/driver/Words.h"

namespace fern::sandbox {

namespace {

void monkey(Playground& playground, Line& line) {
    Monkey player(playground, unsigned(line.takeNumber("a seed")));
    const double seconds = line.takeNumber("the seconds");
    // A running tutorial step changes the way of play; the same seconds apply.
    runningTutorialStep().empty() ? player.play(seconds) : player.playThroughTutorial(seconds);
    player.goHome();
}

void unluckyMonkey(Playground& playground, Line& line) {
    Monkey player(playground, unsigned(line.takeNumber("a seed")), true);
    playUnlucky(playground, player, line.takeNumber("the seconds"));
    player.goHome();
}

// The script gives no seed here, so a fixed one serves.
void settle(Playground& playground, Line&) { Monkey(playground, 1).settle(); }

}  // namespace

extern const Words monkeyWords = {.lines = {{"monkey", monkey}, {"unlucky-monkey", unluckyMonkey}, {"settle", settle}}};

}  // namespace fern::sandbox
