#pragma once

#include "gui/widgets/GUIContainer.h"

namespace fern {

namespace lumencore {
class Clip;
}
class ClipWidget;

// The stone circle in its window, with the lights of its altar and its menhirs.
class StonehengeAnim : public GUIContainer {
public:
    enum Fx { STARS_FX, GLOW_FX };

    StonehengeAnim();
    ~StonehengeAnim() override;

    void showMenhirs(int count);
    void showFxAtMenhir(Fx kind, int index, bool once = true);
    void showAllMenhirFxOfType(Fx kind, bool once);
    void hideMenhirFxOfType(Fx kind);
    void hideAllMenhirFx();
    void showAltarFx();
    void hideAltarFx();

    void addListener(lumencore::EventType type, const lumencore::Listener& listener) override;  // to the stones

private:
    const Ref<lumencore::Clip> clip_;
    Ref<GUIContainer> stones_;
    Ref<ClipWidget> altar_;
    std::vector<Ref<ClipWidget>> fx_[2];  // by kind, then by menhir
    int menhirCount_ = 0;
};

}  // namespace fern
