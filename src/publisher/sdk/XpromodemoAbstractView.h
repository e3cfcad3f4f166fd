#pragma once

#include "core/PerGame.h"
#include "platform/stage/InputEvents.h"
#include "platform/stage/Sprite.h"
#include "publisher/sdk/XPromo.h"

namespace fern {

// Carries a screen of the publisher while it is on the stage: lends it its drawing, hands it fingers and keys, and
// tells what becomes of it.
class XpromodemoAbstractView : public platform::Sprite, public IGraphicsDevice {
public:
    enum class Status { opened, closed, failed };
    Signal<Status> statusChanged;  // "failed" comes on every frame for which the SDK has no screen

    int getViewportWidth() const override;
    int getViewportHeight() const override;
    double getScaleFactor() const override;
    Image createImage(const Ref<platform::Bitmap>& bitmap) override { return bitmap; }
    void destroyImage(const Image& image) override { image->dispose(); }
    void drawImage(const Image& image, const Matrix& place, const Rectangle& source, std::uint32_t tint) override;

protected:
    explicit XpromodemoAbstractView(Ref<XPromo> sdk);
    ~XpromodemoAbstractView() override;

    virtual Ref<IMoreGamesUI> uiCreate(XPromo& sdk) = 0;

private:
    using PointerInput = bool (IMoreGamesUI::*)(int x, int y);

    void onStart();
    void onStop();
    void uiDestroy();
    void onEnterFrame();
    void onDraw();
    void onPointer(platform::MouseEvent& event, PointerInput input);
    void onKey(platform::KeyEvent& event);

    inline static int& framesToSkip_ = perGame(0);  // as the screens have asked, for all views

    const Ref<XPromo> sdk_;
    Ref<IMoreGamesUI> ui_;
    int lastState_ = IMoreGamesUI::STATE_Minimized;
};

}  // namespace fern
