/*
 * Implements the questions that the whole game puts to the registry: active effects, tiles of the
 * map, content problems and leaving the game. They work on the registry's shared members, so
 * configuration, content and dialogs must exist before the functions that use them are called.
 */
#include "core/G.h"

#include "core/Config.h"
#include "core/content/Content.h"
#include "core/log/Logger.h"
#include "core/log/StackTrace.h"
#include "gui/NativeDialogManager.h"
#include "platform/io/Formats.h"
#include "platform/run/Application.h"
#include "world/input/UserInputManager.h"
#include "world/map/Tile.h"

namespace fern {

namespace {
// Ids of texts in the content, not the texts themselves.
constexpr int leaveTitleText = 4615;
constexpr int leaveQuestionText = 4616;
constexpr int leaveText = 159;
constexpr int stayText = 3903;
}  // namespace

bool G::isEffectActive(std::string_view effectName) {
    for (const Value& effect : globalEffects.items())
        if (effect.text() == effectName) return true;
    return false;
}

Ref<Tile> G::getTile(int column, int row) {
    if (column < 0 || row < 0 || column >= cfg->COLUMN_CNT || row >= cfg->ROW_CNT) return {};
    // The configured size may be ahead of the tiles actually stored, and columns may differ in
    // length, so both are checked again.
    if (std::size_t(column) >= tiles.size() || std::size_t(row) >= tiles[column].size()) return {};
    return tiles[column][row];
}

Ref<Tile> G::getTileByCoords(const TileCoords& coords) { return getTile(coords.column, coords.row); }

void G::handleContentError(std::string_view infoType, const Value& infoData) {
    StackTrace::disableLogging();
    UserInputManager::clearTouchPoints();
    Logger::error("Content error " + std::string(infoType) + " " + writeJson(infoData));
}

void G::addCloseAppDialog() {
    const std::string leave = cnt->getLockit(leaveText);
    dialogMgr->addDialog(false, cnt->getLockit(leaveTitleText), cnt->getLockit(leaveQuestionText), {leave},
                         cnt->getLockit(stayText), unowned([leave](const std::string& answer) {
                             if (answer == leave) platform::Application::instance().exit();
                         }));
}

}  // namespace fern
