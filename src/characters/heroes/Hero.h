#pragma once

#include <optional>
#include <vector>

#include "platform/base/Value.h"
#include "world/sprites/Sprite.h"

namespace fern {

// A person on the map: the player's hero, a villager or an enemy. Whoever makes one places its node, and destroys it.
class Hero : public Sprite {
public:
    enum Type { PLAYER, HERO, ENEMY };
    using Path = std::vector<Point>;  // of the world, from where it stands

    Hero(const std::string& symbolId, Type kind, std::string_view contentId,
         const Ref<lumencore::Material>& material = nullptr);

    const Type type;
    const std::string heroContentId;
    Value idleAnimationIds;  // [animation, weight, repeats] of each
    Signal<> arrived;        // before `walkTo` returns when there is no way to go

    // Without a path it looks for one. When there is none, it gives up all its work and does not arrive.
    void walkTo(const Tile& endTile, std::optional<Path> path = {});
    void correctOrientation(double beforeX, double afterX);
    static void showUnreachable(Point place);

    void setIdleAnimationsList(const Value& list) { idleAnimationIds = list; }
    void playIdleAnimation();  // one of them, if it is a worker with nothing to do

    void setHidden(bool hidden);  // inside the cloud of a fight
    void destroy() override;

protected:
    std::string getDefaultAnimation() const override;
    bool shouldBeVisible() const override { return !isHidden_ && followsMode(node->isVisible()); }
    bool shouldBeInteractive() const override { return type == ENEMY && Sprite::shouldBeInteractive(); }

private:
    void walkAlong(const Path& path);
    void giveUpWalk(const Tile& endTile);
    void stand();

    bool isHidden_ = false;
};

}  // namespace fern
