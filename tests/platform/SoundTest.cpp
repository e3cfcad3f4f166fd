/*
 * Plays silent wave files built in memory and moves time on by stepping the Loop, with seconds
 * where a length is given. The channels' positions and end signals are compared with the time that
 * has passed. OpenAL is asked directly how many sources exist, which shows whether a channel
 * occupies the device.
 */
#include <AL/al.h>
#include <gtest/gtest.h>

#include "platform/base/Errors.h"
#include "platform/run/Clock.h"
#include "platform/run/Loop.h"
#include "platform/sound/Sound.h"

using namespace fern;
using namespace fern::platform;

namespace {

// A plain wave file, mono, 16 bits, 8,000 frames a second.
Bytes silence(int milliseconds) {
    Bytes bytes;
    auto add = [&](std::string_view name) { bytes.insert(bytes.end(), name.begin(), name.end()); };
    // Wave files keep numbers with the lowest byte first.
    auto number = [&](unsigned value, int size) {
        for (; size > 0; --size, value >>= 8) bytes.push_back(std::uint8_t(value));
    };
    // 8,000 frames of 2 bytes make 16 bytes a millisecond. The header has 44 bytes, and the first
    // size field leaves out the 8 bytes up to its own end, hence 36 + size.
    const unsigned size = unsigned(milliseconds) * 16;
    add("RIFF"), number(36 + size, 4), add("WAVEfmt "), number(16, 4), number(1, 2), number(1, 2), number(8000, 4);
    number(16000, 4), number(2, 2), number(16, 2), add("data"), number(size, 4);
    bytes.resize(bytes.size() + size);
    return bytes;
}

int soundsOnDevice() {
    int count = 0;
    // OpenAL has no call that lists sources, so names are tried one by one; a source named 100 or
    // higher would not be counted.
    for (ALuint name = 1; name < 100; ++name) count += alIsSource(name);
    return count;
}

}  // namespace

TEST(Sound, KeepsTimeByTheClock) {
    const Ref<Sound> sound = Sound::decode(silence(1000));
    EXPECT_EQ(1000, sound->length());

    Clock::drive();
    std::string ends;
    // The first starts at 400 of 1000 ms and ends after 600. The second argument counts repeats,
    // so 1 means two rounds and an end after 2000 ms.
    const Ref<SoundChannel> once = sound->play(400), twice = sound->play(0, 1, 0.5),
                            always = sound->play(0, Sound::endless);
    once->ended.add(unowned([&] { ends += "once "; }));
    twice->ended.add(unowned([&] { ends += "twice "; }));
    always->ended.add(unowned([&] { ends += "never "; }));

    Loop::step(0.5);
    EXPECT_EQ("", ends);
    EXPECT_NEAR(900, once->position(), 1);
    Loop::step(0.6);
    EXPECT_EQ("once ", ends);
    // 1100 ms have passed: one round and 100 ms of the next.
    EXPECT_NEAR(100, twice->position(), 1);
    Loop::step(1);
    EXPECT_EQ("once twice ", ends);
    EXPECT_NEAR(1000, twice->position(), 1);

    // Stopping is not ending: `ended` stays silent and the position stands still.
    always->stop();
    const double stoppedAt = always->position();
    Loop::step(5);
    EXPECT_EQ("once twice ", ends);
    EXPECT_EQ(stoppedAt, always->position());
}

TEST(Sound, HasLimits) {
    const Ref<Sound> sound = Sound::decode(silence(10));
    int played = 0;
    while (played < 1000 && sound->play()) ++played;
    EXPECT_LT(played, 1000);
    // The sounds last 10 ms, so after a second they have ended and made room for new ones.
    Loop::step(1);
    EXPECT_TRUE(sound->play());
    EXPECT_THROW(Sound::decode(Bytes{1, 2, 3}), Error);
}

// There it would be read and mixed for as long as somebody keeps it.
TEST(Sound, LeavesTheDeviceWhileNobodyHearsIt) {
    for (const int milliseconds : {500, 5000}) {
        const Ref<SoundChannel> channel = Sound::decode(silence(milliseconds))->play(0, Sound::endless);
        const auto isOnDevice = [] {
            for (int frame = 0; frame < 3; ++frame) Loop::step();
            // Exactly one source is expected, so channels of earlier tests must have left the
            // device by now.
            return soundsOnDevice() == 1;
        };
        EXPECT_TRUE(isOnDevice());
        channel->setVolume(0);
        EXPECT_FALSE(isOnDevice());
        Loop::step(12);  // the device itself rests by now
        channel->setVolume(1);
        EXPECT_TRUE(isOnDevice());
        channel->stop();
        EXPECT_FALSE(isOnDevice());
    }
}
