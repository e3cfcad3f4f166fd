#pragma once

#include <string>
#include <vector>

#include "platform/base/Signal.h"
#include "world/map/TileCoords.h"

namespace fern {

class ActionMarker;
class Tile;
class TileHudIndicator;
class WorldObject;

// The help of one visitor: the tiles on which they have worked, in order. Once the player accepts it, its marker goes
// from tile to tile and does the work again.
class VisitMacro : public Object {
public:
    VisitMacro(std::vector<Ref<Tile>> tiles, std::string visitorId);  // one tile at least
    ~VisitMacro() override;

    const std::vector<Ref<Tile>> actionTiles;
    const std::string friendPartnerId;
    Ref<ActionMarker> actionMarker;  // from its showing to its end
    Signal<> macroEnded;             // the replay has passed the last tile

    void showMacroMarker();
    bool isPlaying() const { return isPlaying_; }
    void finishAtOnce();  // what is left of a replay
    void stopAndHide();

private:
    void decline();
    void deleteOnServer();
    void playMacro();
    void moveMarker();
    void endReplay();
    void forgetMarker();
    void notifyServer(const TileCoords& tile);

    void highlight();
    void endHighlight();
    void removeIndicators();

    std::size_t markerPosition_ = 0;
    bool isPlaying_ = false;
    bool isDeleted_ = false;
    std::vector<Ref<WorldObject>> pulsing_;
    std::vector<Ref<TileHudIndicator>> indicators_;
};

}  // namespace fern
