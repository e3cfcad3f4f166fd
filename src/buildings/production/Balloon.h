#pragma once

#include "lumencore/scene/Node.h"
#include "platform/stage/Geometry.h"

namespace fern {

// The market's balloon: it leaves empty and comes back full. Each move ends the one before, which then calls nobody.
// Places are those of the market's node.
class Balloon : public Object {
public:
    Balloon();

    void flyAway(Point market, const Callback<>& gone);
    void land(Point market, const Callback<>& landed);
    void showLanded(Point market);
    void hide();

private:
    void show(const char* clipName, Point market, int height);

    const Ref<lumencore::Node> node_ = make<lumencore::Node>();
};

}  // namespace fern
