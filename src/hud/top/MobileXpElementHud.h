#pragma once

#include "hud/top/MobileBasicElementHud.h"

namespace fern {

class MobileProgressBoard;

// The level, and the experience gained within it.
class MobileXpElementHud : public MobileBasicElementHud {
public:
    MobileXpElementHud(const Ref<MobileProgressBoard>& board, const lumencore::Listener& onTap);
    ~MobileXpElementHud() override;

    void update() override;

private:
    const Ref<MobileProgressBoard> board_;
    Ref<GUIProgressBar> bar_;
    Ref<GUITextField> amount_;
    Ref<GUITextField> level_;
};

}  // namespace fern
