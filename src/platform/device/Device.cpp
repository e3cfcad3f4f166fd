/*
 * Answers the game's questions about the device and runs its single modal dialog. `dialogBox`
 * records text and labels and, with a running application, puts a DialogBox on the stage; its
 * signals come back through `answerDialog` or `dismissDialog`, which both end in `closeDialog` and
 * one status event. The open flag, not the box, decides whether an answer counts.
 */
#include "platform/device/Device.h"

#include <cstdlib>
#include <cstring>
#include <iostream>
#include <sys/utsname.h>

#include "platform/device/DialogBox.h"
#include "platform/run/Application.h"

namespace fern::platform {

namespace {

// Such as "de_DE", without its encoding; empty where only the computer's own "C" is set.
std::string localeOfThisComputer() {
    // The first variable that is set and not empty decides, even when it says "C": LC_ALL=C hides
    // LANG=de_DE.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* set = std::getenv(name);
        if (!set || !*set) continue;
        // "de_DE.UTF-8" and "de_DE@euro" both end up as "de_DE".
        const std::string locale(set, std::strcspn(set, ".@"));
        return locale == "C" || locale == "POSIX" ? "" : locale;
    }
    return {};
}

}  // namespace

DeviceFacts DeviceFacts::ofThisComputer() {
    DeviceFacts facts;
    facts.localization = localeOfThisComputer();
    // "de_DE" gives "de", and a locale without "_" is taken whole. An empty one leaves the default
    // language.
    if (!facts.localization.empty()) facts.language = facts.localization.substr(0, facts.localization.find('_'));
    utsname system{};
    if (uname(&system) == 0) facts.systemVersion = std::string(system.sysname) + " " + system.release;
    return facts;
}

Device& Device::instance() {
    static const Ref<Device> device = make<Device>();
    return *device;
}

bool Device::createMail(const std::vector<std::string>& recipients, const std::string& subject,
                        const std::string& body) {
    return canSendMail() && openAddress(mailAddress(recipients, subject, body));
}

// A desktop has nothing to send it with, so it shows what a phone's composer would.
bool Device::createSMS(const std::string& text) {
    if (!canSendSMS() || !Application::isRunning()) return false;
    Stage& stage = Application::instance().stage();
    // Without labels the box has no buttons, so a tap makes it dispatch `dismissed`, which takes
    // it away.
    const auto composer = make<DialogBox>(stage, "Text message", text, std::vector<std::string>(), false);
    composer->dismissed.add(bind(composer, &DialogBox::removeFromParent));
    stage.addChild(composer);
    return true;
}

bool Device::log(const std::string& text) {
    if (facts.present)
        logged.dispatch(text);
    else
        std::clog << text << std::endl;
    return true;
}

bool Device::dialogBox(const std::string& title, const std::string& message, const std::vector<std::string>& buttons,
                       const std::string& cancel) {
    if (!facts.present || isDialogOpen_) return false;

    isDialogOpen_ = true;
    text_ = title + "\n" + message;
    labels_ = buttons;
    // The cancel label gets the highest index: after two buttons it is number 2.
    if (!cancel.empty()) labels_.push_back(cancel);
    if (Application::isRunning()) showDialog(title, message, !cancel.empty());
    return true;
}

void Device::showDialog(const std::string& title, const std::string& message, bool lastCancels) {
    Stage& stage = Application::instance().stage();
    stage.setFocus(nullptr);
    box_ = make<DialogBox>(stage, title, message, labels_, lastCancels);
    box_->answered.add(bind(this, &Device::answerDialog));
    box_->dismissed.add(bind(this, &Device::dismissDialog));
    stage.addChild(box_);
}

void Device::answerDialog(int index) {
    // `at` throws for an index without a label, before anything is closed, so the dialog stays
    // open.
    if (isDialogOpen_) closeDialog("ACTIVATED", labels_.at(std::size_t(index)));
}

void Device::dismissDialog() {
    if (isDialogOpen_) closeDialog("CANCELED", "");
}

void Device::closeDialog(const std::string& level, const std::string& code) {
    // The state is reset before the event goes out, so a listener may open the next dialog at
    // once.
    isDialogOpen_ = false;
    // The local reference keeps the box alive until it has left the stage.
    if (const Ref<DialogBox> box = std::exchange(box_, nullptr)) box->removeFromParent();
    Loop::deliver(bind(this, [this, level, code] {
        StatusEvent event(level, code);
        dispatchEvent(event);
    }));
}

}  // namespace fern::platform
