/*
 * Keeps the variants of each sound by id and a list of what is playing. playEffect() consults that
 * list, draws a variant, starts it and enters it; its end or stopSfx() takes it out through
 * forget(). A refused call still returns a channel, so callers need no null check. A long sound
 * that does not repeat becomes the fanfare, which fades out the one before and softens the music
 * through G::musicMgr. An id is unknown until prepare() has read a list that names it.
 */
#include "media/SoundEffectManager.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "core/GameEnum.h"
#include "gui/Options.h"
#include "media/MusicManager.h"
#include "media/SoundSymbols.h"
#include "platform/base/Chance.h"
#include "platform/run/Clock.h"
#include "platform/run/Tween.h"
#include "platform/stage/Stage.h"

namespace fern {

using platform::Clock;
using platform::Tween;

namespace {

constexpr std::size_t mostAtOnce = 6;
constexpr double shortestFanfare = 2000;  // milliseconds

// Lets a caller stop or adjust a sound that never began. It is not entered in playing_, so it
// takes up none of the places there.
class IdleChannel : public platform::SoundChannel {
public:
    double position() const override { return 0; }
    double volume() const override { return 0; }
    void setVolume(double) override {}
    void stop() override {}
};

// The place of a variant; behind the last one when none has any weight.
std::size_t drawVariant(const Value& row) {
    if (row["count"].toInt(1) == 1) return 0;
    const auto weights = row["probability"].items();
    double left = 0;
    for (const Value& weight : weights) left += weight.toReal();
    // With weights 1 and 3 and a draw of 0.5, `left` is 2. Taking off 1 leaves 1, so the loop goes
    // on; taking off 3 gives -2, and variant 1 is chosen.
    left *= Chance::next();
    std::size_t variant = 0;
    while (variant < weights.size() && (left -= weights[variant].toReal()) >= 0) ++variant;
    return variant;
}

}  // namespace

SoundEffectManager::SoundEffectManager() : active_(!G::stage || G::stage->isActive()) { prepare("start_sfx_list"); }

void SoundEffectManager::prepare(std::string_view listName) {
    const Value list = G::cnt->getParameter(listName);
    for (const Value& id : list.items()) {
        const Value row = G::cnt->getData(Tables::SOUND, id);
        const std::string name = row["name"].toText();
        const int count = row["count"].toInt(1);
        std::vector<Variant> variants;
        if (count == 1) variants.push_back({name});
        // A count of 3 gives the name followed by 1, 2 and 3, while a single sound has the bare
        // name. A count of 0 leaves no variants, and playEffect() then returns an idle channel.
        for (int variant = 1; count > 1 && variant <= count; ++variant)
            variants.push_back({name + std::to_string(variant)});
        // An id that is there already keeps its entry, and with it the sounds made so far.
        effects_.try_emplace(id.toText(), std::move(variants));
    }
}

SoundEffectManager::Channel SoundEffectManager::playEffect(std::string_view sfxId, bool continuous) {
    const auto found = effects_.find(std::string(sfxId));
    // A continuous sound may begin twice in a row, but it too needs a free place.
    if (!active_ || found == effects_.end() || playing_.size() >= mostAtOnce || (!continuous && hasJustBegun(sfxId)))
        return make<IdleChannel>();

    const Value row = G::cnt->getData(Tables::SOUND, sfxId);
    // The option is a percentage: 0.8 in the table at an option of 50 gives 0.4.
    const double volume = row["volume"].toReal() * G::options->sfxVolume() / 100;
    const std::size_t variant = drawVariant(row);
    // Leaving here at volume 0 means that a muted game does not make the sound at all.
    if (volume == 0 || variant >= found->second.size()) return make<IdleChannel>();
    // Bound by reference, so that a sound made below stays in the table for the next play.
    auto& [symbol, sound] = found->second[variant];
    if (!sound) sound = makeSound(symbol);
    const Channel channel = sound ? sound->play(0, continuous ? platform::Sound::endless : 0, volume) : nullptr;
    if (!channel) return make<IdleChannel>();
    if (!continuous && sound->length() > shortestFanfare) leadWith(channel, sound->length());
    playing_.push_back({channel, found->first, Clock::preciseNow()});
    // A strong reference would let the channel hold itself through its own listener.
    channel->ended.add(bind(this, &SoundEffectManager::forget, WeakRef<platform::SoundChannel>(channel)));
    return channel;
}

// Each belongs to what the player sees by then, so the later one is heard.
void SoundEffectManager::leadWith(const Channel& fanfare, double milliseconds) {
    // The last fanfare may be gone by now; then lock() gives nothing and there is nothing to fade.
    if (const Channel last = std::exchange(fanfare_, fanfare).lock())
        Tween::to(last, 0.15, {{"volume", 0}}, {.onComplete = bind(this, &SoundEffectManager::stopSfx, last)});
    G::musicMgr->giveWay(milliseconds);
}

int SoundEffectManager::soundsRead() const {
    std::ptrdiff_t count = 0;
    for (const auto& [id, variants] : effects_)
        count += std::ranges::count_if(variants, [](const Variant& variant) { return bool(variant.sound); });
    return int(count);
}

// Five rewards at once would play one sound five times, which is only louder.
bool SoundEffectManager::hasJustBegun(std::string_view sfxId) const {
    constexpr double moment = 60;
    return std::ranges::any_of(
        playing_, [&](const Play& play) { return play.sfxId == sfxId && Clock::preciseNow() - play.began < moment; });
}

void SoundEffectManager::stopSfx(const Channel& channel) {
    if (!channel) return;
    channel->stop();
    // If the channel has been taken out already, this finds nothing and changes nothing.
    forget(channel);
}

void SoundEffectManager::forget(const WeakRef<platform::SoundChannel>& channel) {
    std::erase_if(playing_, [&](const Play& play) { return channel == play.channel.get(); });
}

std::string_view SoundEffectManager::getPlayerSound(std::string_view actionName) {
    using Work = WorldObjectCommandEnum;
    static constexpr std::pair<std::string_view, std::string_view> sounds[] = {
        {Work::HARVEST_CROP, "get_from_tree_or_crop"},
        {Work::HARVEST_TREE, "get_from_tree_or_crop"},
        {Work::WATER_TREE, "watering_tree"},
        {Work::WATER_GROWABLE, "watering_tree"},
        {Work::CLEAN_WITHERED_CROP, "remove_weed_from_crop"},
        {Work::COLLECT_DISTRIBUTION_BUILDING, "receive_gold_from_building"},
        {Work::COLLECT_COLLECTOR, "receive_gold_from_building"},
        {Work::COLLECT_HERO_PRODUCTION_REWARDS, "receive_gold_from_building"},
        {Work::COLLECT_MOUND, "receive_gold_from_building"},
        {Work::COLLECT_CRAFTING, "receive_gold_from_building"},
        {Work::DECORATION_ACTION, "receive_gold_from_building"},
        {Work::BUILD_PROGRESS, "build_building"},
        {Work::FREE_SQUIRRELS, "open_box"},
        {Work::RELEASE_DOG, "open_box"},
        {Work::CLEAN_TERRITORY, "fell_tree"},
    };
    for (const auto& [action, sound] : sounds)
        if (action == actionName) return sound;
    return "";
}

void SoundEffectManager::onDeactivate() {
    active_ = false;
    // The list is emptied before the first stop(), so a forget() called meanwhile cannot change
    // the one being walked. onActivate() does not bring these sounds back.
    for (const Play& play : std::exchange(playing_, {})) play.channel->stop();
}

}  // namespace fern
