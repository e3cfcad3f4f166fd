#pragma once

namespace fern::platform {

// Something that works beside the game: the network, sound, threads that read files. The loop asks it once a frame,
// after the timers, and in real time also between frames. It counts from its construction on, and lives on the game's
// thread.
class BackgroundWork {
public:
    // Calls the game with what has arrived since the last time.
    virtual void deliverResults() = 0;
    // Waits until everything asked for is here, but for answers that nobody expects soon. Driven time moves on only
    // then, so that tests and scripts run the same way each time.
    virtual void settle() {}

    static void deliverAll();
    static void settleAll();

    BackgroundWork(const BackgroundWork&) = delete;
    BackgroundWork& operator=(const BackgroundWork&) = delete;

protected:
    BackgroundWork();
    virtual ~BackgroundWork();
};

}  // namespace fern::platform
