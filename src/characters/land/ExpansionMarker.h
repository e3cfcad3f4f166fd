#pragma once

#include <vector>

#include "lumencore/scene/Node.h"
#include "platform/stage/Geometry.h"

namespace fern {

// The ring of posts and flags around a piece of land of 6 x 6 tiles. There are none where clouds begin behind them.
class ExpansionMarker : public Object {
public:
    static void drawAround(const Ref<lumencore::Node>& landNode);  // until that node says "destroy"

    explicit ExpansionMarker(const lumencore::Node& landNode);

private:
    struct Piece {
        Ref<lumencore::Node> node;
        Point behind;  // in the world, on the other side of the border
    };

    void created() override;
    void refresh();
    void remove();

    std::vector<Piece> pieces_;
};

}  // namespace fern
