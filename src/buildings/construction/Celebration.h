#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "lumencore/clips/Clip.h"
#include "lumencore/scene/Node.h"

namespace fern {

// The confetti over what has just been finished. It waits until no window hides it. The class keeps it until it has
// played, or until what it is for has left the scene.
class Celebration : public Object {
public:
    static void start(const Ref<lumencore::Node>& parent, int x, int y, std::string_view sound = {});
    static Ref<lumencore::Clip> getClip();  // of the only one, or none; throws when there are several
    static void cancelDelayed();            // drops those that wait to play

    Celebration(const Ref<lumencore::Node>& parent, int x, int y, std::string_view sound);

private:
    static void dropOrphans();
    void delay();
    void play();
    void end();

    static std::vector<Ref<Celebration>>& inPlay_;

    const WeakRef<lumencore::Node> parent_;
    const std::string sound_;
    const Ref<lumencore::Node> node_ = make<lumencore::Node>();
    const Ref<lumencore::Clip> clip_;
    bool isDelayed_ = false;
};

}  // namespace fern
