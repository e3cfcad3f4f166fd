/*
 * Checks when effects and music start, stop, fade and resume, using fake sounds that only take
 * notes. A Recorder registers symbols by name; playing one appends a channel to its list, and
 * through that channel a test reads the volume, sets the position or ends the sound by hand. Time
 * moves on through village.pass, and the pauses and volumes come from the content given to the
 * TestVillage. Each test declares its Recorder first, so the names are known before a manager asks
 * for them and the Recorder outlives the tapes' use of it in the test.
 */
#include <gtest/gtest.h>

#include <map>

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/Options.h"
#include "media/MusicManager.h"
#include "media/SoundEffectManager.h"
#include "platform/base/Chance.h"
#include "platform/stage/Symbols.h"
#include "tests/support/TestVillage.h"

using namespace fern;

namespace {

// Notes what was played, and lets the test end it.
struct Recorder {
    // Nothing here advances or ends by itself: at stays where a test puts it, and ended is
    // dispatched by the test. stopped is never set back to false, so finding it false after a
    // resume means that a new channel was started.
    struct Channel : platform::SoundChannel {
        double position() const override { return at; }
        double volume() const override { return loudness; }
        void setVolume(double volume) override { loudness = volume; }
        void stop() override { stopped = true; }

        // The position is in milliseconds, as is the length of a tape; loudness runs from 0 to 1.
        double at = 0, loudness = 0;
        bool stopped = false;
    };
    struct Play {
        std::string name;
        Ref<Channel> channel;
    };
    // The length is read from the recorder at each call, so a test can change milliseconds between
    // two plays. The reference means a tape must not be used after its recorder is gone.
    struct Tape : platform::Sound {
        Tape(Recorder& owner, std::string tapeName) : recorder(owner), name(std::move(tapeName)) {}
        double length() const override { return recorder.milliseconds; }
        // Each play gets a channel of its own, noted last, so plays.back() is the newest sound.
        // The number of loops is ignored.
        Ref<platform::SoundChannel> play(double start, int, double volume) override {
            const Ref<Channel> channel = make<Channel>();
            channel->at = start;
            channel->loudness = volume;
            recorder.plays.push_back({name, channel});
            return channel;
        }
        Recorder& recorder;
        const std::string name;
    };

    // The factory keeps its own copy of the name, because the list is gone when a sound is made.
    // It also keeps this, so a Recorder must stay at its address.
    explicit Recorder(std::initializer_list<std::string> names) {
        for (const std::string& name : names)
            platform::Symbols::add(name, [this, name] { return make<Tape>(*this, name); });
    }
    // Searches from the newest play backwards and compares only the beginning, so "song" finds
    // song1 as well as song2. The reference points into plays and may dangle once another sound is
    // played, so copy what has to last. A name never played throws.
    const Play& last(std::string_view stem) const {
        for (std::size_t i = plays.size(); i-- > 0;)
            if (plays[i].name.starts_with(stem)) return plays[i];
        throw Error("Nothing of that name was played.");
    }

    std::vector<Play> plays;
    double milliseconds = 60000;  // of each sound
};

Value parameter(const char* id, Value value) { return {{"id", id}, {"value", value}}; }

// The seconds are those between two tracks, and between two calls of birds or crickets.
TestVillage::Given musicOf(int tracks, int birds, int seconds) {
    // Both ends of the ambient range are equal, so the pause between calls is not left to chance.
    // The ambient volume of 0.5 halves the wind: music at 40 gives 0.4 for a song and 0.2 for the
    // wind.
    return {.content = {
                {"c_parameters", Value::list({parameter("ambient_volume", 0.5), parameter("delay_music_time", seconds),
                                              parameter("sfx_ambient_time_range", Value::list({seconds, seconds}))})},
                {"c_sound", Value::list({{{"id", "music"}, {"name", "song"}, {"count", tracks}},
                                         {{"id", "ambient"}, {"name", "wind"}, {"count", 1}},
                                         {{"id", "birds"}, {"name", "bird"}, {"count", birds}},
                                         {{"id", "crickets"}, {"name", "cricket"}, {"count", 1}}})}}};
}

}  // namespace

