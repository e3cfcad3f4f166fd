#include "media/SoundEffectManager.h"

#include "core/content/Content.h"
#include "core/G.h"
#include "gui/Options.h"
#include "media/SoundSymbols.h"
#include "platform/base/Chance.h"
#include "platform/stage/Stage.h"

namespace fern {

namespace {

constexpr std::size_t mostAtOnce = 6;

class IdleChannel : public platform::SoundChannel {
public:
    double position() const override { return 0; }
    double volume() const override { return 0; }
    void setVolume(double) override {}
    void stop() override {}
};

// The id under which a sound, or a drawn variant of it, was prepared.
std::string drawVariant(const Value& row, std::string_view sfxId) {
    std::string playable(sfxId);
    if (row["count"].toInt(1) == 1) return playable;

    double total = 0;
    for (const Value& weight : row["probability"].items()) total += weight.toReal();
    const double drawn = Chance::next() * total;
    double sum = 0;
    int variant = 0;
    for (const Value& weight : row["probability"].items()) {
        ++variant;
        sum += weight.toReal();
        if (sum > drawn) return playable + std::to_string(variant);
    }
    return playable + "0";
}

}  // namespace

SoundEffectManager::SoundEffectManager() : active_(!G::stage || G::stage->isActive()) { prepare("start_sfx_list"); }

void SoundEffectManager::prepare(std::string_view listName) {
    const Value list = G::cnt->getParameter(listName);
    for (const Value& id : list.items()) {
        const Value row = G::cnt->getData(Tables::SOUND, id);
        const std::string sfxId = id.toText(), name = row["name"].toText();
        const int count = row["count"].toInt(1);
        if (count == 1) sounds_.try_emplace(sfxId, Entry{name});
        for (int variant = 1; count > 1 && variant <= count; ++variant)
            sounds_.try_emplace(sfxId + std::to_string(variant), Entry{name + std::to_string(variant)});
    }
}

SoundEffectManager::Channel SoundEffectManager::playEffect(std::string_view sfxId, bool continuous) {
    const Value row = G::cnt->getData(Tables::SOUND, sfxId);
    const auto found = sounds_.find(drawVariant(row, sfxId));
    if (!active_ || found == sounds_.end() || playing_.size() >= mostAtOnce) return make<IdleChannel>();

    Entry& entry = found->second;
    if (!std::exchange(entry.made, true)) entry.sound = makeSound(entry.symbol);
    if (!entry.sound) return make<IdleChannel>();

    const double volume = row["volume"].toReal() * G::options->sfxVolume() / 100;
    const Channel channel = entry.sound->play(0, continuous ? platform::Sound::endless : 0, volume);
    if (!channel) return make<IdleChannel>();
    playing_.push_back(channel);
    channel->ended.add(bind(this, &SoundEffectManager::forget, WeakRef<platform::SoundChannel>(channel)));
    return channel;
}

void SoundEffectManager::stopSfx(const Channel& channel) {
    if (!channel) return;
    channel->stop();
    forget(channel);
}

void SoundEffectManager::forget(const WeakRef<platform::SoundChannel>& channel) {
    std::erase_if(playing_, [&](const Channel& one) { return channel == one.get(); });
}

std::string_view SoundEffectManager::getPlayerSound(std::string_view actionName) {
    static constexpr std::pair<std::string_view, std::string_view> sounds[] = {
        {"harvest_crop", "get_from_tree_or_crop"},
        {"harvest_tree", "get_from_tree_or_crop"},
        {"water_tree", "watering_tree"},
        {"water_growable", "watering_tree"},
        {"clean_withered_crop", "remove_weed_from_crop"},
        {"collect_distribution_building", "receive_gold_from_building"},
        {"collect_collector", "receive_gold_from_building"},
        {"collect_hero_production_rewards", "receive_gold_from_building"},
        {"collect_mound", "receive_gold_from_building"},
        {"collect_crafting", "receive_gold_from_building"},
        {"decoration_action", "receive_gold_from_building"},
        {"build_progress", "build_building"},
        {"free_squirrels", "open_box"},
        {"release_dog", "open_box"},
        {"clean_territory", "fell_tree"},
    };
    for (const auto& [action, sound] : sounds)
        if (action == actionName) return sound;
    return "";
}

void SoundEffectManager::onDeactivate() {
    active_ = false;
    for (const Channel& channel : std::exchange(playing_, {})) channel->stop();
}

}  // namespace fern
