#pragma once

#include "hud/top/MobileBasicElementHud.h"

namespace fern {

class MobileProgressBoard;

// Buildings on the map against those that happiness allows. Past the limit its house is red.
class MobileHappinessElementHud : public MobileBasicElementHud {
public:
    MobileHappinessElementHud(const Ref<MobileProgressBoard>& board, const lumencore::Listener& onTap);
    ~MobileHappinessElementHud() override;

    void update() override;
    Point getHouseCoords() const;  // on the screen

private:
    const Ref<MobileProgressBoard> board_;
    Ref<GUIImage> house_;
    Ref<GUITextField> amount_;
};

}  // namespace fern
