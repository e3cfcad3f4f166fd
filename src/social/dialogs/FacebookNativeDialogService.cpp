/*
 * Runs dialogs one at a time through the device extension. An opened dialog joins a queue whose
 * first entry is the one on screen. Its final status takes it off, presents the next and then
 * hands the outcome to the asker, or to the bus as a failure.
 */
#include "social/dialogs/FacebookNativeDialogService.h"

#include "platform/device/Device.h"
#include "platform/io/Formats.h"
#include "publisher/extensions/FacebookUtils.h"

namespace fern {

namespace {

Value resultOf(std::string_view address) {
    Value result = Value::object();
    // Without a '?' rfind gives npos, and npos + 1 wraps to 0, so the whole text is read as a
    // form.
    for (const auto& [name, value] : readForm(address.substr(address.rfind('?') + 1))) result.set(name, value);
    return result;
}

}  // namespace

void FacebookNativeDialogService::open(const std::string& type, const Value& data, const Sent& sent) {
    dialogs_.push_back({type, data, sent});
    if (dialogs_.size() == 1) presentNext();
}

void FacebookNativeDialogService::presentNext() {
    const Dialog& dialog = dialogs_.front();
    std::vector<std::string> parameters;
    for (const auto [name, value] : dialog.data.members()) {
        parameters.emplace_back(name);
        parameters.push_back(value.toText());
    }
    FacebookUtils::instance().addListener(bind(this, &FacebookNativeDialogService::onStatus));
    // The type goes without its slash: "/feed" becomes "feed".
    FacebookUtils::instance().presentDialog(dialog.type.substr(1), parameters);
}

void FacebookNativeDialogService::onStatus(platform::StatusEvent& status) {
    if (status.level != FacebookUtils::DIALOG) return;
    FacebookUtils::instance().removeListener(bind(this, &FacebookNativeDialogService::onStatus));
    // A copy, since pop_front destroys the entry. It leaves the queue before its callback runs, so
    // a dialog opened from there sees the true length.
    const Dialog dialog = dialogs_.front();
    dialogs_.pop_front();
    bus_->closeWindow();
    if (!dialogs_.empty()) presentNext();

    if (status.code != "FAILED") return dialog.sent(resultOf(status.code));
    bus_->failed.dispatch({{"source", "FBWebDialogs"}, {"code", "FBWebDialogResultDialogNotCompleted"}}, dialog.data);
}

}  // namespace fern
