#pragma once

#include "platform/base/Value.h"

namespace fern {

class Decoration;

// What a tap on a decoration does. This plain one has the hero walk there.
class DecoBehaviour : public Object {
public:
    explicit DecoBehaviour(Decoration& owner) : decoration(owner) {}

    virtual void performAction(const Value& boostData = {});
    virtual void setIndicator();  // once the decoration stands
    virtual bool isPlayersActionAvailable() const { return false; }
    virtual bool canBeMoved() const { return true; }
    virtual void handleData(const Value&) {}  // of the server's "handle_deco_behaviour"

protected:
    void offerWork(int animationRepeats);  // one step, again and again

    Decoration& decoration;  // owns this
};

}  // namespace fern