// The weights 1 and 3 give chop1 a quarter of the 400 draws, about 100. The loudness is the
// effect's 0.8 times the player's 50 percent, 0.4.
TEST(SoundEffects, DrawsVariantsByWeightAndKeepsToSixAtOnce) {
    Recorder recorder{"chop1", "chop2", "click"};
    recorder.milliseconds = 300;
    TestVillage village(
        {.content = {{"c_parameters", Value::list({parameter("start_sfx_list", Value::list({"chop", "click"}))})},
                     {"c_sound", Value::list({{{"id", "chop"},
                                               {"name", "chop"},
                                               {"count", 2},
                                               {"volume", 0.8},
                                               {"probability", Value::list({1, 3})}},
                                              {{"id", "click"}, {"name", "click"}, {"count", 1}, {"volume", 1}}})}}});
    G::options->setSfxVolume(50);
    // A fixed seed makes the draws the same in each run, so the tolerance below cannot fail now
    // and then.
    Chance::seed(1);
    const Ref<SoundEffectManager> effects = make<SoundEffectManager>();

    std::map<std::string, int> drawn;
    for (int i = 0; i < 400; ++i) {
        // Stopping each one at once frees its place; otherwise the limit on simultaneous sounds
        // would refuse most of the 400.
        effects->stopSfx(effects->playEffect("chop"));
        ++drawn[recorder.plays.back().name];
    }
    EXPECT_NEAR(100, drawn["chop1"], 30);
    EXPECT_DOUBLE_EQ(0.4, recorder.plays.back().channel->loudness);

    // A refused effect still returns a channel, but one with volume 0, so the volume tells whether
    // it was played. An unknown id is answered in the same way at the end.
    const auto clicks = [&] { return effects->playEffect("click")->volume() > 0; };
    const SoundEffectManager::Channel first = effects->playEffect("click");
    EXPECT_FALSE(clicks());  // twice at once is only louder
    const SoundEffectManager::Channel loop = effects->playEffect("chop", true),
                                      other = effects->playEffect("chop", true);
    EXPECT_GT(other->volume(), 0);  // but of two fights, each may end first
    // The loops end here so that they take no places in the count of clicks that follows.
    effects->stopSfx(loop);
    effects->stopSfx(other);
    // With the first click these five make six. The steps of 0.1 seconds keep them from being
    // refused as simultaneous, so the refusal after the loop comes from the limit alone.
    for (int i = 0; i < 5; ++i) {
        village.pass(0.1);
        EXPECT_TRUE(clicks());
    }
    village.pass(0.1);
    EXPECT_FALSE(clicks());
    // The clicks are 300 ms long and more time than that has passed, yet a place is freed only
    // when a channel reports its end.
    first->ended.dispatch();
    EXPECT_TRUE(clicks());

    effects->onDeactivate();
    EXPECT_TRUE(recorder.plays.back().channel->stopped);
    EXPECT_FALSE(clicks());
    effects->onActivate();
    EXPECT_TRUE(clicks());
    EXPECT_FALSE(effects->playEffect("never heard of")->volume() > 0);
}

TEST(Music, RotatesPausesAndResumes) {
    Recorder recorder{"song1", "song2", "song3", "wind", "bird1", "cricket"};
    TestVillage village(musicOf(3, 1, 10));
    G::options->setMusicVolume(100);
    const Ref<MusicManager> music = make<MusicManager>();
    music->initMusicList();
    music->initMusicAndAmbientStartList();
    EXPECT_EQ("song2", recorder.last("song").name);

    for (int round = 0; round < 12; ++round) {
        // A copy, since the entry it comes from may move when the next song is added to plays.
        const std::string before = recorder.last("song").name;
        recorder.last("song").channel->ended.dispatch();
        // Just over the pause of 10 seconds, so the next track has begun.
        village.pass(10.1);
        EXPECT_NE(before, recorder.last("song").name);
    }

    const std::string playing = recorder.last("song").name;
    recorder.last("song").channel->at = 4200;
    music->onDeactivate();
    EXPECT_TRUE(recorder.last("wind").channel->stopped);
    music->onActivate();
    EXPECT_EQ(playing, recorder.last("song").name);
    EXPECT_EQ(4200, recorder.last("song").channel->at);

    recorder.last("wind").channel->at = 59500;  // the next pass begins under its last second
    const std::size_t plays = recorder.plays.size();
    // One frame is enough to start the next pass of the wind, and it adds exactly one play. The
    // earlier sound is not cut off.
    G::enterFrame.dispatch();
    EXPECT_EQ(plays + 1, recorder.plays.size());
    EXPECT_FALSE(recorder.plays[plays - 2].channel->stopped);

    EXPECT_EQ(0, recorder.last("song").channel->loudness);  // it rises from where it stopped
    // The rise takes no more than this, so the new volume is then compared with a finished fade.
    village.pass(1.1);
    music->changeMusicAndAmbientVolume(40);
    EXPECT_DOUBLE_EQ(0.4, recorder.last("song").channel->loudness);
    EXPECT_DOUBLE_EQ(0.2, recorder.last("wind").channel->loudness);
}

