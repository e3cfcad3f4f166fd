#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/sound/Sound.h"

namespace fern {

// Plays the short sounds by their ids. Each may have several variants, of which one is drawn.
class SoundEffectManager : public Object {
public:
    using Channel = Ref<platform::SoundChannel>;

    SoundEffectManager();
    ~SoundEffectManager() override { onDeactivate(); }

    // The sounds that only a running game needs.
    void initSfxList() { prepare("sfx_list"); }

    // An idle channel when nothing plays: an unknown sound, too many at once, one that began just now, or a game in the
    // background.
    Channel playEffect(std::string_view sfxId, bool continuous = false);
    void stopSfx(const Channel& channel);

    // The sound of a hero's action, or an empty text.
    static std::string_view getPlayerSound(std::string_view actionName);

    int soundsRead() const;  // they stay until the game ends

    void onActivate() { active_ = true; }
    void onDeactivate();

private:
    struct Variant {
        std::string symbol;
        Ref<platform::Sound> sound = nullptr;  // made by its first play
    };
    struct Play {
        Channel channel;
        std::string sfxId;
        double began;
    };

    void prepare(std::string_view listName);
    bool hasJustBegun(std::string_view sfxId) const;
    void leadWith(const Channel& fanfare, double milliseconds);  // the last one and the music give way
    void forget(const WeakRef<platform::SoundChannel>& channel);

    std::unordered_map<std::string, std::vector<Variant>> effects_;
    std::vector<Play> playing_;
    WeakRef<platform::SoundChannel> fanfare_;
    bool active_;
};

}  // namespace fern
