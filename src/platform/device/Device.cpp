#include "platform/device/Device.h"

#include "platform/device/DialogBox.h"
#include "platform/run/Application.h"

namespace fern::platform {

Device& Device::instance() {
    static const Ref<Device> device = make<Device>();
    return *device;
}

bool Device::dialogBox(const std::string& title, const std::string& message, const std::vector<std::string>& buttons,
                       const std::string& cancel) {
    if (!facts.present || dialog_) return false;

    labels_ = buttons;
    if (!cancel.empty()) labels_.push_back(cancel);
    text_ = title + "\n" + message;
    Stage& stage = Application::instance().stage();
    stage.setFocus(nullptr);
    dialog_ = make<DialogBox>(stage, title, message, labels_, !cancel.empty());
    dialog_->answered.add(bind(this, &Device::answerDialog));
    stage.addChild(dialog_);
    return true;
}

void Device::answerDialog(int index) {
    if (!dialog_) return;
    closeDialog("ACTIVATED", labels_.at(std::size_t(index)));
}

void Device::dismissDialog() {
    if (dialog_) closeDialog("CANCELED", "");
}

void Device::closeDialog(const std::string& level, const std::string& code) {
    dialog_->removeFromParent();
    dialog_ = nullptr;
    Application::deliver(bind(this, [this, level, code] {
        StatusEvent event(level, code);
        dispatchEvent(event);
    }));
}

}  // namespace fern::platform
