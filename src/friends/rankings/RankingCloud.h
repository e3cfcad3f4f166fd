#pragma once

#include "core/PerGame.h"
#include "gui/widgets/GUIContainer.h"

namespace fern {

class FriendData;

// The cloud that a tap calls up over a card for a moment. There is one at a time, held by its card; its tail points at
// the given place.
class RankingCloud {
public:
    static void show(const FriendData& player, GUIContainer& card, Point place);  // tells of the player's points
    static void showHappiness(int amount, GUIContainer& card, Point place);       // tells what a prize brings of it
    static void hide();

private:
    // A new, empty cloud; or none, when the card has one already, which then stays longer.
    static Ref<GUIContainer> raise(GUIContainer& card, Point place);

    inline static WeakRef<GUIContainer>& cloud_ = perGame<WeakRef<GUIContainer>>();
};

}  // namespace fern
