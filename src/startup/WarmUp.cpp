/*
 * Loads fonts and clips ahead of their first use, and holds references to pictures in one list so
 * that their sheets stay loaded. keepFrames() starts that list afresh and keepWindowsInReach()
 * builds on it, so calling either again does not pile up entries; calling keepFrames() last
 * shrinks the list to the frames.
 */
#include "startup/WarmUp.h"

#include "core/G.h"
#include "core/PerGame.h"
#include "gui/pictures/GUIAssets.h"
#include "gui/TextUtil.h"
#include "lumencore/clips/ClipDataManager.h"
#include "lumencore/Device.h"
#include "quests/tutorial/Tutorial.h"

namespace fern {

namespace {
using Images = std::vector<Ref<GUIImage>>;
Images& kept = perGame<Images>();  // one picture of a sheet keeps all of it on the GPU

// Pages of the tutorial, rewards on their cards, and what work earns.
void keepFirstSights() {
    for (const char* picture : {"tutorial_wand", "view_evening", "plate_violet"})
        kept.push_back(GUIAssets::getAsset(picture));
    kept.push_back(GUIAssets::getImage("currency_xp"));
}
}  // namespace

void WarmUp::readFontsAndClips() {
    TextUtil::loadFaces();
    for (const char* clip : {"dog", "fx_altar_gacha", "fx_firework_blue", "fx_firework_green", "fx_firework_purple",
                             "fx_firework_yellow", "fx_shining_star", "fx_window_confetti"})
        guarded([clip] { G::device->clipDataMgr->getClipData(clip); });
}

void WarmUp::keepFrames() {
    // The new list is built before the old one is let go, so a picture in both keeps a reference
    // throughout.
    kept = {GUIAssets::getAsset("window_bg_ipad"), GUIAssets::getAsset("card"),
            GUIAssets::getAsset("button_mobile_green_ipad")};
}

void WarmUp::keepWindowsInReach() {
    keepFrames();
    for (const char* picture : {"icon_crops_ipad", "icon_resource_ipad", "quest_clock", "tutor", "icon_friends"})
        kept.push_back(GUIAssets::getAsset(picture));
    kept.push_back(GUIAssets::getImage("flour"));
    kept.push_back(GUIAssets::getImage("cottage_red", "thumbnails/"));
    if (!Tutorial::isCompleted()) keepFirstSights();
}

}  // namespace fern
