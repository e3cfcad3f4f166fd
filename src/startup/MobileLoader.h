#pragma once

#include "platform/base/Value.h"
#include "platform/run/Timer.h"
#include "platform/stage/TextFormat.h"
#include "startup/MenuWindow.h"

namespace fern {

class VekTextFieldNew;

// The loading screen. Its bar measures nothing: it creeps while the screen waits, and hurries once nothing is awaited
// any more. When it closes, `Main::loadingBarCompleted` tells the whole game.
class MobileLoader : public MenuWindow {
public:
    // There is one screen at most. Each call gives it something more to wait for.
    static void createWaitingForVillageInit();
    static void createWaitingForTextures();
    static bool isShown() { return instance_.alive(); }

    static Value getLoaderConfig();  // the places of its pictures
    // Decodes them, and those of the busy indicator. For as long as the answer is kept, the screen comes at once.
    static Ref<Object> preparePictures(const Callback<>& ready = {});

    void destroy() override;

private:
    template<class T, class... A>
    friend auto fern::make(A&&...);
    MobileLoader();

    static Ref<MobileLoader> show();
    void addLabel(const Value& layout, const std::string& name, std::string_view text, double width,
                  platform::TextAlign align);
    void addProgressBar(const Value& layout);

    void villageInited();
    void texturesLoaded();
    void hurryWhenReady();
    bool isWaiting() const { return awaitsVillage_ || awaitsTextures_; }

    void startTimer(double milliseconds, int steps = 0);
    void stopTimer();
    void advance();
    void onTimerEnd();
    void close();

    inline static WeakRef<MobileLoader> instance_;  // the stage keeps it

    bool awaitsVillage_ = false;
    bool awaitsTextures_ = false;
    int progress_ = 0;
    Ref<platform::Timer> timer_;
    Ref<platform::DisplayObject> progressMeter_;
    Ref<VekTextFieldNew> progressText_;
};

}  // namespace fern
