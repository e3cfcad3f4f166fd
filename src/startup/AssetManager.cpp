/*
 * Makes clips by symbol name and puts a motionless throbber in place of an unknown one, so callers
 * need no null check.
 */
#include "startup/AssetManager.h"

#include "core/G.h"
#include "gui/display/Throbber.h"
#include "platform/stage/Symbols.h"
#include "social/PartnerManager.h"

namespace fern {

using platform::TimelineClip;

Ref<TimelineClip> AssetManager::getAsset(std::string_view symbolId) {
    if (const auto clip = platform::Symbols::create<TimelineClip>(symbolId)) return clip;
    const auto placeholder = make<Throbber>();
    placeholder->stop();
    return make<TimelineClip>(std::vector<TimelineClip::Frame>{{"", {placeholder}}});
}

Ref<TimelineClip> AssetManager::getIcon(std::string_view id, double scale) {
    // Both names lead to the picture that the partner manager names, so that manager must exist
    // before either is asked for.
    const bool isPremium = id == "premium" || id == "currency_premium";
    const auto icon = getAsset(isPremium ? std::string_view(G::partnerMgr->premiumIconId) : id);
    icon->setScale(scale);
    return icon;
}

}  // namespace fern
