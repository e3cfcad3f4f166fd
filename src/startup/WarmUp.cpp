#include "startup/WarmUp.h"

#include "core/G.h"
#include "core/PerGame.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/TextUtil.h"
#include "lumencore/clips/ClipDataManager.h"
#include "lumencore/Device.h"

namespace fern {

void WarmUp::readFontsAndClips() {
    TextUtil::loadFaces();
    for (const char* clip : {"dog", "fx_altar_gacha", "fx_firework_blue", "fx_firework_green", "fx_firework_purple",
                             "fx_firework_yellow", "fx_shining_star", "fx_window_confetti"})
        guarded([clip] { G::device->clipDataMgr->getClipData(clip); });
}

void WarmUp::keepFrames() {
    static auto& kept = perGame<std::vector<Ref<GUIImage>>>();
    kept = {GUIAssets::getAsset("window_bg_ipad"), GUIAssets::getAsset("paper_vertical_ipad")};
}

}  // namespace fern
