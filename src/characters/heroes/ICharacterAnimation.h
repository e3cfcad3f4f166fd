#pragma once

namespace fern {

// A character that moves now and then while it has nothing to do.
class ICharacterAnimation {
public:
    virtual void animateCharacter() = 0;

protected:
    ~ICharacterAnimation() = default;
};

}  // namespace fern
