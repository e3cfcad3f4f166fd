#pragma once

#include "platform/base/Signal.h"
#include "platform/base/Value.h"

namespace fern::platform {

// One running play of a sound. Stopping it sends nothing; `ended` comes at the end of the last repeat. Tweens reach its
// "volume".
class SoundChannel : public Object {
public:
    Signal<> ended;

    virtual double position() const = 0;  // milliseconds from the beginning of the sound
    virtual double volume() const = 0;
    virtual void setVolume(double volume) = 0;  // 0 to 1
    virtual void stop() = 0;

    const Property* property(std::string_view name) const override;
};

// A sound in memory, for any number of plays at once. Without a sound device it stays silent but keeps time.
class Sound : public Object {
public:
    static constexpr int endless = 2147483647;

    // Any format that the sound library reads. Throws an Error for anything else.
    static Ref<Sound> decode(Bytes bytes);

    virtual double length() const = 0;  // milliseconds
    // `repeats` are further passes: 0 plays once. Empty when no channel is left.
    virtual Ref<SoundChannel> play(double startMilliseconds = 0, int repeats = 0, double volume = 1) = 0;

    // Otherwise the first sound does it. It takes a moment.
    static void openDevice();
    // Phones then let other applications play on, and obey their mute switch. Desktops always do.
    static void mixWithOthers();
};

}  // namespace fern::platform
