#pragma once

#include "platform/base/Value.h"
#include "world/sprites/Sprite.h"

namespace fern {

class AnimationFx;
class SpriteBehaviour;

// A figure that the server has put into the village. Its row of "c_sprite" says how it looks and what a tap does.
class InteractiveSprite : public Sprite {
public:
    // From {uid, id, placement_behaviour}. Empty when the map has no place for it; fails when the content lacks it.
    static Ref<InteractiveSprite> create(const Value& record);

    InteractiveSprite(unsigned uid, const Value& row, Point place);
    ~InteractiveSprite() override;

    const Value data;  // its row

    unsigned getUId() const { return uid_; }
    void setupIndicator() override;
    void destroy() override;

protected:
    void created() override;
    std::string getDefaultAnimation() const override { return data["animation"].toText(); }

private:
    void startEffects();

    const unsigned uid_;
    Ref<AnimationFx> fx_;
    Ref<SpriteBehaviour> behaviour_;
};

}  // namespace fern
