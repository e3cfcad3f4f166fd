#pragma once

#include <string_view>
#include <vector>

#include "platform/base/Value.h"

namespace fern {

class MobilePopupWindow;

// The window in which the player has asked for something that takes a while, such as a list of the server or an answer
// of the store. Only this window gives way to the answer: when it has gone, the player is busy elsewhere.
//
//     asked_ = AskingWindow::present();
class AskingWindow {
public:
    static AskingWindow present();

    bool isAlone() const;  // no other window has opened since then, though this one may have closed
    void close() const;
    void takesAlong(const Ref<MobilePopupWindow>& question) const;  // which closes when this one does
    void replaceBy(std::string_view name, std::vector<Value> arguments = {}) const;

private:
    WeakRef<MobilePopupWindow> window_;
};

}  // namespace fern