TEST(Music, GivesWayToFanfares) {
    Recorder recorder{"song1", "song2", "wind", "bird1", "cricket", "fanfare"};
    const TestVillage::Given given = musicOf(2, 1, 1);
    // These copies share their lists with given, so the pushes below reach the content although
    // given is const. They have to come before the village is built from it.
    Value parameters = given.content["c_parameters"], sounds = given.content["c_sound"];
    parameters.push(parameter("start_sfx_list", Value::list({"fanfare"})));
    sounds.push({{"id", "fanfare"}, {"name", "fanfare"}, {"count", 1}, {"volume", 1}});
    TestVillage village(given);
    G::options->setMusicVolume(100);
    // The music is put into the global here, because the effects are handed no reference to it and
    // still have to lower it.
    G::musicMgr = make<MusicManager>();
    G::musicMgr->initMusicList();
    G::musicMgr->initMusicAndAmbientStartList();
    const Ref<SoundEffectManager> effects = make<SoundEffectManager>();
    const Ref<Recorder::Channel> song = recorder.last("song").channel;

    effects->stopSfx(effects->playEffect("fanfare", true));  // what loops accompanies work
    village.pass(0.5);
    EXPECT_EQ(1, song->loudness);

    recorder.milliseconds = 4000;
    effects->playEffect("fanfare");
    village.pass(1);
    EXPECT_DOUBLE_EQ(0.25, song->loudness);
    const Ref<Recorder::Channel> first = recorder.last("fanfare").channel;
    // The second fanfare starts at second 1 and lasts until 3.7. At 3 the song is still at a
    // quarter, at 4 it is on its way back, and at 5 it has arrived. No end is dispatched, so the
    // return follows from the length of the tape.
    recorder.milliseconds = 2700;
    effects->playEffect("fanfare");  // takes over
    village.pass(2);
    EXPECT_TRUE(first->stopped);
    EXPECT_FALSE(recorder.last("fanfare").channel->stopped);
    EXPECT_DOUBLE_EQ(0.25, song->loudness);
    village.pass(1);
    // A new volume during the rise has to become its goal: the song ends at 0.5, not at the old 1.
    G::musicMgr->changeMusicAndAmbientVolume(50);  // while it comes back
    village.pass(1);
    EXPECT_DOUBLE_EQ(0.5, song->loudness);

    // The game leaves under a fanfare, which does not go on afterwards.
    effects->playEffect("fanfare");
    song->at = 4200;
    G::musicMgr->onDeactivate();
    G::musicMgr->onActivate();
    village.pass(1.1);
    // Had the lowering outlived the absence, this would be a quarter of 0.5, or 0.125.
    EXPECT_DOUBLE_EQ(0.5, recorder.last("song").channel->loudness);
}

TEST(Music, OfTheComicGoesOnWhereItWasPaused) {
    Recorder recorder{"intro_music_1"};
    TestVillage village(musicOf(1, 1, 1));
    const Ref<MusicManager> music = make<MusicManager>();
    // The intro plays without the music lists having been set up, so its symbol is the only one
    // registered.
    music->playIntroMusicPartOne();
    recorder.last("intro").channel->at = 700;
    music->pauseIntroMusic();
    EXPECT_TRUE(recorder.last("intro").channel->stopped);
    music->resumeIntroMusic();
    EXPECT_FALSE(recorder.last("intro").channel->stopped);
    EXPECT_EQ(700, recorder.last("intro").channel->at);
}

