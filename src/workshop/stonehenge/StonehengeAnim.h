#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

class ClipWidget;

// The stone circle in its window: a wide arc of menhirs around the altar, with their lights. The rune of a stone that
// has not been won yet is dark.
class StonehengeAnim : public GUIContainer {
public:
    enum Fx { STARS_FX, GLOW_FX };

    explicit StonehengeAnim(double width);  // of the ground on which they stand
    ~StonehengeAnim() override;

    void showMenhirs(int count);
    void showFxAtMenhir(Fx kind, int index, bool once = true);
    void showAllMenhirFxOfType(Fx kind, bool once);
    void hideMenhirFxOfType(Fx kind);
    void hideAllMenhirFx();
    void showAltarFx();
    void hideAltarFx();

    void addListener(lumencore::EventType type, const lumencore::Listener& listener) override;  // to ground and stones

private:
    Ref<GUIImage> ground_;
    std::vector<Ref<GUIImage>> stones_;   // in the order in which they are won, as the lights
    std::vector<Ref<ClipWidget>> fx_[2];  // by kind
    Ref<ClipWidget> altar_;
    int menhirCount_ = 0;
};

}  // namespace fern
