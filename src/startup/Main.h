#pragma once

#include "core/PerGame.h"
#include "platform/base/Signal.h"
#include "platform/stage/Sprite.h"

namespace fern::platform {
class KeyEvent;
}

namespace fern {

class EngineFiles;
class Intro;
class Splashes;

// The game from its icon to the village, and from one village to the next.
//
// Nothing here waits: each step begins when something else is done. The pictures of the start, the server's session and
// player state, the content, the libraries of the package and the GPU all come in their own time; the game is built
// when the last of them is there.
class Main : public platform::Sprite {
public:
    inline static bool& gameStarted = perGame(false);  // a village has been shown

    Signal<> loadingBarCompleted;  // comes at the end of every loading screen
    bool isLoadingBarCompleted = false;
    Signal<> gameInitialized;  // whenever a village is about to be built

    static void launch();  // opens the game in the running application

    Main();
    ~Main() override;

    void continueInit();  // goes on once the first content is there

    // --- One village after another

    void init();  // builds the village of the present player state
    bool standsVillage() const { return village_ == Village::stands; }
    bool hasEndedVillage() const { return village_ == Village::ended; }
    // Whatever is under way in it ends, and its windows close. It stays on screen, for a notice to lie over.
    void endVillage();
    void destroyVillage();  // ends the village, and takes down all that belongs to its player state
    void reload();          // destroys the village, and asks the server for everything anew
    // The same where nothing has failed: what waits is sent first. Callers may belong to the village.
    void reloadWhenAnswered();

private:
    enum class Village { none, stands, ended };

    // --- Start-up, in this order
    void start();
    void readConfiguration();
    void onPublisherWindowClosed();
    void startCommunicationWhenReady();
    void createRenderer();
    void startMainLoader();
    void startMusic();
    void startEngines();
    void onContextCreated();
    void onEngineFilesInstalled();
    void initializeWhenReady();
    void playIntro();
    void onIntroStarted();
    void onIntroCompleted();
    void initializeGame();
    void showGame();
    void startRendering();

    void startSocialLayer();
    void restoreAfterContextLoss();
    void reloadIfAnswered();
    void openNextSession();
    void drawFrames(const Callback<>& draw);
    void clearScreen();
    void onFrame();
    void onKeyDown(platform::KeyEvent& key);

    const Ref<Splashes> splashes_;
    const Ref<EngineFiles> engineFiles_;
    Ref<Object> loadingPictures_;  // kept until the loading screen shows them
    Ref<Intro> intro_;
    Callback<> draw_;  // draws every frame
    bool isPublisherWindowClosed_ = false;
    bool areEnginesStarted_ = false;
    bool isInitializing_ = false;
    Village village_ = Village::none;
    bool hasSocialLayer_ = false;
};

}  // namespace fern
