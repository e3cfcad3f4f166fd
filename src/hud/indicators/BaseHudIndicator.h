#pragma once

#include <string>
#include <string_view>

#include "lumencore/clips/Clip.h"
#include "lumencore/scene/Node.h"

namespace fern {

// The small moving sign that floats over a place of the map where something waits to be done. `G::newIndicatorMgr`
// keeps it until it is destroyed.
class BaseHudIndicator : public Object {
public:
    const Ref<lumencore::Node> node = make<lumencore::Node>();
    bool enabled = true;  // taps on the sign reach its object

    virtual void show(std::string_view assetId = {});  // without a name, the clip that it has
    void hide();                                       // takes the sign off the map and forgets its clip
    void setVisible(bool visible);                     // a hidden sign keeps its clip
    bool visible() const { return clip_ && node->isVisible(); }
    const std::string& getName() const { return name_; }  // the name of its clip
    void playOnce();

    // The pointing arrow takes its place for a while.
    void hideForArrow();
    void recoverFromArrow();

    void setPosition(double x, double y) { node->setPosition(x, y); }
    void setY(double y) { node->setY(y); }
    void setScales(double scaleX, double scaleY);
    void setRoom(double share);             // its size, as a share of the full one
    void stepAside(bool aside);             // it takes no room at all for something more important
    virtual Point getPosition() const = 0;  // the place in the world where it belongs, wherever the node is now
    virtual std::string getFriendActionIndicatorId() const = 0;

    virtual void destroy();

protected:
    void created() override;
    virtual void addToLayer() = 0;

private:
    friend class IndicatorManager;
    void removeClip();

    Ref<lumencore::Clip> clip_;
    std::string name_;
    bool arrowIsActive_ = false;
    bool isAside_ = false;
    std::size_t place_ = 0;  // where it stands in the list of its manager
};

}  // namespace fern