// A pause between two tracks may end while the game is away, or while a window plays its own music.
TEST(Music, StaysSilentInTheBackgroundAndGoesOnAfterwards) {
    Recorder recorder{"song1", "song2", "wind", "bird1", "cricket", "intro_music_2"};
    TestVillage village(musicOf(2, 1, 1));
    const Ref<MusicManager> music = make<MusicManager>();
    music->initMusicList();
    music->initMusicAndAmbientStartList();

    // Both pauses, of one second each, are running when the game leaves. They run out during the
    // five seconds away, but nothing may be played before the return.
    recorder.last("song").channel->ended.dispatch();
    recorder.last("bird").channel->ended.dispatch();
    music->onDeactivate();
    const std::size_t before = recorder.plays.size();
    village.pass(5);
    EXPECT_EQ(before, recorder.plays.size());
    music->onActivate();
    // On the return both overdue sounds start at once: song1 follows song2, and the cricket
    // answers the bird.
    EXPECT_EQ("song1", recorder.last("song").name);
    EXPECT_EQ("cricket", recorder.plays.back().name);

    recorder.last("song").channel->ended.dispatch();
    music->playIntroMusicPartTwoInfinitely();
    // The pause runs out under the window's music, which must not be interrupted; song2 waits for
    // turnOnMusic and then starts without delay.
    village.pass(5);
    EXPECT_EQ("intro_music_2", recorder.plays.back().name);
    music->turnOnMusic();
    EXPECT_EQ("song2", recorder.plays.back().name);

    // The window closes before the pause ends, and the game had left meanwhile.
    recorder.last("song").channel->ended.dispatch();
    music->playIntroMusicPartTwoInfinitely();
    // This place belongs to the intro. The song that follows the pause is a new one and must start
    // at 0, not at 700.
    recorder.last("intro").channel->at = 700;
    music->onDeactivate();
    music->onActivate();
    music->turnOnMusic();
    EXPECT_EQ("song2", recorder.last("song").name);
    village.pass(1.1);
    EXPECT_EQ("song1", recorder.last("song").name);
    EXPECT_EQ(0, recorder.last("song").channel->at);

    // The game leaves while the window is open.
    const Ref<Recorder::Channel> song = recorder.last("song").channel;
    song->at = 4200;
    music->playIntroMusicPartTwoInfinitely();
    // The song is quieter after 0.2 seconds and stopped after 0.5. Its place has to be remembered
    // across the fade, the window and the absence, as the 4200 below shows.
    village.pass(0.2);
    EXPECT_FALSE(song->stopped);  // it fades
    EXPECT_LT(song->loudness, 0.4);
    village.pass(0.3);
    EXPECT_TRUE(song->stopped);
    music->onDeactivate();
    EXPECT_TRUE(recorder.last("intro").channel->stopped);
    music->onActivate();
    EXPECT_FALSE(recorder.last("intro").channel->stopped);
    // Still the same channel, so the return brought back the window's music and not the song.
    EXPECT_EQ(song, recorder.last("song").channel);
    music->turnOnMusic();
    EXPECT_EQ(4200, recorder.last("song").channel->at);

    // And while the song still fades.
    music->playIntroMusicPartTwoInfinitely();
    // Leaving does not wait for the fade; the song stops at once.
    music->onDeactivate();
    EXPECT_TRUE(recorder.last("song").channel->stopped);

    // The window may even close while the game is away.
    const std::size_t plays = recorder.plays.size();
    // Closing the window while away only decides what comes next. The song starts again with
    // onActivate.
    music->turnOnMusic();
    EXPECT_EQ(plays, recorder.plays.size());
    music->onActivate();
    EXPECT_FALSE(recorder.last("song").channel->stopped);
}

TEST(Music, EndsWithTheGame) {
    Recorder recorder{"song1", "song2", "wind", "bird1", "cricket"};
    TestVillage village(musicOf(2, 1, 1));
    {
        const Ref<MusicManager> music = make<MusicManager>();
        music->initMusicList();
        music->initMusicAndAmbientStartList();
    }
    // The manager is gone here, but plays still holds the channels, so they can be asked. Any
    // sound left running would go on without an owner.
    for (const Recorder::Play& play : recorder.plays) EXPECT_TRUE(play.channel->stopped) << play.name;
}

TEST(Music, OneTrackAndNoBirdsPlayOn) {
    Recorder recorder{"song1", "wind", "cricket"};
    TestVillage village(musicOf(1, 0, 1));
    const Ref<MusicManager> music = make<MusicManager>();
    music->initMusicList();
    music->initMusicAndAmbientStartList();
    // A single track follows itself, and with no birds the cricket does too. Counting exactly one
    // new play also shows that ending one sound does not restart the other.
    for (const char* name : {"song1", "cricket"}) {
        const std::size_t before = recorder.plays.size();
        recorder.last(name).channel->ended.dispatch();
        village.pass(1.1);
        EXPECT_EQ(before + 1, recorder.plays.size());
        EXPECT_EQ(name, recorder.plays.back().name);
    }
}

TEST(Music, AMissingBirdEndsNothing) {
    Recorder recorder{"song1", "wind", "cricket"};
    TestVillage village(musicOf(1, 1, 1));
    // This must come before the lists are set up. No symbol is registered for the new name, so the
    // bird's turn fails, and the cricket still has to come after the pause of one second.
    G::cnt->getData(Tables::SOUND, "birds").set("name", "dodo");
    const Ref<MusicManager> music = make<MusicManager>();
    music->initMusicList();
    music->initMusicAndAmbientStartList();
    village.pass(1.1);
    EXPECT_EQ("cricket", recorder.plays.back().name);
}
