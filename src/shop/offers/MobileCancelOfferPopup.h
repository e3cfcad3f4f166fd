#pragma once

#include "gui/dialogs/MobileConfirmPopup.h"

namespace fern {

// Asks whether an offer is really to be given up.
class MobileCancelOfferPopup : public MobileConfirmPopup {
public:
    static Ref<MobilePopupWindow> create(const Value& arguments);
    explicit MobileCancelOfferPopup(const std::string& offerId);
};

}  // namespace fern
