#pragma once

#include <string>
#include <vector>

#include "platform/run/Timer.h"
#include "platform/sound/Sound.h"

namespace fern {

// Music that changes from track to track with a pause between, an ambience without a gap, and birds and crickets now
// and then. All of it pauses while the game is in the background.
class MusicManager : public Object {
public:
    MusicManager();
    ~MusicManager() override;

    void initMusicList();                 // early: the intro may want music before the game stands
    void initMusicAndAmbientStartList();  // once the game stands: everything starts to play

    void playIntroMusicPartOne() { playOther("intro_music_1", 0); }
    void playIntroMusicPartTwo() { playOther("intro_music_2", 0); }
    void pauseIntroMusic();
    void resumeIntroMusic();                 // from where it was paused
    void playIntroMusicPartTwoInfinitely();  // in the minigame, until the village's music is turned on again

    void giveWay(double milliseconds);  // to a fanfare of this length

    void turnOnMusic();
    void turnOnAmbient();
    void turnOffAmbient();
    void changeMusicAndAmbientVolume(double percent);

    void onActivate();
    void onDeactivate();

    const Property* property(std::string_view name) const override;

private:
    using Channel = Ref<platform::SoundChannel>;

    double musicVolume() const;
    double ambientVolume() const { return ambientFactor_ * musicVolume(); }

    double musicPresence() const { return musicPresence_; }
    void setMusicPresence(double presence);
    void comeBack();
    void playMusic();
    void turnOffMusic();
    void onTrackEnded();
    void changeTrack();
    void endMusicChannel();
    void playOther(const char* name, int repeats);

    void playAmbient(double from);
    void keepAmbientGoing();
    void playAmbientEffect();
    void onAmbientEffectEnded();
    void changeAmbientEffect();

    std::vector<std::string> tracks_;
    int currentMusic_ = 1;  // the second track opens
    int lastMusic_ = 1;
    Ref<platform::Sound> track_;
    Ref<platform::Sound> introMusic_;
    Channel musicChannel_;
    Channel fadingChannel_;  // what played before
    double musicPausePoint_ = 0;
    Ref<platform::Timer> trackPause_;
    double musicPresence_ = 1;  // the share of its volume that it has beside a fanfare, or when it comes back
    double fanfareEnd_ = 0;     // when the last fanfare fades out, by the clock

    Ref<platform::Sound> ambient_;
    Channel ambientChannel_;
    double ambientPausePoint_ = 0;

    std::vector<std::string> effects_;  // the bird calls, then the crickets
    int currentEffect_ = 0;
    int lastEffect_ = 0;
    Ref<platform::Sound> effect_;
    Channel effectChannel_;
    Ref<platform::Timer> effectPause_;

    double ambientFactor_ = 0;
    double musicVolume_ = -1;  // below 0 until it is known
    bool started_ = false;
    bool isActive_ = true;  // the game is not in the background
    bool isInMinigame_ = false;
};

}  // namespace fern
