#pragma once

#include <string>

#include "gui/widgets/GUIContainer.h"
#include "lumencore/clips/Clip.h"
#include "world/map/TileCoords.h"

namespace fern {

class GUIProgressBar;
class QueueableComponent;
class Tile;

// A visitor's picture over the tile where they have helped. A tap opens it, and it asks whether the help is welcome;
// then it works on the tiles that its `VisitMacro` sends it to. It shows once the visitor's name and picture are known.
class ActionMarker : public Object {
public:
    ActionMarker(std::string visitorId, const Ref<Tile>& tile, Signal<>& macroEnded);
    ~ActionMarker() override;

    const Ref<GUIContainer> container = make<GUIContainer>();

    Signal<> onRevealed;
    Signal<> onHidden;  // closed again, or gone
    Signal<> accepted;
    Signal<> declined;
    Signal<const TileCoords&> actionCompleted;
    Signal<> idle;  // done with its tile, or has left it to a hero

    static bool isBusy(const Tile& tile);  // somebody works on what stands there

    void performAssociatedAction();    // fills its bar over the tile where it stands
    void move(const Ref<Tile>& tile);  // goes to this tile and works there
    void completeActionOn(const Tile& tile);
    void destroy();

private:
    enum class Look { closed, opening, open, closing, answered };

    void build();
    void addQuestion();
    Point anchorPoint() const;

    void open();
    void close();
    void bringIntoView() const;
    void followClip();
    void onAnimationFinished();
    void showClosed(Look look);

    void answer();
    void accept();
    void decline();

    void fillBar();
    void skip();
    void stop();

    const std::string visitorId_;
    Ref<Tile> anchorTile_;
    Look look_ = Look::closed;
    Ref<lumencore::Clip> clip_;
    Ref<GUIContainer> avatar_;
    Ref<GUIContainer> question_;
    Ref<GUIProgressBar> progressBar_;
    WeakRef<QueueableComponent> watchedWork_;
};

}  // namespace fern
