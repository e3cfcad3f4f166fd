#pragma once

#include <string>
#include <vector>

#include "lumencore/clips/Clip.h"
#include "lumencore/scene/Node.h"

namespace fern {

// The smoke and sparkles that a clip asks for. While one of its attachment points whose name begins with "fx" is
// visible, the clip of that name plays there. What follows "__" in the name only tells points apart.
class AnimationFx : public Object {
public:
    void setParent(const Ref<lumencore::Node>& node, const Ref<lumencore::Clip>& clip);
    void enable();
    void disable();  // stops, and takes the effects away

private:
    struct Effect {
        std::string name;
        std::vector<int> points = {};    // of that name, in the present animation
        Ref<lumencore::Node> node = {};  // set while the effect shows

        void hide();
    };

    void findPoints();
    void scan();
    void rest();

    Ref<lumencore::Node> parentNode_;
    Ref<lumencore::Clip> parentClip_;
    std::vector<Effect> effects_;
};

}  // namespace fern
