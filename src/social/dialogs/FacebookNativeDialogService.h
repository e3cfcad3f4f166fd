#pragma once

#include <deque>

#include "social/dialogs/FacebookDialogService.h"

namespace fern {

namespace platform {
class StatusEvent;
}

// Opens the dialogs through the device's own extension.
class FacebookNativeDialogService : public FacebookDialogService {
public:
    using FacebookDialogService::FacebookDialogService;

private:
    struct Dialog {
        std::string type;
        Value data;
        Sent sent;
    };

    void open(const std::string& type, const Value& data, const Sent& sent) override;
    void presentNext();
    void onStatus(platform::StatusEvent& status);

    // A status does not say which dialog it ends, so only the first is on screen.
    std::deque<Dialog> dialogs_;
};

}  // namespace fern
