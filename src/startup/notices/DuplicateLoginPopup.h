#pragma once

#include "startup/notices/LinkNotice.h"

namespace fern {

// The player has logged in elsewhere. Once answered, it stays until the new session is there.
class DuplicateLoginPopup : public LinkNotice {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);

    DuplicateLoginPopup();

    void remove() override;

private:
    void reload() override;
    void onSessionReceived();

    bool awaitsSession_ = false;
};

}  // namespace fern
