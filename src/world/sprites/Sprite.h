#pragma once

#include <string>

#include "lumencore/clips/VariableSpeedClip.h"
#include "platform/stage/Geometry.h"
#include "world/IWorldInteractive.h"

namespace fern {

class Tile;
class WorldHudIndicator3d;

// A figure on the map that takes up no tile and is in nobody's way. It stands still until it is given an animation.
class Sprite : public Object, public IWorldInteractive {
public:
    explicit Sprite(const std::string& symbolId, const Ref<lumencore::Material>& material = nullptr);
    ~Sprite() override;

    const Ref<lumencore::Node> node = make<lumencore::Node>();
    const Ref<lumencore::VariableSpeedClip> clip;

    void setAnimation(const std::string& animation, int repeats = -1);  // for ever, or held on its first frame with 0
    bool canPlay(std::string_view animation) const;
    void duck();     // under a finger
    void refresh();  // shows and hides it, by game mode and place

    Point getPosition() const { return {double(node->x()), double(node->y())}; }
    Ref<Tile> getTile() const;  // where it stands, or the nearest

    // --- The sign over it

    virtual void setupIndicator();
    const Ref<WorldHudIndicator3d>& getHudIndicator() const { return hudIndicator_; }
    const Ref<lumencore::Node>& getNode() const override { return node; }
    int getGuiX() const override { return node->x(); }
    int getGuiY() const override { return node->y() - guiHeight; }
    void addHudPositionUpdateListener(const Callback<>&) override {}
    void removeHudPositionUpdateListener(const Callback<>&) override {}
    std::string getFriendActionIndicatorId() const override { return {}; }

    bool destroyed() const { return isDestroyed_; }
    virtual void destroy();

protected:
    void created() override;

    virtual std::string getDefaultAnimation() const { return "1"; }
    virtual bool shouldBeVisible() const { return true; }
    virtual bool shouldBeInteractive() const { return followsMode(node->touchEnabled); }
    // True in the normal mode and false in the others; a visit and the wand leave it as it is.
    static bool followsMode(bool present);

private:
    static constexpr int guiHeight = 100;

    void showClip();

    Ref<WorldHudIndicator3d> hudIndicator_;
    int animRepeats_ = 0;
    bool isDestroyed_ = false;
};

}  // namespace fern
