/*
 * Runs music, ambience and single effects side by side. When a track ends, a timer waits, then
 * changeTrack() draws another one and calls playMusic(); the effects go round in the same way with
 * their own timer. Intro and minigame music share musicChannel_ with the tracks, so track_ tells
 * whether a track is under way, even during the pause after it. initMusicList() has to come before
 * initMusicAndAmbientStartList(), which plays from tracks_. Going to the background keeps the
 * positions of track and ambience for onActivate().
 */
#include "media/MusicManager.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/Options.h"
#include "media/SoundSymbols.h"
#include "platform/base/Chance.h"
#include "platform/run/Clock.h"
#include "platform/run/Tween.h"
#include "platform/stage/Stage.h"

namespace fern {

using platform::Clock;
using platform::Ease;
using platform::Tween;

namespace {

// The next pass of the ambience begins this long before the last one ends.
constexpr double ambientOverlap = 1000;

// A uniform whole number below `count` that is not `last`, as far as there is another one.
int drawAnother(int count, int last) {
    // Starting from `last` makes the loop draw at least once when there is a choice.
    int drawn = last;
    while (count > 1 && drawn == last) drawn = int(Chance::next() * count);
    // With one entry left and `last` at 1, this gives 0. An empty list gives 0 as well, so callers
    // still compare the index with the size.
    return std::min(drawn, std::max(count - 1, 0));
}

Ref<platform::Timer> startOnce(double seconds, Callback<> done) {
    const Ref<platform::Timer> timer = make<platform::Timer>(seconds * 1000, 1);
    timer->ticked.add(done);
    timer->start();
    return timer;
}

}  // namespace

MusicManager::MusicManager() { platform::Sound::mixWithOthers(); }

MusicManager::~MusicManager() {
    for (const Channel& channel : {musicChannel_, fadingChannel_, ambientChannel_, effectChannel_})
        if (channel) channel->stop();
}

void MusicManager::initMusicList() {
    platform::Sound::openDevice();  // now that the game has time
    const Value row = G::cnt->getData(Tables::SOUND, "music");
    tracks_.clear();
    for (int track = 1; track <= row["count"].toInt(); ++track)
        tracks_.push_back(row["name"].toText() + std::to_string(track));
    // Both indices start at 1, which a list of a single track does not have.
    if (tracks_.size() < 2) currentMusic_ = lastMusic_ = 0;
}

void MusicManager::initMusicAndAmbientStartList() {
    ambientFactor_ = G::cnt->getParameter("ambient_volume").toReal();
    // A later call only refreshes the ambience factor above. Going on would enter the effects a
    // second time.
    if (std::exchange(started_, true)) return;

    musicVolume_ = G::options->musicVolume() / 100;
    const Value birds = G::cnt->getData(Tables::SOUND, "birds");
    for (int call = 1; call <= birds["count"].toInt(); ++call)
        effects_.push_back(birds["name"].toText() + std::to_string(call));
    effects_.push_back(G::cnt->getData(Tables::SOUND, "crickets")["name"].toText());

    isActive_ = !G::stage || G::stage->isActive();
    if (!isActive_) return endMusicChannel();  // it begins when the player is back
    playMusic();
    turnOnAmbient();
}

double MusicManager::musicVolume() const { return musicVolume_ < 0 ? G::options->musicVolume() / 100 : musicVolume_; }

void MusicManager::changeMusicAndAmbientVolume(double percent) {
    musicVolume_ = percent / 100;
    // Setting the presence to what it is already applies the new volume without undoing a
    // fanfare's softening.
    setMusicPresence(musicPresence_);
    if (ambientChannel_) ambientChannel_->setVolume(ambientVolume());
    if (effectChannel_) effectChannel_->setVolume(ambientVolume());
}

void MusicManager::onActivate() {
    isActive_ = true;
    isInMinigame_ ? playIntroMusicPartTwoInfinitely() : playMusic();
    turnOnAmbient();
}

void MusicManager::onDeactivate() {
    isActive_ = false;
    // With 0, comeBack() has no wait left when the player returns.
    fanfareEnd_ = 0;  // fanfares do not go on afterwards
    turnOffMusic();
    if (fadingChannel_) fadingChannel_->stop();
    turnOffAmbient();
}

// --- Music

const Property* MusicManager::property(std::string_view name) const {
    static constexpr Property table[] = {
        fern::property<&MusicManager::musicPresence, &MusicManager::setMusicPresence>("musicPresence")};
    return findProperty(table, name, Object::property(name));
}

void MusicManager::setMusicPresence(double presence) {
    musicPresence_ = presence;
    // A volume of 0.8 at a presence of 0.25 sounds at 0.2.
    if (musicChannel_) musicChannel_->setVolume(musicVolume() * presence);
}

// Two bands at once are in each other's way, whatever they play.
void MusicManager::giveWay(double milliseconds) {
    constexpr double softer = 0.25, lastEcho = 600;
    // For a fanfare of 3000 ms the music starts to rise after 2400 ms and needs another second to
    // be back in full.
    fanfareEnd_ = Clock::preciseNow() + milliseconds - lastEcho;
    // This comes first because it kills the running tweens of this object, the softening below
    // among them if that had begun already.
    comeBack();
    Tween::to(Ref(this), 0.15, {{"musicPresence", softer}});
}

void MusicManager::comeBack() {
    const double wait = std::max(fanfareEnd_ - Clock::preciseNow(), 0.0) / 1000;
    Tween::killOf(this);
    Tween::to(Ref(this), 1, {{"musicPresence", 1}}, {.ease = Ease::sineInOut, .delay = wait});
}

void MusicManager::turnOnMusic() {
    isInMinigame_ = false;
    playMusic();
}

void MusicManager::playMusic() {
    endMusicChannel();
    // During the pause after a track, track_ is still set and nothing starts here; changeTrack()
    // clears it and calls again. The last check also covers an empty list.
    if (!isActive_ || track_ || std::size_t(currentMusic_) >= tracks_.size()) return;

    track_ = makeSound(tracks_[std::size_t(currentMusic_)]);
    lastMusic_ = currentMusic_;
    // A track that goes on from its middle rises from silence. The presence is set before play(),
    // or its first moment would be at full volume.
    if (musicPausePoint_ > 0) {
        musicPresence_ = 0;
        comeBack();
    }
    musicChannel_ = track_ ? track_->play(musicPausePoint_, 0, musicVolume() * musicPresence_) : nullptr;
    if (musicChannel_)
        musicChannel_->ended.add(bind(this, &MusicManager::onTrackEnded));
    else
        onTrackEnded();  // silence, until the next one
}

void MusicManager::turnOffMusic() {
    // The minigame's music may play while a track that has ended still waits for the next.
    if (musicChannel_ && track_ && !isInMinigame_) {
        // Dropping track_ while currentMusic_ stays lets playMusic() make the same track again and
        // go on from this point. In the minigame the channel belongs to other music, whose
        // position must not be kept as the track's.
        musicPausePoint_ = musicChannel_->position();
        track_ = nullptr;
    }
    endMusicChannel();
}

// It fades under what comes next. In the background nothing would move it any more.
void MusicManager::endMusicChannel() {
    constexpr double seconds = 0.4;
    introMusic_ = nullptr;
    const Channel channel = std::exchange(musicChannel_, nullptr);
    if (!channel) return;
    if (!isActive_) return channel->stop();
    // If the old channel reached its end while fading, onTrackEnded() would clear musicChannel_,
    // which may hold the next music by then.
    channel->ended.removeAll();
    // There is room for one fading channel, so an older one is cut short.
    if (fadingChannel_) fadingChannel_->stop();
    fadingChannel_ = channel;
    Tween::to(channel, seconds, {{"volume", 0}}, {.onComplete = bind(channel, &platform::SoundChannel::stop)});
}

void MusicManager::onTrackEnded() {
    musicChannel_ = nullptr;
    trackPause_ = startOnce(G::cnt->getParameter("delay_music_time").toReal(), bind(this, &MusicManager::changeTrack));
}

// Under other music and in the background the next track waits until music is turned on.
void MusicManager::changeTrack() {
    // If other music holds the channel, the choice is only made here, and turnOnMusic() plays it
    // later from the start.
    track_ = nullptr;
    currentMusic_ = drawAnother(int(tracks_.size()), lastMusic_);
    musicPausePoint_ = 0;
    if (!musicChannel_) playMusic();
}

void MusicManager::pauseIntroMusic() {
    // The stopped channel stays in musicChannel_, since resumeIntroMusic() takes the position to
    // go on from out of it.
    for (const Channel& channel : {musicChannel_, fadingChannel_})
        if (channel) channel->stop();
}

void MusicManager::resumeIntroMusic() {
    if (musicChannel_) musicChannel_ = introMusic_->play(musicChannel_->position(), 0, musicVolume());
}

void MusicManager::playIntroMusicPartTwoInfinitely() {
    // Before the flag is set, as turnOffMusic() keeps the village track's position only outside
    // the minigame.
    turnOffMusic();
    isInMinigame_ = true;
    playOther("intro_music_2", platform::Sound::endless);
}

void MusicManager::playOther(const char* name, int repeats) {
    endMusicChannel();
    if (!isActive_) return;
    introMusic_ = makeSound(name);
    if (introMusic_) musicChannel_ = introMusic_->play(0, repeats, musicVolume() * musicPresence_);
}

// --- Ambience

void MusicManager::turnOnAmbient() {
    playAmbient(ambientPausePoint_);
    G::enterFrame.add(bind(this, &MusicManager::keepAmbientGoing));
    playAmbientEffect();
}

void MusicManager::turnOffAmbient() {
    if (ambientChannel_) {
        ambientPausePoint_ = ambientChannel_->position();
        ambientChannel_->stop();
    }
    G::enterFrame.remove(bind(this, &MusicManager::keepAmbientGoing));
    if (effectChannel_) effectChannel_->stop();
}

void MusicManager::playAmbient(double from) {
    if (!ambient_) ambient_ = makeSound(G::cnt->getData(Tables::SOUND, "ambient")["name"].toText());
    if (ambient_) ambientChannel_ = ambient_->play(from, 0, ambientVolume());
}

void MusicManager::keepAmbientGoing() {
    if (!ambient_) return;
    // In a pass of 60000 ms the next one starts once the position reaches 59000. The new channel
    // is watched from then on, so the old one does not set off another pass in the next frame.
    if (!ambientChannel_ || ambient_->length() - ambientChannel_->position() <= ambientOverlap) playAmbient(0);
}

void MusicManager::playAmbientEffect() {
    // An effect that was interrupted is still set and plays again from its start; a new one is
    // made only after changeAmbientEffect() has cleared it.
    if (!effect_ && std::size_t(currentEffect_) < effects_.size()) {
        effect_ = makeSound(effects_[std::size_t(currentEffect_)]);
        lastEffect_ = currentEffect_;
    }
    effectChannel_ = effect_ ? effect_->play(0, 0, ambientVolume()) : nullptr;
    if (effectChannel_)
        effectChannel_->ended.add(bind(this, &MusicManager::onAmbientEffectEnded));
    else if (!effects_.empty())
        onAmbientEffectEnded();  // silence, until the next one
}

void MusicManager::onAmbientEffectEnded() {
    const Value range = G::cnt->getParameter("sfx_ambient_time_range");
    // The upper end is raised to the lower one if it lies below. The 1 added makes it reachable:
    // 10 to 20 gives 10 plus a whole number from 0 to 10.
    const int shortest = range[0].toInt(), longest = std::max(range[1].toInt(), shortest);
    const int seconds = shortest + int(Chance::next() * (longest - shortest + 1));
    effectPause_ = startOnce(seconds, bind(this, &MusicManager::changeAmbientEffect));
}

void MusicManager::changeAmbientEffect() {
    effect_ = nullptr;
    effectChannel_ = nullptr;
    currentEffect_ = drawAnother(int(effects_.size()), lastEffect_);
    // In the background the new choice waits for turnOnAmbient().
    if (isActive_) playAmbientEffect();
}

}  // namespace fern
