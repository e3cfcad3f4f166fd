/*
 * Hands out a clip's animations by name, and a shared placeholder with one empty frame until
 * `fromObject` has filled them in.
 */
#include "lumencore/clips/ClipData.h"

namespace fern::lumencore {

Ref<ClipAnimationData> ClipData::getAnimationData(const std::string& name) const {
    static const Ref<ClipAnimationData> placeholder = make<ClipAnimationData>(1);
    if (!loaded_) return placeholder;

    const auto found = animations_.find(name);
    if (found == animations_.end()) throw Error("No animation '" + name + "' in clip data '" + name_ + "'.");
    return found->second;
}

void ClipData::fromObject(const Value& file, TextureManager& textures) {
    // Collected aside, so that a record that throws leaves the present animations alone.
    std::unordered_map<std::string, Ref<ClipAnimationData>> animations;
    for (const auto& [name, record] : file["animations"].members())
        animations[std::string(name)] = make<ClipAnimationData>(record, textures);

    const Value& bounds = file["bounds"];
    animations_ = std::move(animations);
    bounds_ = {bounds[0].toReal(), bounds[1].toReal(), bounds[2].toReal(), bounds[3].toReal()};
    name_ = file["name"].toText();
    // Set before the event, because listeners ask for their animation again and would otherwise
    // get the placeholder.
    loaded_ = true;
    dispatch(LOADED);
}

}  // namespace fern::lumencore
