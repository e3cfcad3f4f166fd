#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/stage/Event.h"

namespace fern::platform {

class DialogBox;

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
    bool sendsTextMessages = false;
    bool readsBlocks = true;  // false: the GPU makes no compressed textures, even if it could

    static DeviceFacts ofThisComputer();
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

    // What the extension says. Its stub knows only the operating system's text and the language.
    bool isSupported() const { return facts.present; }
    std::string uniqueIdentifier() const { return facts.present ? facts.uniqueIdentifier : ""; }
    std::string localization() const { return facts.present ? facts.localization : ""; }
    const std::string& language() const { return facts.language; }
    const std::string& deviceModel() const { return facts.present ? facts.model : facts.operatingSystem; }
    const std::string& systemVersion() const { return facts.present ? facts.systemVersion : facts.operatingSystem; }
    unsigned totalRAM() const { return facts.present ? facts.totalRam : 0; }

    // A box above everything, one at a time; without a window it is only answered on command. False when none can be
    // shown.
    bool dialogBox(const std::string& title, const std::string& message, const std::vector<std::string>& buttons,
                   const std::string& cancel = {});
    bool isDialogOpen() const { return isDialogOpen_; }
    const std::vector<std::string>& dialogLabels() const { return labels_; }
    const std::string& dialogText() const { return text_; }  // title and message
    void answerDialog(int index);  // as a finger would, the first button is 0; the cancel label comes last
    void dismissDialog();          // as the back key would

    // The composers open with the text; the player sends it. A desktop's is its mail program.
    bool canSendMail() const { return facts.present; }
    bool createMail(const std::vector<std::string>& recipients, const std::string& subject, const std::string& body);
    bool canSendSMS() const { return facts.present && facts.sendsTextMessages; }
    bool createSMS(const std::string& text);

    Signal<> nothingOpened;  // the system has no program for the address that was opened last

    bool vibrate(int) const { return facts.present; }
    bool log(const std::string& text);
    Signal<const std::string&> logged;  // the device's log, for whoever reads it

private:
    template<class T, class... A>
    friend auto fern::make(A&&...);
    Device() = default;

    void showDialog(const std::string& title, const std::string& message, bool lastCancels);
    void closeDialog(const std::string& level, const std::string& code);

    bool isDialogOpen_ = false;
    Ref<DialogBox> box_;
    std::vector<std::string> labels_;
    std::string text_;
};

// Opens http, https and mailto addresses in the system's programs; anything else is refused with false.
// While time is driven, as in tests and play scripts, the address is only remembered.
bool openAddress(const std::string& address);
// Has this program open it. One that is not there, or soon ends in failure, counts as `nothingOpened`.
void openWith(std::string program, std::string address);
const std::string& lastOpenedAddress();
// Of a new mail. A backslash and an "n" in the body stand for a line break, as in the game's texts.
std::string mailAddress(const std::vector<std::string>& recipients, const std::string& subject,
                        const std::string& body);

// The application's descriptor, "application.xml" in the package. Fields that it lacks stay empty.
struct Descriptor {
    std::string id;
    std::string filename;
    std::string versionNumber;
    std::string textureBlocks;  // "etc2" in packages for phones; all others hold S3TC

    static Descriptor get();
    static Descriptor parse(std::string_view xml);
};

}  // namespace fern::platform
