#pragma once

#include "characters/land/ExpansionPopup.h"

namespace fern {

// Tells why a piece of land cannot be bought yet.
class MobileExpansionLockedPopup : public ExpansionPopup {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);

    MobileExpansionLockedPopup(int nameText, const Value& lock);
};

}  // namespace fern
