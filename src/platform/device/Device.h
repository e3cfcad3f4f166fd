#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/stage/Event.h"

namespace fern::platform {

// What the device says of itself. Settings, so that every kind of device can be tried.
struct DeviceFacts {
    bool present = true;  // false: no device extension, every operation answers with its stub
    std::string uniqueIdentifier;
    std::string model = "Desktop";
    std::string systemVersion;
    std::string operatingSystem = "Linux";
    std::string manufacturer;
    std::string runtimeVersion;
    std::string language = "en";
    std::string localization;
    unsigned totalRam = 4096;  // megabytes
    double dotsPerInch = 160;
};

// Results of device extensions.
class StatusEvent : public Event {
public:
    StatusEvent(std::string level, std::string code)
        : Event("status"), level(std::move(level)), code(std::move(code)) {}
    const std::string level;
    const std::string code;
};

// Sends "status" events: a dialog ends with level "ACTIVATED" and the pressed label as code, or with "CANCELED".
class Device : public EventTarget {
public:
    static Device& instance();

    DeviceFacts facts;

    // A box above everything, one at a time. False when none can be shown.
    bool dialogBox(const std::string& title, const std::string& message, const std::vector<std::string>& buttons,
                   const std::string& cancel = {});
    bool isDialogOpen() const;
    std::vector<std::string> dialogLabels() const;
    std::string dialogText() const;
    void answerDialog(int index);  // as a finger would, the first button is 0; the cancel label comes last
    void dismissDialog();          // as the back key would

    bool canSendMail() const { return false; }
    bool createMail(const std::vector<std::string>&, const std::string&, const std::string&) { return false; }
    bool vibrate(int milliseconds);

private:
    struct Dialog;
    std::shared_ptr<Dialog> dialog_;
};

// Opens http, https and mailto addresses in the system's programs; anything else is refused with false.
// In tests and play scripts the address is only remembered.
bool openAddress(const std::string& address);
std::string lastOpenedAddress();

// The application's descriptor, "application.xml" in the package.
struct Descriptor {
    std::string id;
    std::string filename;
    std::string versionNumber;
    static const Descriptor& get();
};

}  // namespace fern::platform
