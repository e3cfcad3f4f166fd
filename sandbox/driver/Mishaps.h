#pragma once

namespace fern::sandbox {

class Monkey;
class Playground;

// Lets the monkey play while things go wrong, in the middle of whatever it does: the server goes, a request is lost,
// the game is sent to the background, loses its context, or is closed. Time in which it is closed does not count.
void playUnlucky(Playground& playground, Monkey& monkey, double seconds);

}  // namespace fern::sandbox
