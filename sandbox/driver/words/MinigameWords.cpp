#include <algorithm>

#include "characters/minigame/MinigameCharacter.h"
#include "characters/minigame/MinigameManager.h"
#include "characters/minigame/Spawn.h"
#include "core/G.h"
#include "sandbox/driver/Words.h"

namespace fern::sandbox {

namespace {

bool hitsFriend(int x, int y) {
    return std::ranges::any_of(G::minigameMgr->filledSpawns, [&](const MinigameManager::SpawnPoint& point) {
        return point->enemy()->isFriendly && point->enemy()->isHit(x, y);
    });
}

// On the first foe that shows, where it shows and neither a friend nor the bar with the close button covers it.
std::optional<Point> placeOfFoe(Playground& playground) {
    constexpr int step = 8, bar = 96, corner = 140;  // the button takes touches beyond its picture
    for (const MinigameManager::SpawnPoint& point : G::minigameMgr->filledSpawns)
        for (int y = bar; y < playground.stage().stageHeight() && !point->enemy()->isFriendly; y += step)
            for (int x = 0; x < playground.stage().stageWidth() - (y < corner ? corner : 0); x += step)
                if (point->enemy()->isHit(x, y) && point->enemy()->isHit(x + step, y + step) &&
                    point->enemy()->isHit(x - step, y) && !hitsFriend(x, y + step / 2))
                    return Point{double(x), y + step / 2.0};
    return {};
}

// Five taps a second.
void whack(Playground& playground, Line& line) {
    for (double left = line.takeNumber("the seconds"); left > 0 && G::minigameMgr->isRunning(); left -= 0.2) {
        if (const std::optional<Point> place = placeOfFoe(playground)) playground.tap(*place);
        playground.play(0.13);
    }
}

}  // namespace

extern const Words minigameWords = {
    .lines = {{"whack", whack}},
    .states = {{"round", [](Playground&, std::string_view) { return G::minigameMgr->isRunning(); }}},
};

}  // namespace fern::sandbox
