/*
 * Follows the dog with the camera until a state comes true, and tells whether the dog is out and
 * what it is called.
 */
#include "buildings/special/Doghouse.h"
#include "characters/dog/Dog.h"
#include "core/G.h"
#include "sandbox/driver/Words.h"
#include "world/camera/Camera.h"

namespace fern::sandbox {

namespace {

// Clips stand still off the screen, so the dog digs only while somebody looks.
void watchDog(Playground& playground, Line& line) {
    const std::string state = line.takeWord("a state");
    // This runs as the condition of the wait, so the camera is moved again each time the state is
    // asked. With no dog outside it stays where it is.
    const auto follow = [&] {
        if (const Ref<Dog> dog = Doghouse::dogOutside())
            G::camera->setCenterPosition(dog->getPosition().x, dog->getPosition().y);
        return holds(playground, state);
    };
    // The limit is three times the usual patience, 180 seconds of game time.
    if (!playground.playUntil(follow, 3 * patience)) throw Error("It did not come to " + state + ".");
}

}  // namespace

extern const Words dogWords = {
    .lines = {{"watch-dog", watchDog}},
    .states = {{"dog",
                [](Playground&, std::string_view where) { return where == (Doghouse::dogOutside() ? "out" : "home"); }},
               {"dog-name",
                [](Playground&, std::string_view name) { return Doghouse::ofTheVillage()->dogName == name; }}},
};

}  // namespace fern::sandbox
